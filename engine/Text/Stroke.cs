namespace Bravura.Engine;

/// <summary>A point of a centre line: where it is, how wide the pen is there (1 is full) and whether the line only bends towards it.</summary>
record struct Spot(Vector2 At, float Pen, bool Bend = false)
{
    public static Spot Mix(Spot a, Spot b, float part) => new(Vector2.Lerp(a.At, b.At, part), a.Pen + (b.Pen - a.Pen) * part);
}

/// <summary>A centre line of a letter; a closed one ends where it begins.</summary>
record Stroke(Spot[] Line, bool Closed);

/// <summary>The strokes of a letter, and the middle of the marks that stand above and below it.</summary>
record Skeleton(Stroke[] Strokes, float Above, float Below)
{
    public float Top { get; } = Strokes.Max(stroke => stroke.Line.Max(spot => spot.At.Y));
}
