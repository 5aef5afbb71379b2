namespace Bravura.Game;

/// <summary>Lets the scene's "BottomBackgroundImage" drift, turn and breathe for ever. That picture must reach far enough beyond the screen.</summary>
public class ScrollingBackground : Component
{
    const float Speed = 10, SecondsPerScale = 40, Growth = 1.33f;

    public float MaxShiftX = 110, MaxShiftY = 59;
    public (float Least, float Most) rotationBounds = (-5, 5), rotationTransitionTimeBounds = (3, 4);
    public Ease transitionsEasing = Ease.InOutQuint;

    protected override void Created()
    {
        var image = Owner.Need("BottomBackgroundImage");
        var rect = image.Need<Rect>();
        float minScale = image.Scale;
        Repeat(() => Drift(rect.Position.X, MaxShiftX, rect.MoveXTo));
        Repeat(() => Drift(rect.Position.Y, MaxShiftY, rect.MoveYTo));
        Repeat(() => image.TurnTo(Between(rotationBounds), Between(rotationTransitionTimeBounds)));
        Repeat(() =>
        {
            float scale = Dice.Range(minScale, Growth * minScale);
            return image.ScaleTo(scale, MathF.Abs(image.Scale - scale) * SecondsPerScale);
        });
    }

    static float Between((float Least, float Most) bounds) => Dice.Range(bounds.Least, bounds.Most);

    static Tween Drift(float from, float reach, Func<float, float, Tween> move)
    {
        float to;
        do to = Dice.Range(-reach, reach);
        while (MathF.Abs(to - from) < reach / 2);
        return move(to, MathF.Abs(to - from) / Speed);
    }

    void Repeat(Func<Tween> step)
    {
        if (this.IsAlive()) step().Ease(transitionsEasing).Then(() => Repeat(step));
    }
}
