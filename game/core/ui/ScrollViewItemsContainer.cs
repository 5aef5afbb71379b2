namespace Bravura.Game;

/// <summary>Stacks rows in the content of a scroll view, and switches off those that are far from being seen.</summary>
public class ScrollViewItemsContainer : Component
{
    const float Footer = 50, LowestSeen = -600, HighestSeen = 100; // canvas units, the last two from the top of the view

    readonly List<ScrollViewItem> scrollViewItems = [];
    Rect? content;
    float itemSpacing;

    Rect Content => content ??= Owner.Need<Rect>();

    /// <summary>Where the next row would stand.</summary>
    public float CurrentPosition { get; private set; }

    public void Initialize(Rect content, float firstPosition, float spacing)
    {
        this.content = content;
        CurrentPosition = firstPosition;
        itemSpacing = spacing;
    }

    public void AddItem(SceneObject item)
    {
        var row = item.Need<ScrollViewItem>();
        scrollViewItems.Add(row);
        item.SetParent(Content.Owner, keepPlace: false);
        row.RectTransform.Position = new(0, CurrentPosition);
        CurrentPosition -= row.GetHeight() + itemSpacing;
        var own = Owner.Need<Rect>();
        own.SizeDelta = own.SizeDelta with { Y = Footer - CurrentPosition };
    }

    protected override void Update()
    {
        foreach (var row in scrollViewItems)
            row.Owner.Active = Content.Position.Y + row.RectTransform.Position.Y is >= LowestSeen and <= HighestSeen;
    }
}
