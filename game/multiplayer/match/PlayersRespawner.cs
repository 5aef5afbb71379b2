namespace Bravura.Game;

/// <summary>
/// On the master: tells destroyed tanks where to come back, far from all others and, if another place is free, not twice running in the same.
/// </summary>
public class PlayersRespawner(NetplayMultiplayerController session)
{
    const float AnswerTime = 1; // seconds after an answer in which the tank may still be seen where it was destroyed
    const float Elbowroom = 2;  // units

    readonly List<int> PendingPlayers = []; // oldest first
    readonly Dictionary<int, (Vector2 Place, float At)> answers = []; // the last one to each player
    Vector3? lastSpawnPoint;

    /// <summary>A player stands in the queue only once: else he could crowd out the others.</summary>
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
        var place = GetRandomSpawnPoint(actor).XY();
        answers[actor] = (place, Clock.PhysicsTime);
        session.RaiseRespawnResponseEvent(actor, place);
    }

    public Vector3 GetRandomSpawnPoint(int actorNumber)
    {
        var rivals = Stage.All<PlayersTankBaseController>().FindAll(hull => hull.Driver?.Number != actorNumber).ConvertAll(PlaceOf);
        var free = session.SpawnPoints
            .OrderByDescending(DistanceToRivals)
            .TakeWhile((point, index) => index == 0 || DistanceToRivals(point) > Elbowroom)
            .ToList();
        var farthest = free
            .Where(point => point != lastSpawnPoint)
            .Take(Math.Max(NetplayMultiplayerController.MULTIPLAYER_SPAWNERSTAKE, 1))
            .ToList();
        var place = Dice.Pick(farthest.Count > 0 ? farthest : free);
        lastSpawnPoint = place;
        return place;

        float DistanceToRivals(Vector3 point) => rivals.Select(rival => Vector2.Distance(rival, point.XY())).DefaultIfEmpty(float.MaxValue).Min();
    }

    Vector2 PlaceOf(PlayersTankBaseController hull) =>
        hull.Driver is { } driver && answers.TryGetValue(driver.Number, out var answer) && Clock.PhysicsTime - answer.At < AnswerTime
            ? answer.Place
            : hull.Owner.Position2D;
}
