using System.Runtime.CompilerServices;

namespace Bravura.Engine;

/// <summary>
/// Everything that one camera sees in one frame, recorded in any order and sorted before it is drawn:
/// by drawing layer, by order, farther things first; what is still equal keeps the order of recording.
/// Lists are kept from frame to frame, so that recording makes no garbage.
/// </summary>
public sealed partial class Pass
{
    Quad[] quads = new Quad[1024];
    Patch[] patches = new Patch[64];
    ulong[] keys = new ulong[1024], otherKeys = new ulong[1024];
    int[] items = new int[1024], otherItems = new int[1024]; // a quad's index, or the complement of a patch's
    int count, quadCount, patchCount;
    readonly List<ClipArea> clips = [ClipArea.None];
    readonly Stack<ushort> clipStack = new();
    ushort clip;

    /// <summary>From the world to the screen, -1 to 1.</summary>
    public Matrix4x4 ViewProjection { get; internal set; } = Matrix4x4.Identity;
    /// <summary>The rectangle of the world that a flat view shows, and that the canvas fills.</summary>
    public Vector2 SeenFrom { get; internal set; }
    public Vector2 SeenTo { get; internal set; }
    /// <summary>The rectangle around all that can be seen: a tilted view reaches farther.</summary>
    public Vector2 ReachFrom { get; internal set; }
    public Vector2 ReachTo { get; internal set; }
    /// <summary>Pixels of the screen in one world unit, at depth 0.</summary>
    public float PixelsPerUnit { get; internal set; } = 1;

    /// <summary>What is seen where nothing is drawn.</summary>
    public Color Background { get; internal set; } = Color.Ink;

    /// <summary>Does any of a rectangle lie within the view?</summary>
    public bool Sees(Vector2 center, Vector2 half) =>
        center.X + half.X >= ReachFrom.X && center.X - half.X <= ReachTo.X && center.Y + half.Y >= ReachFrom.Y && center.Y - half.Y <= ReachTo.Y;

    public int Count => count;
    public ReadOnlySpan<Quad> Quads => quads.AsSpan(0, quadCount);
    public ReadOnlySpan<Patch> Patches => patches.AsSpan(0, patchCount);
    public IReadOnlyList<ClipArea> Clips => clips;

    internal void Clear()
    {
        count = 0;
        quadCount = 0;
        patchCount = 0;
        clip = 0;
        Tilted = false;
        Solids.Clear();
        clips.RemoveRange(1, clips.Count - 1);
        clipStack.Clear();
    }

    /// <summary>A new quad to fill in: white, without flash, within the current clip. The layer is an index of <see cref="DrawingLayers"/>.</summary>
    public ref Quad Add(int layer, int order, float depth)
    {
        if (quadCount == quads.Length) Array.Resize(ref quads, quadCount * 2);
        AddItem(layer, order, depth, quadCount);
        ref var quad = ref quads[quadCount++];
        quad.Tint = uint.MaxValue;
        quad.Flash = 0;
        quad.Additive = false;
        quad.Clip = clip;
        return ref quad;
    }

    /// <summary>A new patch to fill in, as with <see cref="Add"/>.</summary>
    public ref Patch AddPatch(int layer, int order, float depth)
    {
        if (patchCount == patches.Length) Array.Resize(ref patches, patchCount * 2);
        AddItem(layer, order, depth, ~patchCount);
        ref var patch = ref patches[patchCount++];
        patch.Flash = 0;
        patch.Additive = false;
        patch.Clip = clip;
        return ref patch;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void AddItem(int layer, int order, float depth, int item)
    {
        if (count == keys.Length) Grow();
        uint far = BitConverter.SingleToUInt32Bits(depth + 0f); // -0 becomes 0
        far = (far & 0x80000000) != 0 ? far : ~far & 0x7fffffff; // smaller z is nearer and comes later
        keys[count] = (ulong)(byte)layer << 56 | (ulong)(ushort)(Math.Clamp(order, short.MinValue, short.MaxValue) + 32768) << 40 | (ulong)far << 8;
        items[count++] = item;
    }

    void Grow()
    {
        int size = count * 2;
        Array.Resize(ref keys, size);
        Array.Resize(ref items, size);
        (otherKeys, otherItems) = (new ulong[size], new int[size]);
    }

    /// <summary>
    /// Shows what is recorded from now on only within this rectangle of the screen, in pixels from the lower left corner, and within the
    /// clips around it.
    /// </summary>
    public void PushClip(float left, float bottom, float right, float top)
    {
        var around = clips[clip];
        clipStack.Push(clip);
        clip = (ushort)clips.Count;
        clips.Add(new(Math.Max(left, around.Left), Math.Max(bottom, around.Bottom), Math.Min(right, around.Right), Math.Min(top, around.Top)));
    }

    public void PopClip() => clip = clipStack.Pop();

    internal void LeaveClips()
    {
        clipStack.Clear();
        clip = 0;
    }

    /// <summary>Sorts what was recorded and returns the drawing order: indices of quads, complements of indices of patches.</summary>
    public unsafe ReadOnlySpan<int> Sort()
    {
        ulong any = 0, every = ulong.MaxValue, last = 0;
        bool sorted = true;
        for (int i = 0; i < count; i++)
        {
            ulong key = keys[i];
            any |= key;
            every &= key;
            sorted &= key >= last;
            last = key;
        }
        if (sorted) return items.AsSpan(0, count);

        // A stable radix sort over those bytes that differ.
        int* starts = stackalloc int[256];
        for (int shift = 8; shift < 64; shift += 8)
        {
            if (((any ^ every) >> shift & 0xff) == 0) continue;
            new Span<int>(starts, 256).Clear();
            for (int i = 0; i < count; i++) starts[(int)(keys[i] >> shift & 0xff)]++;
            for (int value = 0, sum = 0; value < 256; value++) (starts[value], sum) = (sum, sum + starts[value]);
            for (int i = 0; i < count; i++)
            {
                int to = starts[(int)(keys[i] >> shift & 0xff)]++;
                (otherKeys[to], otherItems[to]) = (keys[i], items[i]);
            }
            (keys, otherKeys) = (otherKeys, keys);
            (items, otherItems) = (otherItems, items);
        }
        return items.AsSpan(0, count);
    }
}

/// <summary>A rectangle of the screen in pixels from its lower left corner.</summary>
public readonly record struct ClipArea(float Left, float Bottom, float Right, float Top)
{
    public static readonly ClipArea None = new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);
    public bool Empty => Left >= Right || Bottom >= Top;
}
