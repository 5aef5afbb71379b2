namespace Bravura.Game;

/// <summary>Sticks, pointers, aiming line and the way ahead: what the player sees of the controls.</summary>
static class ControlsTemplates
{
    static SceneObject Mark(string picture, string layer, float size) => new(picture) { new SpriteRenderer(picture) { Layer = layer, Size = new(size) } };

    // Pads are shown at three times their size
    [Template("Templates/UI/AnalogPadMoving")]
    [Template("Templates/UI/AnalogPadAiming")]
    static SceneObject Pad() => OnGlass("pad-base", 1, order: -2);

    [Template("Templates/UI/AnalogPadTop")]
    static SceneObject Knob() => OnGlass("pad-stick", 0.45f, order: -1);

    /// <summary>Under the widgets, and like them never tilted.</summary>
    static SceneObject OnGlass(string picture, float size, int order) =>
        new(picture) { new SpriteRenderer(picture) { Layer = SortingLayers.Interface, Order = order, Size = new(size) } };

    [Template("Templates/UI/TankMovePointer")]
    static SceneObject MovePointer() => Mark("path-arrow", SortingLayers.TankShootPointer, 0.5f);

    [Template("Templates/UI/TankShootPointer")]
    static SceneObject ShootPointer() => Mark("crosshair", SortingLayers.TankShootPointer, 0.8f);

    /// <summary>Its ring has a radius of 1.</summary>
    [Template("Templates/UI/TankMoveBoundsIndicator")]
    static SceneObject MoveBounds() => Mark("move-bounds", SortingLayers.TankShootPointer, 2.3f);

    [Template("Templates/AutoaimPointer")]
    static SceneObject AutoaimPointer()
    {
        var pointer = Mark("target-mark", SortingLayers.TankShootPointer, 0.8f);
        pointer.Add(new AutoaimPointerController());
        return pointer;
    }

    [Template("Templates/AimingLine")]
    static SceneObject AimingLine() => new("AimingLine")
    {
        new LineRenderer { Sprite = Sprite.Need("aim-line"), Layer = SortingLayers.PlayerAimingLine, StartWidth = 0.06f, EndWidth = 0.03f },
        new AimingLineController(),
    };

    [Template("Templates/LaserPointer")]
    static SceneObject AimPoint() => Mark("aim-dot", SortingLayers.PlayerAimingLine, 0.2f);

    [Template("Templates/PathIndicator")]
    static SceneObject PathIndicator() => new("PathIndicator") { new LineRenderer { Sprite = Sprite.Need("path-dot") } };

    [Template("Templates/Gameplay/PathArrow")]
    static SceneObject PathArrow() => Mark("path-arrow", SortingLayers.BigParticles, 0.4f);
}
