namespace Bravura.Game;

/// <summary>Characters from one to another, both included.</summary>
public record EditorCharRange(int RangeStart, int RangeEnd)
{
    public bool Contains(char c) => c >= RangeStart && c <= RangeEnd;
}

public static class EditorCharRanges
{
    /// <summary>Both ends of a portal carry the same character.</summary>
    public static readonly EditorCharRange Portals = new(0xC0, 0xFC);
}
