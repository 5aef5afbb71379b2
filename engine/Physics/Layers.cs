namespace Bravura.Engine;

/// <summary>The named physics layers and which of them meet. Defined once by the game, before any object exists.</summary>
public static class Layers
{
    static readonly List<string> names = ["Default"];
    static readonly int[] meets = Enumerable.Repeat(-1, 32).ToArray();

    /// <summary>Defines layers 0 and up; at first they all meet each other.</summary>
    public static void Define(params ReadOnlySpan<string> all)
    {
        names.Clear();
        names.AddRange(all);
        Array.Fill(meets, -1);
    }

    /// <summary>The layer's number, or -1 for an unknown name.</summary>
    public static int Index(string name) => names.IndexOf(name);

    /// <summary>For a name that must exist. An unknown one is the first layer, and an error that lists the names.</summary>
    internal static int Need(string name)
    {
        int index = Index(name);
        if (index >= 0) return index;
        Log.Error($"There is no physics layer '{name}', only: {string.Join(", ", names)}");
        return 0;
    }

    public static void SetMeeting(int a, int b, bool on)
    {
        meets[a] = on ? meets[a] | 1 << b : meets[a] & ~(1 << b);
        meets[b] = on ? meets[b] | 1 << a : meets[b] & ~(1 << a);
    }

    /// <summary>The layers that this one meets, a bit each.</summary>
    public static int MeetingMask(int layer) => meets[layer & 31];
}
