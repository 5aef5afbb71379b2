using static Bravura.Game.CloudMap;

namespace Bravura.Game;

/// <summary>
/// Draws the fog: one opaque, drifting blanket over all hidden cells, and a cotton puff on each cell at its edge. It keeps nothing from
/// frame to frame: all follows from the times in the <see cref="CloudMap"/>. Measures are in cells.
/// A tilted camera sees the fog's layer as high as the walls; a darker flank on the floor keeps anybody from looking under it.
/// </summary>
public sealed class CloudFog(FogRenderer fog, int columns, int rows) : Component, IDrawn
{
    const float Side = GlobalCommons.GRID_SIZE;
    const float Swell = 0.06f, Shrink = 0.22f; // seconds: the next puffs come up, then the old ones go
    const int Tile = 12;                       // after so many cells the blanket's picture repeats
    const float RimWidth = 0.045f, ShadowDrop = 0.22f;
    const int ShadowOrder = 1, FlankOrder = 2, RimOrder = 3, BlanketOrder = 4, BankOrder = 5, PuffOrder = 6;
    const int OverTanks = 1000; // added to the order of what a tilted camera sees on the floor, to cover tanks

    /// <summary>The blanket's colour.</summary>
    public static readonly Color Lilac = Color.Parse("#b0a4dc");

    static readonly Vector2 drift = new(0.07f, 0.015f); // per second
    static readonly Vector2 puffHalf = new(0.78f, 0.755f), bankHalf = new(1.42f, 1.08f);
    static readonly uint shadow = Color.Ink.WithAlpha(0.2f).Packed, rim = Color.Parse("#8f82c9").Packed, flank = Color.Parse("#c4bde6").Packed;

    readonly Sprite blanket = Sprite.Need("fog-blanket");
    readonly Sprite[] puffs = [.. Enumerable.Range(1, 4).Select(i => Sprite.Need($"fog-puff-{i}"))];
    readonly Sprite[] banks = [.. Enumerable.Range(1, 2).Select(i => Sprite.Need($"fog-bank-{i}"))];
    readonly int layer = DrawingLayers.Index(SortingLayers.Fog), floorLayer = DrawingLayers.Index(SortingLayers.Tanks);
    readonly Outside outside = new(Gameplay._tilesType);
    int changes;
    long age;
    float now;

    public CloudMap Map { get; } = new(fog, columns, rows);

    protected override void Activated() => Drawing.Add(this, age = Drawing.NextAge());
    protected override void Deactivated() => Drawing.Remove(this, age);
    protected override void Created() => Camera.Main!.Background = outside.Water;

    protected override void LateUpdate()
    {
        now = Clock.SceneTime;
        if (changes != fog.Changes) Map.Update(now);
        changes = fog.Changes;
    }

    void IDrawn.Record(Pass pass)
    {
        var (left, bottom) = ((int)MathF.Round(pass.ReachFrom.X / Side), (int)MathF.Round(pass.ReachFrom.Y / Side));
        var (right, top) = ((int)MathF.Round(pass.ReachTo.X / Side), (int)MathF.Round(pass.ReachTo.Y / Side));
        outside.Record(pass, Map, new(left, bottom), new(right, top), now);

        var cloth = blanket.Area(Tile * Side * pass.PixelsPerUnit);
        for (int y = bottom; y <= top; y++) AddBlanketRow(pass, cloth, left, right, y);
        for (int y = top + 2; y >= bottom - 2; y--) // from back to front; in a row every second puff covers its neighbours
            for (int odd = 0; odd < 2; odd++)
                for (int x = (left - 3 & ~1) + odd; x <= right + 2; x += 2)
                {
                    AddPuff(pass, x, y);
                    AddBank(pass, x, y);
                }
    }

    // --- the blanket ---

    bool HasBlanket(int x, int y) => now - Swell < Map.Leaves(x, y);

    /// <summary>Cells with the same neighbours above and below make one strip.</summary>
    void AddBlanketRow(Pass pass, in TextureArea cloth, int left, int right, int y)
    {
        for (int x = left; x <= right; x++)
        {
            if (!HasBlanket(x, y)) continue;
            var (first, above, below) = (x, HasBlanket(x, y + 1), HasBlanket(x, y - 1));
            while (x < right && HasBlanket(x + 1, y) && HasBlanket(x + 1, y + 1) == above && HasBlanket(x + 1, y - 1) == below) x++;
            Vector2 from = new(first - Hem(HasBlanket(first - 1, y)), y - Hem(below)), to = new(x + Hem(HasBlanket(x + 1, y)), y + Hem(above));
            AddStrip(pass, cloth, new(from, to));
        }
    }

    /// <summary>From a cell's middle to the blanket's end. At the edge it stays short, so that no corner looks out from under a puff.</summary>
    static float Hem(bool goesOn) => goesOn ? 0.5f : 0.3f;

    /// <summary>Cut where the picture repeats.</summary>
    void AddStrip(Pass pass, in TextureArea cloth, CellBox strip)
    {
        var origin = drift * now;
        var first = origin + Vector2.Round((strip.From - origin) / Tile, MidpointRounding.ToNegativeInfinity) * Tile;
        for (float y = first.Y; y < strip.To.Y; y += Tile)
            for (float x = first.X; x < strip.To.X; x += Tile)
                new CellBox(new(x, y), new(x + Tile, y + Tile)).Draw(pass, layer, BlanketOrder, cloth, strip);
    }

    // --- the edge ---

    /// <summary>The progress, 0 to 1, of something that begins at <paramref name="since"/> and takes so many seconds.</summary>
    float Progress(float since, float seconds) => since > now ? 0 : MathF.Min((now - since) / seconds, 1);

    /// <summary>When the fog leaves the first of the cells around this one, up to so many cells away.</summary>
    float FirstLeft(int x, int y, int reach)
    {
        float first = Never;
        for (int up = -reach; up <= reach; up++)
            for (int across = -reach; across <= reach; across++) first = MathF.Min(first, Map.Leaves(x + across, y + up));
        return first;
    }

    /// <summary>Around a cell: the area without fog, the direction away from the level's open cells, and how many of those there are.</summary>
    (CellBox Open, Vector2 Back, float Beside) LookAround(int x, int y)
    {
        var (open, back, beside) = (CellBox.Nothing, Vector2.Zero, 0f);
        for (int up = -1; up <= 1; up++)
            for (int across = -1; across <= 1; across++)
            {
                float opened = Progress(Map.Leaves(x + across, y + up), Shrink);
                if (opened == 0) continue;
                var way = new Vector2(across, up);
                open = open.With(CellBox.Around(new Vector2(x, y) + way * 1.33f, 1));
                if (Map.IsLevel(x + across, y + up)) (back, beside) = (back - way * opened, beside + opened);
            }
        return (open, back, beside);
    }

    void AddPuff(Pass pass, int x, int y)
    {
        float gone = Progress(Map.Leaves(x, y) + Swell, Shrink * (0.55f + 0.45f * Chance(x, y, 5)));
        float first = FirstLeft(x, y, 1), come = Progress(first, Swell), size = gone == 1 ? 0 : come * (1 - gone * gone);
        if (size == 0) return;

        // Over water a puff may bulge. Beside the level it stays small and stands back: it must not hide what has been seen
        var (open, back, beside) = LookAround(x, y);
        float room = 1 - Math.Clamp((beside - back.Length() - 1) / 2, 0, 1); // none between two seen sides
        float large = Chance(x, y, 1), phase = now * 0.9f + Chance(x, y, 2) * MathF.Tau;
        float bulge = float.Lerp(0.1f + large * large * large * 0.7f, large * large * 0.26f * room, MathF.Min(beside, 1));
        var middle = new Vector2(x + 0.02f * MathF.Sin(phase), y) + back / MathF.Max(back.Length(), 1) * (bulge * 0.66f);
        float lasting = MathF.Min((Map.Leaves(x, y) - first) / Shrink, 1); // 0 if the puff appears only to vanish at once
        float astray = 0.9f * MathF.Max(gone, 1 - come * come * lasting); // else puffs that come or go together would show the grid
        middle += new Vector2(Chance(x, y, 9) - 0.5f, Chance(x, y, 10) - 0.2f) * astray;
        var half = puffHalf * size * (1 + bulge + 0.015f * MathF.Cos(phase * 1.3f));

        var area = Pick(puffs, x, y, puffHalf.X * 2.4f * Side * pass.PixelsPerUnit);
        CellBox puff = CellBox.Around(middle, half), outline = CellBox.Around(middle, half + new Vector2(RimWidth * size));
        if (open.From.Y < y - 0.5f)
        {
            float top = HasBlanket(x - 1, y) && HasBlanket(x + 1, y) && gone == 0 ? y - 0.45f : middle.Y - ShadowDrop;
            var below = CellBox.Everything with { To = new(float.MaxValue, top) };
            var (on, order) = pass.Tilted ? (floorLayer, OverTanks + ShadowOrder) : (layer, ShadowOrder);
            CellBox.Around(middle - new Vector2(0, ShadowDrop), half).Draw(pass, on, order, area, below, shadow, silhouette: true);
        }
        if (pass.Tilted) puff.Draw(pass, floorLayer, OverTanks + FlankOrder, area, puff, flank);
        outline.Draw(pass, layer, RimOrder, area, open, rim, silhouette: true);
        puff.Draw(pass, layer, PuffOrder, area, puff);
    }

    /// <summary>Here and there a larger, paler heap leads over from the puffs to the blanket.</summary>
    void AddBank(Pass pass, int x, int y)
    {
        if ((x + y & 1) != 0 || Chance(x, y, 6) > 0.55f) return;
        float gone = Progress(FirstLeft(x, y, 1), Swell * 2);
        float risen = gone == 1 ? 0 : Progress(FirstLeft(x, y, 2), 0.4f);
        if (risen == 0) return;
        float size = risen * (2 - risen) * (1 - gone) * (0.8f + 0.3f * Chance(x, y, 7));
        var bank = CellBox.Around(new(x + 0.06f * MathF.Sin(now * 0.5f + x + y), y), bankHalf * size);
        bank.Draw(pass, layer, BankOrder, Pick(banks, x, y, 3 * Side * pass.PixelsPerUnit), bank);
    }

    static TextureArea Pick(Sprite[] pictures, int x, int y, float pixels)
    {
        var area = pictures[(int)(Chance(x, y, 3) * pictures.Length)].Area(pixels);
        return Chance(x, y, 4) < 0.5f ? area.Part(1, 0, 0, 1) : area;
    }
}
