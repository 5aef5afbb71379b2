namespace Bravura.Game;

/// <summary>A gate that a switch opens and closes.</summary>
public class ControlledGatesController : ComponentWithMetadata
{
    const float SlideTime = 0.2f; // seconds

    public required Collider Bars;
    public required SpriteRenderer Picture;

    Vector3 defaultScale;

    public bool GatesClosed { get; private set; } = true;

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
        if (GatesClosed) ClearTheWay();
        UpdateGatesState(immediate: false);
    }

    /// <summary>Is there a closed gate within that distance, on both axes?</summary>
    public static bool CheckClosedGatesNear(Vector3 position, float distance) => Gameplay.ComponentWithMetadataItems.Exists(it =>
        it is ControlledGatesController { GatesClosed: true } && it.IsAlive()
        && Vector2.Abs(it.Owner.Position2D - position.XY()) is var way && way.X <= distance && way.Y <= distance);

    /// <summary>Puts what stands in it out on the nearest free side. The closing gate would press it into the wall beside it.</summary>
    void ClearTheWay()
    {
        var middle = Owner.Position2D;
        var inside = new List<Collider>();
        Physics.OverlapBox(middle, new(GlobalCommons.GRID_SIZE), 0, LayerMasks.obstaclesEnemiesPlayerSpawnersDestrObstaclesLayerMask, inside);
        foreach (var collider in inside)
        {
            if (collider.Body is not { Kind: BodyKind.Dynamic } body || (body.Freeze & Freeze.Position) != 0) continue;
            var offset = body.Position - middle;
            if (MathF.Max(MathF.Abs(offset.X), MathF.Abs(offset.Y)) > GlobalCommons.GRID_SIZE / 2) continue; // the gate only nudges it
            var way = GridNeighbors.Ways.Where(way => IsFree(middle + way)).OrderByDescending(way => Vector2.Dot(way, offset)).FirstOrDefault();
            if (way != default) body.Position = middle + way;
        }
    }

    /// <summary>Another gate is never free: it may be closing too.</summary>
    static bool IsFree(Vector2 cell) => Physics.OverlapPoint(cell, LayerMasks.allObstacleTypesLayerMask) is null or { Body.Kind: BodyKind.Dynamic }
        && !Gameplay.ComponentWithMetadataItems.Exists(it =>
            it is ControlledGatesController && it.IsAlive() && Vector2.Distance(it.Owner.Position2D, cell) < 0.1f);

    void UpdateGatesState(bool immediate)
    {
        Tween.KillAll(Owner);
        var scale = GatesClosed ? defaultScale : TiltedLook ? defaultScale.AtZ(0) : Vector3.Zero; // a model sinks into the floor
        if (immediate) Owner.LocalScale = scale;
        else Owner.ScaleTo(scale, SlideTime);
        Bars.Enabled = GatesClosed;
    }
}
