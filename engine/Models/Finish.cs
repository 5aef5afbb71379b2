namespace Bravura.Engine;

/// <summary>How a solid is painted. The shift moves its tone towards dark or light.</summary>
/// <param name="Inked">Outlined in ink; otherwise in a thin line of its own dark tone. If it is bare, it has no line at all.</param>
public sealed record Finish(string Paint, bool Inked, float Shift = 0, bool Spins = false, bool Bare = false)
{
    /// <summary>The two paints that a model leaves to its renderer.</summary>
    public const string Main = "main", Trim = "trim";

    readonly int ownRow = Paint is Main or Trim ? 0 : ToneSheet.NamedRow(Paint);
    readonly bool trim = Paint == Trim;

    /// <summary>The row of its paint in the <see cref="ToneSheet"/>.</summary>
    internal int Row(in Coat coat) => ownRow > 0 ? ownRow : trim ? coat.TrimRow : coat.MainRow;
}
