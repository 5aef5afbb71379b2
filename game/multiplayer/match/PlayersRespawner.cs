namespace Bravura.Game;

/// <summary>On the master: tells destroyed tanks where to come back, far from all others and never twice running in the same place.</summary>
public class PlayersRespawner(NetplayMultiplayerController session)
{
    readonly List<int> PendingPlayers = []; // oldest first
    Vector3? lastSpawnPoint;

    /// <summary>Who waits already keeps his one place: else he could crowd out the others.</summary>
    public void Queue(int actorId)
    {
        if (!PendingPlayers.Contains(actorId)) PendingPlayers.Add(actorId);
    }

    /// <summary>One answer in a frame.</summary>
    public void Update()
    {
        if (PendingPlayers.Count == 0 || session.SpawnPoints.Count == 0) return;
        int actor = PendingPlayers[0];
        PendingPlayers.RemoveAt(0);
        session.RaiseRespawnResponseEvent(actor, GetRandomSpawnPoint(actor).XY());
    }

    public Vector3 GetRandomSpawnPoint(int actorNumber)
    {
        var rivals = Stage.All<PlayersTankBaseController>().FindAll(hull => hull.Driver?.Number != actorNumber);
        var farthest = session.SpawnPoints
            .Where(point => point != lastSpawnPoint)
            .OrderByDescending(ClosestEnemyDistanceSquared)
            .Take(Math.Max(NetplayMultiplayerController.MULTIPLAYER_SPAWNERSTAKE, 1))
            .ToList();
        if (farthest.Count > 0) lastSpawnPoint = Dice.Pick(farthest); // else the map has only that one
        return lastSpawnPoint!.Value;

        float ClosestEnemyDistanceSquared(Vector3 point) =>
            rivals.Select(rival => Vector2.DistanceSquared(rival.Owner.Position2D, point.XY())).DefaultIfEmpty(float.MaxValue).Min();
    }
}
