namespace Bravura.Game;

/// <summary>
/// Draws the fog as one mesh: whole rows of equal cells as one piece, and a soft edge that reaches into the cells beside them.
/// Only a frame in which something changed builds it anew.
/// </summary>
public class FogRenderer(int width, int height) : Component
{
    const float Side = GlobalCommons.GRID_SIZE;
    const float EdgeWidth = 0.65f; // cells; below 1, so that only direct neighbours matter
    const float RollIn = 0.35f;   // seconds; nothing stands below it yet
    const int Pieces = 4;         // of an edge cell, across and down
    const int Corners = Pieces + 1;

    static readonly Color thick = Color.Parse("#3e3775");

    static readonly (int X, int Y)[] neighbors = [(-1, -1), (0, -1), (1, -1), (-1, 0), (1, 0), (-1, 1), (0, 1), (1, 1)];
    /// <summary>How much of each neighbour's fog reaches each corner of the pieces.</summary>
    static readonly float[][] reach = [.. neighbors.Select(ReachOf)];

    /// <summary>Corners of the two triangles of each piece.</summary>
    static readonly int[] pieces = [.. Enumerable.Range(0, Pieces * Pieces).Select(i => i / Pieces * Corners + i % Pieces)
        .SelectMany(i => new[] { i, i + 1, i + 1 + Corners, i, i + 1 + Corners, i + Corners })];

    readonly VisibilityCover?[,] covers = new VisibilityCover?[width, height];
    readonly List<VisibilityCover> fading = [];
    readonly MeshRenderer soft = new() { Layer = SortingLayers.Fog, Order = 1 };
    readonly MeshRenderer secret = new() { Layer = SortingLayers.Fog, Sprite = Sprite.Need("floor-void") };
    bool changed = true, secretRoomShown;

    public SceneObject Build() => new("Fog") { this, soft, new SceneObject("Secret") { secret } };

    protected override void Started()
    {
        soft.Alpha = 0;
        soft.FadeTo(1, RollIn);
    }

    static float[] ReachOf((int X, int Y) neighbor)
    {
        var reach = new float[Corners * Corners];
        for (int i = 0; i < reach.Length; i++)
        {
            var at = new Vector2(i % Corners, i / Corners) / Pieces - new Vector2(0.5f); // from the middle of the cell
            var middle = new Vector2(neighbor.X, neighbor.Y);
            float away = Vector2.Distance(at, Vector2.Clamp(at, middle - new Vector2(0.5f), middle + new Vector2(0.5f))) / EdgeWidth;
            reach[i] = away >= 1 ? 0 : 1 - away * away * (3 - 2 * away);
        }
        return reach;
    }

    public VisibilityCover? CoverAt(IntVector2 cell) => cell.x >= 0 && cell.y >= 0 && cell.x < width && cell.y < height ? covers[cell.x, cell.y] : null;

    public void Add(VisibilityCover cover) => covers[cover.Cell.x, cover.Cell.y] = cover;

    public void FadeOut(VisibilityCover cover)
    {
        cover.proceedWithDisappear = true;
        LetThrough(cover);
    }

    /// <summary>The eye sees its cell from now on. For the game it stays hidden.</summary>
    public void LetThrough(VisibilityCover cover)
    {
        if (!fading.Contains(cover)) fading.Add(cover);
    }

    public void Remove(VisibilityCover cover)
    {
        covers[cover.Cell.x, cover.Cell.y] = null;
        changed = true;
        cover.Owner.Destroy();
    }

    public void ShowSecretRoom() => secretRoomShown = changed = true;

    protected override void LateUpdate()
    {
        for (int i = fading.Count - 1; i >= 0; i--)
        {
            fading[i].Fade();
            changed = true;
            if (fading[i].alpha > 0) continue;
            if (fading[i].proceedWithDisappear) covers[fading[i].Cell.x, fading[i].Cell.y] = null;
            fading.RemoveAt(i);
        }
        if (!changed) return;
        changed = false;
        Rebuild();
    }

    /// <summary>0 to 1. A secret room has none: it looks like the void around it.</summary>
    float ThicknessAt(int x, int y) =>
        x >= 0 && y >= 0 && x < width && y < height && covers[x, y] is { } cover && (!cover.isSpecialCover || secretRoomShown) ? cover.alpha : 0;

    void Rebuild()
    {
        soft.Mesh.Clear();
        secret.Mesh.Clear();
        for (int y = -1; y <= height; y++)
            for (int x = -1; x <= width;)
            {
                int first = x;
                float thickness = ThicknessAt(x, y);
                while (IsEven(x, y, thickness)) x++;
                if (x > first) AddRow(first, x, y, thickness);
                else AddEdge(x++, y);
            }
        if (secretRoomShown) return;
        foreach (var cover in covers)
            if (cover is { isSpecialCover: true }) AddVoid(cover.Cell);
    }

    /// <summary>Has the whole cell that much fog? Then none of its neighbours has more that could reach into it.</summary>
    bool IsEven(int x, int y, float thickness)
    {
        if (thickness == 0 || ThicknessAt(x, y) != thickness) return false;
        if (thickness == 1) return true;
        foreach (var (right, up) in neighbors)
            if (ThicknessAt(x + right, y + up) > thickness) return false;
        return true;
    }

    void AddRow(int from, int to, int y, float thickness)
    {
        soft.Mesh.AddRectangle((from - 0.5f) * Side, (y - 0.5f) * Side, (to - 0.5f) * Side, (y + 0.5f) * Side);
        for (int i = 0; i < 4; i++) soft.Mesh.Colors.Add(thick.WithAlpha(thickness));
    }

    /// <summary>A cell that has only some fog: what is left of its own, and what reaches over from its neighbours.</summary>
    void AddEdge(int x, int y)
    {
        Span<float> clear = stackalloc float[Corners * Corners], veil = stackalloc float[Corners * Corners];
        float own = ThicknessAt(x, y);
        clear.Fill(1);
        veil.Fill(own);
        bool any = own > 0;
        for (int n = 0; n < neighbors.Length; n++)
        {
            float thickness = ThicknessAt(x + neighbors[n].X, y + neighbors[n].Y);
            if (thickness == 0) continue;
            any = true;
            for (int i = 0; i < clear.Length; i++)
                if (thickness == 1) clear[i] *= 1 - reach[n][i]; // rounds the corners between two of them
                else veil[i] = MathF.Max(veil[i], thickness * reach[n][i]); // those that fade do so as one, without a grid
        }
        if (!any) return;

        var mesh = soft.Mesh;
        int first = mesh.Points.Count;
        for (int i = 0; i < clear.Length; i++)
        {
            mesh.Points.Add(new((x - 0.5f + (float)(i % Corners) / Pieces) * Side, (y - 0.5f + (float)(i / Corners) / Pieces) * Side, 0));
            mesh.Colors.Add(thick.WithAlpha(MathF.Max(1 - clear[i], veil[i])));
        }
        foreach (int corner in pieces) mesh.Triangles.Add(first + corner);
    }

    /// <summary>The picture of the void lies half a cell beside the cells.</summary>
    void AddVoid(IntVector2 cell)
    {
        var mesh = secret.Mesh;
        for (int right = 0; right < 2; right++)
            for (int up = 0; up < 2; up++)
            {
                float left = cell.x + (right - 1) / 2f, bottom = cell.y + (up - 1) / 2f;
                mesh.AddRectangle(left * Side, bottom * Side, (left + 0.5f) * Side, (bottom + 0.5f) * Side);
                foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 0), new(0.5f, 0), new(0.5f, 0.5f), new(0, 0.5f)])
                    mesh.TexturePoints.Add(corner + new Vector2(1 - right, up) / 2);
            }
    }
}
