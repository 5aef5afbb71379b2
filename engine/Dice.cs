namespace Bravura.Engine;

/// <summary>The one source of chance. The same seed gives the same game.</summary>
public static class Dice
{
    static Random random = new(), aside = new();

    public static void Seed(int seed) => (random, aside) = (new(seed), new(seed));

    /// <summary>0 up to 1.</summary>
    public static float Value => random.NextSingle();
    public static float Range(float from, float to) => from + (to - from) * random.NextSingle();
    /// <summary>A whole number from the first up to, but not including, the second.</summary>
    public static int Range(int from, int below) => below <= from ? from : random.Next(from, below);
    public static bool Chance(float probability) => random.NextSingle() < probability;
    public static T Pick<T>(IReadOnlyList<T> list) => list[random.Next(list.Count)];
    public static Vector2 InsideCircle(float radius = 1) => Angles.Direction(Range(0f, 360f)) * (radius * MathF.Sqrt(Value));

    /// <summary>Draws from a second generator. For effects that can be switched off: the game takes the same course with and without them.</summary>
    public static T Aside<T>(Func<T> draw)
    {
        var usual = random;
        random = aside;
        try
        {
            return draw();
        }
        finally
        {
            random = usual;
        }
    }

    public static void Shuffle<T>(IList<T> list, Random? generator = null)
    {
        for (int i = list.Count - 1; i > 0; i--)
        {
            int j = (generator ?? random).Next(i + 1);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}
