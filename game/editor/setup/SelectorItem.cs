namespace Bravura.Game;

/// <summary>How a button of the palette moves: it flies in from nearer the middle, and out away from it.</summary>
public class SelectorItem(Vector2 originalAnchoredPosition, SceneObject button)
{
    const float Time = 0.2f, Inward = 0.85f, Outward = 1.1f;

    readonly Rect rect = button.Need<Rect>();
    readonly Group group = button.Add(new Group { Alpha = 0 });

    public Picture ItemImage { get; } = button.Need<Picture>();

    public void FadeIn(float delay)
    {
        rect.Position = originalAnchoredPosition * Inward;
        Fly(originalAnchoredPosition, 1, delay);
    }

    public void FadeOut(float delay, bool destroy)
    {
        var fade = Fly(originalAnchoredPosition * Outward, 0, delay);
        if (!destroy) return;
        group.BlocksTaps = false;
        fade.Then(button.Destroy);
    }

    Tween Fly(Vector2 to, float alpha, float delay)
    {
        Tween.KillAll(rect);
        Tween.KillAll(group);
        rect.MoveTo(to, Time).Delay(delay);
        return group.FadeTo(alpha, Time).Delay(delay);
    }

    /// <summary>For the part that has just been chosen.</summary>
    public void FlashItem()
    {
        button.Scale = 1.5f;
        button.ScaleTo(1, Time);
        Tween.Value(ItemImage, flash => ItemImage.Flash = flash, from: 1, to: 0, Time);
        group.FadeTo(0, Time).Delay(Time);
    }
}
