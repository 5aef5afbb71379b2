namespace Bravura.Game;

/// <summary>Lets a picture appear out of white, and flash when hit. Unused so far.</summary>
public class SpriteFlashController : Component
{
    const float FadeSpeed = 4; // a second: a quarter of a second to appear, and another to turn from white to its colours
    const int HitFrames = 3;

    readonly Material material = new("SpriteFlash");
    SpriteRenderer spriteRenderer = null!;
    int spriteFlashFrames;
    bool fadeInInProgress;

    public bool SpawnCompleted => !fadeInInProgress;

    protected override void Created()
    {
        spriteRenderer = Owner.Need<SpriteRenderer>();
        spriteRenderer.Material = material;
    }

    public void ProcessEnemyFadeIn()
    {
        fadeInInProgress = true;
        material.FlashAmount = 1;
        spriteRenderer.Alpha = 0;
    }

    public void ProcessFlash()
    {
        if (!fadeInInProgress) spriteFlashFrames = HitFrames;
    }

    protected override void Update()
    {
        if (fadeInInProgress) FadeIn();
        else if (spriteFlashFrames > 0) material.FlashAmount = --spriteFlashFrames == 0 ? 0 : 1;
    }

    void FadeIn()
    {
        float step = FadeSpeed * Clock.Delta;
        spriteRenderer.Alpha = MathF.Min(1, spriteRenderer.Alpha + step);
        if (spriteRenderer.Alpha < 1) return;
        material.FlashAmount = MathF.Max(0, material.FlashAmount - step);
        fadeInInProgress = material.FlashAmount > 0;
    }
}
