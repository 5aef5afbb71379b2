namespace Bravura.Engine;

/// <summary>How a solid is painted. The shift moves its tone towards dark or light.</summary>
/// <param name="Inked">If not, it ends in a thin line of its own dark tone; if it is bare, in none.</param>
public sealed record Finish(string Paint, bool Inked, float Shift = 0, bool Spins = false, bool Bare = false)
{
    /// <summary>The two paints that a model leaves to its renderer.</summary>
    public const string Main = "main", Trim = "trim";

    readonly int ownRow = Paint is Main or Trim ? 0 : ToneSheet.NamedRow(Paint);
    readonly bool trim = Paint == Trim;

    /// <summary>Of the <see cref="ToneSheet"/>.</summary>
    internal int Row(in Coat coat) => ownRow > 0 ? ownRow : trim ? coat.TrimRow : coat.MainRow;
}
