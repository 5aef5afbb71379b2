namespace Bravura.Engine;

/// <summary>How far a letter reaches to the left and right in each row of the grid, and so how near the next one may stand.</summary>
sealed class Reach
{
    const int Rows = 50;
    const float RowHeight = 4, LowestRow = -44; // grid units, as all lengths here
    const float Clear = 4;    // a shape also keeps others out of the rows so far above and below it
    const float Depth = 16;   // white that lies deeper inside a letter does not count
    const float Share = 0.4f; // of the white between two letters that is taken away

    readonly float[] left = [.. Enumerable.Repeat(999f, Rows)], right = [.. Enumerable.Repeat(-999f, Rows)];
    public readonly float Start, End;

    public Reach(Vector2[][] outlines)
    {
        foreach (var outline in outlines)
            for (int i = 0; i < outline.Length; i++)
            {
                Vector2 a = outline[i], b = outline[(i + 1) % outline.Length];
                if (a.Y > b.Y) (a, b) = (b, a);
                for (int row = 0; row < Rows; row++)
                {
                    float y = LowestRow + row * RowHeight;
                    if (y < a.Y - Clear || y > b.Y + Clear) continue;
                    float x = a.X + (b.X - a.X) * Math.Clamp((y - a.Y) / (b.Y - a.Y + 0.001f), 0, 1);
                    left[row] = Math.Min(left[row], x);
                    right[row] = Math.Max(right[row], x);
                }
            }
        (Start, End) = (left.Min(), right.Max());
    }

    /// <summary>How far apart the origins of two letters are when they touch, less a share of the white that then lies between them.</summary>
    public float Distance(Reach next)
    {
        float touch = -999, white = 0;
        int shared = 0;
        for (int row = 0; row < Rows; row++)
        {
            if (right[row] <= -999 || next.left[row] >= 999) continue;
            touch = Math.Max(touch, right[row] - next.left[row]);
            white -= Math.Max(right[row], End - Depth) - Math.Min(next.left[row], next.Start + Depth);
            shared++;
        }
        return shared == 0 ? End - next.Start - Depth : touch - Share * (touch + white / shared);
    }
}
