namespace Bravura.Game;

/// <summary>An online match: tells the other players what happens here.</summary>
public class NetplayMultiplayerController : Component
{
    public void RaiseSoundEvent(SoundManager.NetworkSoundType soundType, short metadata = -1) { }
}
