namespace Bravura.Game;

/// <summary>A row of a <see cref="ScrollViewItemsContainer"/>.</summary>
public abstract class ScrollViewItem : Component
{
    public Rect RectTransform => field ??= Owner.Need<Rect>();

    public abstract float GetHeight();
}
