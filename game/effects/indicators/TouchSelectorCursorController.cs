namespace Bravura.Game;

/// <summary>Marks for a moment where the player tapped.</summary>
public class TouchSelectorCursorController : Component
{
    const float Depth = 99.9f;
    const float GrowTime = 0.1f, ShrinkTime = 0.2f;

    public static void ShowCursor(Vector3 point) => Templates.TouchSelectorCursor.Spawn(point.AtZ(TiltedLook ? 0 : Depth));

    protected override void Started()
    {
        var CursorSprite = Get<SpriteRenderer>()!;
        float size = Owner.Scale * 1.5f;
        Owner.Scale = size;
        CursorSprite.Alpha = 0;
        CursorSprite.FadeTo(0.7f, GrowTime);
        Owner.ScaleTo(size * 1.2f, GrowTime).Then(() =>
        {
            CursorSprite.FadeTo(0, ShrinkTime);
            Owner.ScaleTo(size * 0.5f, ShrinkTime).Then(Owner.Destroy);
        });
    }

    [Template("Templates/Gameplay/TouchSelectorCursor")]
    static SceneObject Cursor() => new("TouchSelectorCursor")
    {
        // A tap meets the floor, but neither a model nor the fog may hide its mark.
        new SpriteRenderer("tap-cursor") { Layer = TiltedLook ? SortingLayers.Downpour : SortingLayers.TankShootPointer },
        new TouchSelectorCursorController(),
    };
}
