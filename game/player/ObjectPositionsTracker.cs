namespace Bravura.Game;

/// <summary>Remembers where the player's tank has been, to put it back there after a fall or a revival.</summary>
public class ObjectPositionsTracker(SceneObject objectToTrack)
{
    const int MAX_POSITIONS = 2000, MostCells = 30;
    const float MAX_DISTANCE_FOR_NEW_POSITION_SQUARED = 4;
    const float HAZARD_DISTANCE_THRESHOLD = 2.18f; // two cells
    const float GateDistance = 0.95f; // nearer, the hull would stand in it

    readonly List<Vector3> positionsList = []; // the oldest first
    readonly List<Vector3> cells = []; // those that it crossed last, each once

    public void Update()
    {
        var position = objectToTrack.Position;
        var cell = PathController.GetMapPositionFromWorldCoords(position).Position;
        if (cells.Count == 0 || cells[^1] != cell)
        {
            cells.Remove(cell);
            cells.Add(cell);
            if (cells.Count > MostCells) cells.RemoveAt(0);
        }
        if (positionsList.Count > 0 && Vector3.DistanceSquared(positionsList[^1], position) < MAX_DISTANCE_FOR_NEW_POSITION_SQUARED) return;
        positionsList.Add(position);
        if (positionsList.Count > MAX_POSITIONS) positionsList.RemoveAt(0);
    }

    /// <summary>
    /// The place so many records back, or an earlier one if a pit, a press or a closed gate is too near; if need be, the oldest.
    /// If a gate has closed on the way there, which might never open again: the last cell on this side on which the tank can stand.
    /// </summary>
    public Vector3 GetPrevPosition(int stepbackCount)
    {
        int i = Math.Max(positionsList.Count - 1 - stepbackCount, 0);
        while (i > 0 && !IsSafe(positionsList[i], HAZARD_DISTANCE_THRESHOLD)) i--;
        if (IsConnected(positionsList[i])) return positionsList[i];
        foreach (float distance in (float[])[HAZARD_DISTANCE_THRESHOLD, GlobalCommons.GRID_SIZE / 2])
        {
            int cell = cells.FindLastIndex(it => IsSafe(it, distance) && Cells.IsFree(it.XY(), objectToTrack) && IsConnected(it));
            if (cell >= 0) return cells[cell];
        }
        return positionsList[i];
    }

    static bool IsSafe(Vector3 position, float distance) => !PitfallTileController.CheckPitfallsNear(position, distance)
        && !GameplayPressController.CheckPressNear(position, distance)
        && !ControlledGatesController.CheckClosedGatesNear(position, GateDistance);

    /// <summary>Is there a way on firm ground from the last firm cell on which the tank stood?</summary>
    bool IsConnected(Vector3 position)
    {
        var here = cells.FindLast(static cell => !PitfallTileController.CheckPitfallsNear(cell, GlobalCommons.GRID_SIZE / 2));
        return Gameplay.PathController.GetPath(here, position, forcePassableForTarget: true,
            avoidCratesBouldersAndBarrels: false, optimizePath: false, maxSteps: int.MaxValue - 1, avoidPitfalls: true) != null;
    }
}
