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

    /// <summary>Takes one out of the pool, places and activates it.</summary>
    public T GetPoolItem(Vector3 position)
    {
        if (!UnusedItems.TryPop(out var item)) item = NewItem();
        item.Owner.Position = position; // before it is active: it must not hit anything where it was last
        item.Owner.Active = true;
        return item;
    }

    /// <summary>Only once for each use, or two users would share the item.</summary>
    public void ReturnPoolItem(T item)
    {
        item.Owner.Active = false;
        UnusedItems.Push(item);
    }
}
