namespace Bravura.Game;

/// <summary>
/// A queue that remembers what came in last, and whether anything was ever taken out. In this game nothing is: enemies look at the
/// first of their chase points, and drop all of them together.
/// </summary>
public class QueueLI<T> : Queue<T>
{
    public T? Last { get; set; }
    public bool Untouched { get; private set; } = true;

    public new void Enqueue(T item)
    {
        Last = item;
        base.Enqueue(item);
    }

    public new T Dequeue()
    {
        Untouched = false;
        return base.Dequeue();
    }
}
