namespace Bravura.Game;

/// <summary>A gate that a switch opens and closes.</summary>
public class ControlledGatesController : ComponentWithMetadata
{
    const float SlideTime = 0.2f; // seconds

    public required Collider Bars;
    public required SpriteRenderer Picture;

    Vector3 defaultScale;
    int closedInFrame = -1;

    public bool GatesClosed { get; private set; } = true;
    /// <summary>Gates that close together do not keep a tank between them from leaving on either side.</summary>
    bool BarsTheWay => GatesClosed && closedInFrame != Clock.FrameNumber;

    [Template("Templates/Gameplay/ControlledGates2D")]
    static SceneObject Template()
    {
        var bars = new BoxCollider(GlobalCommons.GRID_SIZE);
        var picture = new SpriteRenderer("gates/player") { Layer = SortingLayers.Walls, Shadow = 8 };
        return new("ControlledGates2D", layer: "DestructableObstacles")
        {
            bars,
            picture,
            DestructableObstacleController.Housing(DestructableObstacleTypes.controlledGates),
            new ControlledGatesController { Bars = bars, Picture = picture },
        };
    }

    public override void Init(EditorItemMetadata metadata)
    {
        base.Init(metadata);
        Picture.Tint = ItemColor;
        // It shows where an open gate will close. No child: it would shrink with the gate.
        Stage.Spawn(new SceneObject("GatesSill") { new SpriteRenderer("gates-sill/player") { Tint = ItemColor } }, Owner.Position, 0);
        (GatesClosed, defaultScale) = (metadata.activeOnStart, Owner.LocalScale);
        UpdateGatesState(immediate: true);
    }

    public override void ProcessToggle()
    {
        GatesClosed = !GatesClosed;
        Play(Sounds.controlledGatesOpen);
        if (GatesClosed)
        {
            closedInFrame = Clock.FrameNumber;
            ClearTheWay();
        }
        UpdateGatesState(immediate: false);
    }

    /// <summary>Is there a closed gate within that distance, on both axes?</summary>
    public static bool CheckClosedGatesNear(Vector3 position, float distance) => Gameplay.ComponentWithMetadataItems.Exists(it =>
        it is ControlledGatesController { GatesClosed: true } && it.IsAlive()
        && Vector2.Abs(it.Owner.Position2D - position.XY()) is var way && way.X <= distance && way.Y <= distance);

    /// <summary>Puts what stands in it out on the nearest free cell. The closing gate would press it into what is beside it.</summary>
    void ClearTheWay()
    {
        Gameplay.enemiesTracker.Wake(IsInside);
        var (size, inside) = (new Vector2(GlobalCommons.GRID_SIZE), new List<Collider>());
        Physics.OverlapBox(Owner.Position2D, size, 0, LayerMasks.obstaclesEnemiesPlayerSpawnersDestrObstaclesLayerMask, inside);
        foreach (var it in inside)
            if (it.Body is { CanBePushed: true } body && IsInside(body.Position)
                && (FindWayOut(body.Position, throughClosed: false) ?? FindWayOut(body.Position, throughClosed: true)) is { } cell) body.Position = cell;
    }

    /// <summary>What has its middle elsewhere is only nudged by the gate.</summary>
    bool IsInside(Vector2 position) =>
        Vector2.Abs(position - Owner.Position2D) is var offset && MathF.Max(offset.X, offset.Y) <= GlobalCommons.GRID_SIZE / 2;

    /// <summary>A cell beside this gate or, if there is no room, beside the gates that adjoin it. A free one, or else one with things that give way.</summary>
    Vector2? FindWayOut(Vector2 from, bool throughClosed)
    {
        var ways = GridNeighbors.Ways.OrderByDescending(way => Vector2.Dot(way, from - Owner.Position2D)).ToList();
        List<Vector2> reached = [Owner.Position2D];
        for (int i = 0; i < reached.Count; i++)
        {
            var around = ways.ConvertAll(way => reached[i] + way);
            if (around.Where(HasRoom).OrderByDescending(cell => Cells.IsFree(cell)).ToList() is [var cell, ..]) return cell;
            reached.AddRange(around.Where(cell => HasGate(cell, throughClosed) && !reached.Exists(it => Vector2.Distance(it, cell) < 0.1f)));
        }
        return null;
    }

    /// <summary>Never where another gate is: it may be closing too.</summary>
    static bool HasRoom(Vector2 cell) => !HasGate(cell) && Cells.HasRoom(cell);

    static bool HasGate(Vector2 cell, bool evenClosed = true) => Gameplay.ComponentWithMetadataItems.Exists(it =>
        it is ControlledGatesController gate && it.IsAlive() && (evenClosed || !gate.BarsTheWay) && Vector2.Distance(it.Owner.Position2D, cell) < 0.1f);

    void UpdateGatesState(bool immediate)
    {
        Tween.KillAll(Owner);
        var scale = GatesClosed ? defaultScale : TiltedLook ? defaultScale.AtZ(0) : Vector3.Zero; // a model sinks into the floor
        if (immediate) Owner.LocalScale = scale;
        else Owner.ScaleTo(scale, SlideTime);
        Bars.Enabled = GatesClosed;
    }
}
