namespace Bravura.Game;

/// <summary>Flies a picked-up thing to its place on the display, spinning and shrinking.</summary>
public class BonusFlyoff : Component
{
    const float TWEENTIME = 0.66f; // seconds
    const float TurnStep = 10;     // degrees a frame

    /// <summary>The target is measured from the middle of the canvas's lower edge.</summary>
    public void InitFlyoff(Vector3 bonusPosition, Vector2 targetPosition, Sprite? sprite)
    {
        var image = Owner.Need<Picture>();
        var pixel = Camera.Main!.WorldToScreen(bonusPosition) / Screen.Size;
        image.Rect.Position = new((pixel.X - 0.5f) * Canvas.Size.X, pixel.Y * Canvas.Size.Y);
        image.Sprite = sprite;
        if (sprite != null) image.Rect.SizeDelta = sprite.WorldSize / Gameplay.canvas.Owner.Scale; // as large as it lay there
        Effects.CreateHitEffect(Owner.Position);
        image.Rect.MoveTo(targetPosition, TWEENTIME).Ease(Ease.OutCubic);
        Owner.ScaleTo(0, TWEENTIME).Ease(Ease.OutCubic).Then(Owner.Destroy);
    }

    protected override void Update() => Owner.LocalRotation += TurnStep;

    [Template("Templates/BonusFlyoffImage")]
    static SceneObject Image() => new("BonusFlyoffImage") { new Rect("B"), new Picture { TakesTaps = false }, new BonusFlyoff() };
}
