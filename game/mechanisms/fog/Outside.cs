using static Bravura.Game.CloudMap;

namespace Bravura.Game;

/// <summary>
/// What lies around a level: water, which is the camera's background and costs nothing, a shore along the walls that have been
/// seen, and a few things in the water. Over a closed secret room all of it is drawn a second time, above what the room holds. Measures are in cells.
/// </summary>
public sealed class Outside
{
    const float Side = GlobalCommons.GRID_SIZE;
    const int Plot = 3; // one thing on each square of so many cells
    const int WaterOrder = -9, PatchOrder = -8, RippleOrder = -7, ShallowsOrder = -6, ThingOrder = -5, FoamOrder = -4, CliffOrder = -3;

    readonly Sprite patch, ripple, shallows, foam, cliff;
    readonly Sprite[] things;
    readonly int floor = DrawingLayers.Index(SortingLayers.Floor), fog = DrawingLayers.Index(SortingLayers.Fog);
    readonly List<CellBox> secretCells = new(25);

    public Color Water { get; }

    public Outside(TileMap.TilesType season)
    {
        var (name, color) = season switch
        {
            TileMap.TilesType.SummerTiles => ("summer", "#2b87ab"),
            TileMap.TilesType.WinterTiles => ("winter", "#2d5486"),
            _ => ("desert", "#23908e"),
        };
        Sprite Picture(string part) => Sprite.Need($"outside-{name}-{part}");
        Water = Color.Parse(color);
        patch = Picture("patch");
        ripple = Picture("ripple");
        shallows = Picture("shallows");
        foam = Picture("foam");
        cliff = Picture("cliff");
        things = [Picture("1"), Picture("2"), Picture("3"), Picture("4"), Picture("5")];
    }

    /// <summary>Draws the cells between these two corners of the view.</summary>
    public void Record(Pass pass, CloudMap map, IntVector2 from, IntVector2 to, float now)
    {
        secretCells.Clear();
        if (!pass.Tilted) FloodSecretRoom(pass, map, from, to); // a tilted camera leaves out what stands there

        bool landed = Gameplay.TimeSinceLevelInitializedLoad > TileFlyIn.AllTilesSetTime; // before that the walls are still flying in
        bool IsOpen(int x, int y) => map.Leaves(x, y) <= now;
        for (int y = to.y + 2; y >= from.y - 2; y--)
            for (int x = from.x - 2; x <= to.x + 2; x++)
            {
                if (map.IsLevel(x, y))
                {
                    if (landed && IsOpen(x, y)) AddShore(pass, map, x, y, now);
                }
                else if (IsOpen(x, y) || IsOpen(x - 1, y) || IsOpen(x + 1, y) || IsOpen(x, y - 1) || IsOpen(x, y + 1))
                    AddScenery(pass, x, y, offShore: map.ToLevel(x, y) >= 2, now);
            }
    }

    void FloodSecretRoom(Pass pass, CloudMap map, IntVector2 from, IntVector2 to)
    {
        for (int y = from.y; y <= to.y; y++)
            for (int x = from.x; x <= to.x; x++)
                if (map.IsSecret(x, y)) secretCells.Add(CellBox.Around(new(x, y), 0.5f));
        foreach (var cell in secretCells) cell.Draw(pass, fog, WaterOrder, TextureArea.White, cell, Water.Packed);
    }

    void AddScenery(Pass pass, int x, int y, bool offShore, float now)
    {
        const int positive = 100 * Plot; // no negative numbers for the division: the outside begins left of cell 0
        var (column, across) = Math.DivRem(x + positive, Plot);
        var (row, up) = Math.DivRem(y + positive, Plot);
        bool IsSpot(int which, int shift) =>
            across == (int)(Chance(column, row, which) * 2) + shift && up == (int)(Chance(column, row, which + 2) * 2) + shift;

        float sway = MathF.Sin(now * 0.8f + Chance(x, y, 10) * MathF.Tau);
        var at = new Vector2(x + Chance(x, y, 11) * 0.5f - 0.25f, y + Chance(x, y, 12) * 0.4f - 0.2f);
        bool mirrored = Chance(x, y, 13) < 0.5f;
        if (offShore && IsSpot(14, shift: 0) && Chance(x, y, 21) < 0.75f)
        {
            int kind = column % 2 + row % 2 * 2 + (int)(Chance(column / 2, row / 2, 22) * things.Length); // each square of four plots gets four kinds
            Add(pass, things[kind % things.Length], ThingOrder, at + new Vector2(0, 0.02f * sway), CellBox.Everything, mirrored: mirrored);
        }
        else if (IsSpot(15, shift: 1) && Chance(x, y, 18) < 0.6f) Add(pass, patch, PatchOrder, at, CellBox.Everything, mirrored: mirrored);
        else if ((x + y & 1) == 0 && Chance(x, y, 19) < 0.5f) Add(pass, ripple, RippleOrder, at + new Vector2(0.1f * sway, 0), CellBox.Everything);
    }

    void AddShore(Pass pass, CloudMap map, int x, int y, float now)
    {
        var wet = CellBox.Nothing;
        for (int up = -1; up <= 1; up++)
            for (int across = -1; across <= 1; across++)
                if (!map.IsLevel(x + across, y + up)) wet = wet.With(CellBox.Around(new(x + across, y + up), 0.5f));
        if (wet.IsEmpty) return;
        float lap = MathF.Sin(now * 1.3f + x * 0.9f + y * 1.3f);
        var foot = new Vector2(x, y - 0.16f);
        Add(pass, shallows, ShallowsOrder, foot, wet, scale: 0.88f + 0.1f * Chance(x, y, 20) + 0.02f * lap);
        Add(pass, foam, FoamOrder, foot, wet, scale: 1 + 0.03f * lap);
        if (map.IsLevel(x, y - 1)) return;
        Add(pass, cliff, CliffOrder, new(x, y - 0.49f - cliff.WorldSize.Y / Side / 2), CellBox.Everything, mirrored: Chance(x, y, 13) < 0.5f);
    }

    void Add(Pass pass, Sprite sprite, int order, Vector2 at, CellBox keep, float scale = 1, bool mirrored = false)
    {
        var box = CellBox.Around(at, sprite.WorldSize / Side / 2 * scale);
        var area = sprite.Area(sprite.WorldSize.X * pass.PixelsPerUnit);
        if (mirrored) area = area.Part(1, 0, 0, 1);
        box.Draw(pass, floor, order, area, keep);
        foreach (var cell in secretCells) box.Draw(pass, fog, order, area, keep.Within(cell));
    }
}
