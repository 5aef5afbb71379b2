namespace Bravura.Game;

// TODO: the whole match: room, events, scores, respawn
/// <summary>An online match: tells the other players what happens here.</summary>
public class NetplayMultiplayerController : Component
{
    /// <summary>Who dies loses all weapons but the machinegun, else only the one in use.</summary>
    public static bool MULTIPLAYER_REMOVE_ALL_WEAPONS;
    /// <summary>Seconds by which forced ads may follow each other sooner between matches.</summary>
    public static int MULTIPLAYER_INTERSTITIAL_REDUCTION;

    public static bool MULTIPLAYER_ENABLED;
    /// <summary>The games that this version can meet; -1: none.</summary>
    public static int VersionCode = -1;
    public static List<MLC> MultiplayerMaps = [], SmallMultiplayerMaps = [];

    protected override void Started()
    {
        if (GlobalCommons.IsDevMode) TrafficOverlay.Show();
    }

    public void RaiseSoundEvent(SoundManager.NetworkSoundType soundType, short metadata = -1) { }
}
