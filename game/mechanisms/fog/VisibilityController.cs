using static Bravura.Game.GlobalCommons;

namespace Bravura.Game;

/// <summary>
/// The fog over what the player has not seen yet. A cell comes into sight when nothing stands between it and the tank, or the
/// guided rocket that is flying; from then on its ground is drawn.
/// </summary>
public class VisibilityController : Component
{
    const float playerSightDistance = 7, rocketSightDistance = 3;
    const int coverCheckIndexMax = 3;      // a third of the covers is looked at in each frame
    const int CoversRevealedInOneFrame = 3; // when the whole map reveals itself

    readonly List<VisibilityCover> visibilityCovers = [];
    readonly HashSet<IntVector2> closedSecretRoom = [];
    FogRenderer? fog;
    int coverCheckIndex, initialCoversCount;
    bool firstUpdateComplete, proceedWithSmoothRevealing;

    static bool NoFog => DebugFlags.disableVisionCovers && IsDevMode;
    static bool HasXRay => PerksState.HasPerk(PerksState.PerkType.XRayVision);

    /// <summary>A line of sight ends this far before the middle of a cell, or a wall on that very cell would hide it.</summary>
    static float GridCellCompensation => Mode is GameplayMode.CustomLevel or GameplayMode.EditorLevel ? 0.7553315f : 1.4324929f;

    /// <summary>Share of the level that is still hidden.</summary>
    public float UncoverPercentage => initialCoversCount > 0 ? (float)visibilityCovers.Count / initialCoversCount : 0;

    /// <summary>Covers these cells, given by their middles; the second list are those of a secret room.</summary>
    public void Initialize(List<Vector2> coversCoords, List<Vector2> specialCovers)
    {
        if (NoFog)
        {
            foreach (var cell in coversCoords.Concat(specialCovers)) DrawGround(CellAt(cell));
            return;
        }
        var level = Gameplay.currentLevel;
        fog = new(level.Max(row => row.Length), level.Count);
        Stage.Spawn(new SceneObject("Fog") { fog });
        foreach (var cell in coversCoords) Cover(cell, special: false);
        foreach (var cell in specialCovers) Cover(cell, special: true);
        closedSecretRoom.UnionWith(specialCovers.Select(CellAt));
        fog.ShowClouds();
        initialCoversCount = visibilityCovers.Count;
        Camera.Main!.Tilt?.Conceals = place => fog.CoverAt(CellAt(place)) is { alpha: 1 }; // or fronts and shadows of hidden things would stick out
    }

    void Cover(Vector2 position, bool special)
    {
        var cover = Templates.visibilityCoverTemplate.Spawn(position.AtZ(0), parent: fog!.Owner).Need<VisibilityCover>();
        cover.CachedPosition = position;
        cover.Cell = CellAt(position);
        cover.isSpecialCover = special;
        visibilityCovers.Add(cover);
        fog.Add(cover);
    }

    static IntVector2 CellAt(Vector2 position) => PathController.GetMapPositionFromWorldCoords(position.AtZ(0));
    static void DrawGround(IntVector2 cell) => Gameplay.AddMeshFragment(cell.x, Gameplay.currentLevel.Count - 1 - cell.y);

    // --- what the player sees ---

    protected override void Update()
    {
        if (visibilityCovers.Count == 0 || Player?.TankBase is not { } tank) return;
        if (firstUpdateComplete && Gameplay.TimeSinceLevelInitializedLoad <= TileFlyIn.AllTilesSetTime) return;
        if (proceedWithSmoothRevealing) RevealSome();
        var rocket = Gameplay.weaponsController.ActiveGuidedRocket;
        if (rocket.IsAlive()) Look(rocket.Owner.Position2D, rocketSightDistance);
        else Look(tank.Position2D, HasXRay ? playerSightDistance * PerksState.XRayVisionRangeMultiplier : playerSightDistance);
        firstUpdateComplete = true;
        coverCheckIndex = (coverCheckIndex + 1) % coverCheckIndexMax;
    }

    void Look(Vector2 from, float sight)
    {
        bool xRay = HasXRay;
        float compensation = GridCellCompensation;
        for (int i = visibilityCovers.Count - 1; i >= 0; i--)
        {
            if (firstUpdateComplete && i % coverCheckIndexMax != coverCheckIndex) continue;
            var way = visibilityCovers[i].CachedPosition - from;
            if (way.LengthSquared() > sight * sight) continue;
            if (xRay || !Physics.RayCast(from, way, way.Length() - compensation, LayerMasks.allObstacleTypesLayerMask, out _)) Uncover(i);
        }
    }

    /// <summary>False if it stays.</summary>
    bool Uncover(int index, bool ignoreSpecial = false)
    {
        var cover = visibilityCovers[index];
        if (ignoreSpecial && cover.isSpecialCover) return false;
        visibilityCovers.RemoveAt(index);
        fog!.FadeOut(cover);
        DrawGround(cover.Cell);
        ShowCornersBeside(cover.Cell);
        return true;
    }

    /// <summary>Nobody can look at the outer corner of two steel walls, but a room without its corners looks torn.</summary>
    void ShowCornersBeside(IntVector2 seen)
    {
        for (int x = seen.x - 1; x <= seen.x + 1; x++)
            for (int y = seen.y - 1; y <= seen.y + 1; y++)
            {
                if (CoverAt(new(x, y)) is not { isSpecialCover: false, alpha: 1 } cover || !IsSteel(x, y) || !JoinsSeenWalls(x, y)) continue;
                fog!.LetThrough(cover);
                DrawGround(cover.Cell);
            }
    }

    bool JoinsSeenWalls(int x, int y)
    {
        bool IsSeenSteel(int x, int y) => IsSteel(x, y) && CoverAt(new(x, y)) == null;
        foreach (int right in (ReadOnlySpan<int>)[-1, 1])
            foreach (int up in (ReadOnlySpan<int>)[-1, 1])
                if (IsSeenSteel(x + right, y) && IsSeenSteel(x, y + up) && CoverAt(new(x + right, y + up)) == null) return true;
        return false;
    }

    static bool IsSteel(int x, int y) =>
        y >= 0 && y < Gameplay.currentLevel.Count && x >= 0 && x < Gameplay.currentLevel[y].Length
            && Gameplay.currentLevel[y][x] == EditorCharsHolder.IndestructableWallChar;

    // --- what else uncovers the level ---

    /// <summary>Lets the whole level appear, here a cell and there a cell.</summary>
    public void SlowlyRevealAll() => proceedWithSmoothRevealing = true;

    void RevealSome()
    {
        for (int i = 0; i < CoversRevealedInOneFrame && visibilityCovers.Count > 0; i++)
            Uncover(Dice.Range(0, visibilityCovers.Count - 1), ignoreSpecial: true);
    }

    public void RevealAroundPoint(Vector3 position, float radius)
    {
        for (int i = visibilityCovers.Count - 1; i >= 0; i--)
            if (Vector2.DistanceSquared(visibilityCovers[i].CachedPosition, position.XY()) < radius * radius) Uncover(i, ignoreSpecial: true);
    }

    public void UncoverPortion(float xmin, float xmax, float ymin, float ymax)
    {
        for (int i = visibilityCovers.Count - 1; i >= 0; i--)
            if (visibilityCovers[i].CachedPosition is var at && at.X >= xmin && at.X <= xmax && at.Y >= ymin && at.Y <= ymax) Uncover(i);
    }

    /// <summary>Without any fading. Secret rooms stay secret.</summary>
    public void RevealAllImmediate()
    {
        foreach (var cover in visibilityCovers)
        {
            if (cover.isSpecialCover) continue;
            fog!.Remove(cover);
            DrawGround(cover.Cell);
        }
        visibilityCovers.Clear();
    }

    /// <summary>The secret room is open: from now on it lies under fog like all else.</summary>
    public void ReinitVisibilityCoversGraphics()
    {
        closedSecretRoom.Clear();
        fog?.ShowSecretRoom();
    }

    // --- what others ask ---

    /// <summary>Does a point lie under the fog? If a list is given, only that counts: do all its points that a tank could reach?</summary>
    public bool IsPointCovered(Vector3 point, List<Vector2>? points = null)
    {
        if (points == null) return CoverAt(CellAt(point.XY())) != null;
        if (visibilityCovers.Count == 0) return false;
        foreach (var it in points)
            if (CellAt(it) is var cell && Gameplay.PathController.IsGridItemPassable(cell) && CoverAt(cell) == null) return false;
        return true;
    }

    /// <summary>Also where x-rays or a bouncing shell have lifted its fog.</summary>
    public bool IsInClosedSecretRoom(Vector3 point) => closedSecretRoom.Contains(CellAt(point.XY()));

    VisibilityCover? CoverAt(IntVector2 cell) => fog?.CoverAt(cell) is { proceedWithDisappear: false } cover ? cover : null;

    /// <summary>The cover of the cell whose middle is there; it dies when the cell comes into sight.</summary>
    public SceneObject? FindCoverAtPoint(Vector2 point) => CoverAt(CellAt(point))?.Owner;
}
