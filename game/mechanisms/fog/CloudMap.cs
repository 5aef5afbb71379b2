using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

/// <summary>
/// When the cloud leaves each cell, within the level and around it. Over the level it follows the covers. Outside it opens only beside
/// what has been seen, so its edge says nothing of the level's outline. A closed secret room counts as outside in every respect.
/// </summary>
public sealed class CloudMap
{
    public const float Never = float.MaxValue;
    const float Reach = 4.6f, Ragged = 1.6f; // cells of the outside that open beside a seen cell: at least, and at most so many more
    const float OpeningSpeed = 12;           // cells per second
    const int Margin = 8;                    // beyond it the cloud stays

    readonly FogRenderer fog;
    readonly int width, height;
    readonly float[] leaves, toSeen, toHidden, toLevel;
    readonly bool[] level;
    bool secretRoomShown;

    public CloudMap(FogRenderer fog, int columns, int rows)
    {
        this.fog = fog;
        width = columns + 2 * Margin;
        height = rows + 2 * Margin;
        int count = width * height;
        leaves = new float[count];
        toSeen = new float[count];
        toHidden = new float[count];
        toLevel = new float[count];
        level = new bool[count];
        Array.Fill(leaves, Never);
        FindLevel();
    }

    /// <summary>The scene's time at which the cloud begins to leave the cell.</summary>
    public float Leaves(int x, int y) => Index(x, y) is >= 0 and var i ? leaves[i] : Never;
    public bool IsLevel(int x, int y) => Index(x, y) is >= 0 and var i && level[i];
    /// <summary>Cells from here to the level, seen or not.</summary>
    public float ToLevel(int x, int y) => Index(x, y) is >= 0 and var i ? toLevel[i] : Margin;
    public bool IsSecret(int x, int y) =>
        !secretRoomShown && fog.CoverAt(new(x, y)) is { isSpecialCover: true, proceedWithDisappear: false };

    int Index(int x, int y) => (uint)(x + Margin) < width && (uint)(y + Margin) < height ? (y + Margin) * width + x + Margin : -1;

    /// <summary>Looks random, 0 to 1, but is always the same for a cell and a purpose (any number). It leaves the game's dice alone.</summary>
    public static float Chance(int x, int y, int which)
    {
        uint mixed = (uint)(x * 374761393 + y * 668265263 + which * 1442695041);
        mixed = (mixed ^ mixed >> 13) * 1274126177;
        return ((mixed ^ mixed >> 16) & 0xffff) / 65536f;
    }

    void FindLevel()
    {
        var rows = Gameplay.currentLevel;
        for (int y = 0; y < rows.Count; y++)
            for (int x = 0; x < rows[y].Length; x++)
            {
                int i = Index(x, y);
                if (level[i] || rows[y][x] == VoidChar || IsSecret(x, y)) continue;
                (level[i], leaves[i]) = (true, Never);
            }
        for (int i = 0; i < level.Length; i++) toLevel[i] = level[i] ? 0 : Never;
        Spread(toLevel);
    }

    /// <summary>After a cover has begun to go, or the secret room has opened.</summary>
    public void Update(float now)
    {
        var rows = Gameplay.currentLevel;
        if (secretRoomShown != fog.SecretRoomShown)
        {
            secretRoomShown = true;
            FindLevel();
        }
        Array.Fill(toSeen, Never);
        Array.Fill(toHidden, Never);
        for (int y = 0; y < rows.Count; y++)
            for (int x = 0; x < rows[y].Length; x++)
            {
                int i = Index(x, y);
                if (rows[y][x] == VoidChar && !level[i] || IsSecret(x, y)) continue; // a pit that gave way still belongs to the level
                level[i] = true; // a closed secret room joins the level where x-rays have uncovered it
                bool hidden = fog.CoverAt(new(x, y)) is { alpha: 1, proceedWithDisappear: false };
                if (!hidden) (leaves[i], toSeen[i]) = (MathF.Min(leaves[i], now), 0);
                else if (rows[y][x] != IndestructableWallChar) toHidden[i] = 0; // steel, which may never be seen, does not keep the outside closed
            }
        Spread(toSeen);
        Spread(toHidden);
        OpenOutside(now);
    }

    /// <summary>Lifts the cloud around the level, where a seen cell is nearer than a hidden one.</summary>
    void OpenOutside(float now)
    {
        for (int i = 0; i < leaves.Length; i++)
        {
            if (level[i] || leaves[i] != Never || toSeen[i] > Reach + Ragged || toSeen[i] > toHidden[i] - 0.3f) continue;
            var (x, y) = (i % width, i / width);
            float wave = 0.5f + 0.5f * MathF.Sin(x * 0.7f) * MathF.Sin(y * 0.8f);
            if (toSeen[i] <= Reach + Ragged * wave) leaves[i] = now + toSeen[i] / OpeningSpeed;
        }
    }

    /// <summary>Replaces each <see cref="Never"/> by the distance to the nearest 0, in two sweeps.</summary>
    void Spread(float[] away)
    {
        const float slant = 1.414f;
        for (int i = width + 1; i < away.Length; i++)
            away[i] = Least(Least(away[i], Least(away[i - 1], away[i - width]) + 1), Least(away[i - width - 1], away[i - width + 1]) + slant);
        for (int i = away.Length - width - 2; i >= 0; i--)
            away[i] = Least(Least(away[i], Least(away[i + 1], away[i + width]) + 1), Least(away[i + width + 1], away[i + width - 1]) + slant);

        static float Least(float a, float b) => a < b ? a : b;
    }
}
