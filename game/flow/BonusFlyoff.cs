namespace Bravura.Game;

/// <summary>Flies a picked-up thing to its place on the display, spinning and shrinking.</summary>
public class BonusFlyoff : Component
{
    const float TWEENTIME = 0.66f; // seconds
    const float TurnInFrame = 10;  // degrees

    [Template("Templates/BonusFlyoffImage")]
    static SceneObject Image() => new("BonusFlyoffImage") { new Rect("B"), new Picture(), new BonusFlyoff() };

    /// <param name="targetPosition">From the middle of the lower edge, as the display is laid out.</param>
    public void InitFlyoff(Vector3 bonusPosition, Vector2 targetPosition, Sprite? sprite)
    {
        var picture = Owner.Need<Picture>();
        picture.Sprite = sprite;
        if (sprite != null) picture.Rect.SetSize(sprite.Size);
        var canvas = GameplayCommons.Instance.canvasRT.Size;
        picture.Rect.Position = Camera.Main!.WorldToScreen(bonusPosition) / Screen.Size * canvas - new Vector2(canvas.X / 2, 0);
        GameplayCommons.Instance.effectsSpawner!.CreateHitEffect(bonusPosition);
        picture.Rect.MoveTo(targetPosition, TWEENTIME).Ease(Ease.OutCubic);
        Owner.ScaleTo(0, TWEENTIME).Ease(Ease.OutCubic).Then(Owner.Destroy);
    }

    protected override void Update() => Owner.LocalRotation += TurnInFrame;
}
