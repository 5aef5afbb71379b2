using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

public static class LevelUtils
{
    /// <summary>Removes all rows that are void from end to end, and the void columns left and right of the rest.</summary>
    public static void CropLevel(List<string> levelRows)
    {
        int first = levelRows[0].Length - 1, last = 0;
        for (int i = levelRows.Count - 1; i >= 0; i--)
        {
            int start = levelRows[i].AsSpan().IndexOfAnyExcept(VoidChar);
            if (start < 0)
            {
                levelRows.RemoveAt(i);
                continue;
            }
            first = Math.Min(first, start);
            last = Math.Max(last, levelRows[i].AsSpan().LastIndexOfAnyExcept(VoidChar));
        }
        for (int i = 0; i < levelRows.Count; i++) levelRows[i] = levelRows[i].Substring(first, last - first + 1);
    }
}
