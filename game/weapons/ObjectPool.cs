namespace Bravura.Game;

/// <summary>Objects of one template that are used again and again. It never runs dry.</summary>
public sealed class ObjectPool<T> where T : Component
{
    readonly TemplateInfo BaseTemplate;
    readonly Stack<T> UnusedItems = [];

    public ObjectPool(TemplateInfo baseTemplate, int initialItemsCount)
    {
        BaseTemplate = baseTemplate;
        for (int i = 0; i < initialItemsCount; i++) UnusedItems.Push(NewItem());
    }

    T NewItem()
    {
        var item = BaseTemplate.Template ?? throw new MissingPartException($"Nothing is built under '{BaseTemplate.TemplatePath}'");
        item.Active = false;
        return Stage.Spawn(item).Need<T>();
    }

    /// <summary>An active one at that place.</summary>
    public T GetPoolItem(Vector3 position)
    {
        if (!UnusedItems.TryPop(out var item)) item = NewItem();
        item.Owner.Position = position; // first, so that it meets nothing where it lay
        item.Owner.Active = true;
        return item;
    }

    /// <summary>Once a use.</summary>
    public void ReturnPoolItem(T item)
    {
        item.Owner.Active = false;
        UnusedItems.Push(item);
    }
}
