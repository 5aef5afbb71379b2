namespace Bravura.Game;

/// <summary>
/// Hands out its smallest item first. It compares items anew with each step, so their rank may change while they wait, and the order
/// of equal ones is fixed by the heap alone: the ways that enemies choose depend on it.
/// </summary>
public class PriorityQueueB<T>(IComparer<T> comparer)
{
    readonly List<T> heap = []; // the children of i at 2i+1 and 2i+2

    public int Count => heap.Count;
    public void Clear() => heap.Clear();

    public void Push(T item)
    {
        int at = heap.Count;
        heap.Add(item);
        for (int parent = (at - 1) / 2; at > 0 && IsLess(at, parent); parent = (at - 1) / 2)
        {
            Switch(at, parent);
            at = parent;
        }
    }

    public T Pop()
    {
        var first = heap[0];
        heap[0] = heap[^1];
        heap.RemoveAt(heap.Count - 1);
        for (int at = 0; ;)
        {
            int least = at, left = 2 * at + 1, right = left + 1;
            if (left < heap.Count && IsLess(left, least)) least = left;
            if (right < heap.Count && IsLess(right, least)) least = right;
            if (least == at) return first;
            Switch(at, least);
            at = least;
        }
    }

    bool IsLess(int a, int b) => comparer.Compare(heap[a], heap[b]) < 0;
    void Switch(int a, int b) => (heap[a], heap[b]) = (heap[b], heap[a]);
}
