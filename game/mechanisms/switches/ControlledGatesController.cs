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
        UpdateGatesState(immediate: false);
    }

    void UpdateGatesState(bool immediate)
    {
        Tween.KillAll(Owner);
        var scale = GatesClosed ? defaultScale : Vector3.Zero;
        if (immediate) Owner.LocalScale = scale;
        else Owner.ScaleTo(scale, SlideTime);
        Bars.Enabled = GatesClosed;
    }
}
