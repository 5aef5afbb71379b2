namespace Bravura.Game;

// TODO: shots, blasts, sounds, pickups and respawns
public partial class NetplayMultiplayerController
{
    public readonly List<Vector3> SpawnPoints = [];

    public void AddSpawnPoint(Vector3 pt) => SpawnPoints.Add(pt);
    public void ClearSpawnPoints() => SpawnPoints.Clear();

    public void RaiseSoundEvent(SoundManager.NetworkSoundType soundType, short metadata = -1) => Netplay.Raise(GlobalBalance.NETPLAY_SOUNDEVENT,
        metadata == -1 ? [(short)soundType] : [(short)soundType, metadata], Protocol.To.Others, reliable: false);

    /// <summary>Once the level stands. The content may be anything.</summary>
    void HearOfBattle(byte code, object?[] content, RoomPlayer sender) { }

    /// <summary>In each frame, also in the lobby.</summary>
    void UpdateBattle() { }

    /// <summary>In each frame of the master, once the level stands.</summary>
    void RunMastersBattle() { }

    /// <summary>This game has become master.</summary>
    void TakeOverBattle() { }
}
