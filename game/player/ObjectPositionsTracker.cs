namespace Bravura.Game;

/// <summary>Remembers the way of a thing, to put it back on it.</summary>
public class ObjectPositionsTracker(SceneObject objectToTrack)
{
    const int MAX_POSITIONS = 2000;
    const float MAX_DISTANCE_FOR_NEW_POSITION_SQUARED = 4;
    const float HAZARD_DISTANCE_THRESHOLD = 2.18f; // two cells
    const float GateDistance = 0.95f; // nearer, the hull would stand in it

    readonly List<Vector3> positionsList = []; // the oldest first

    public void Update()
    {
        var position = objectToTrack.Position;
        if (positionsList.Count > 0 && Vector3.DistanceSquared(positionsList[^1], position) < MAX_DISTANCE_FOR_NEW_POSITION_SQUARED) return;
        positionsList.Add(position);
        if (positionsList.Count > MAX_POSITIONS) positionsList.RemoveAt(0);
    }

    /// <summary>That many places back, or farther if a pit or a press is near or a gate has closed there; the oldest place at last.</summary>
    public Vector3 GetPrevPosition(int stepbackCount)
    {
        for (int i = positionsList.Count - 1 - stepbackCount; i > 0; i--)
        {
            var position = positionsList[i];
            if (!PitfallTileController.CheckPitfallsNear(position, HAZARD_DISTANCE_THRESHOLD)
                && !GameplayPressController.CheckPressNear(position, HAZARD_DISTANCE_THRESHOLD)
                && !ControlledGatesController.CheckClosedGatesNear(position, GateDistance)) return position;
        }
        return positionsList[0];
    }
}
