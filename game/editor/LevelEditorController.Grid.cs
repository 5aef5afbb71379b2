using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// The cells. In the grid and in the records y counts from the top; rows of text count from the bottom.
public partial class LevelEditorController
{
    public enum LevelResizeDirection { Left, Right, Up, Down }

    const int OFF_SCREEN_CHECK_TICKER_MAX = 3; // frames in which each cell is checked once
    const float SeenBeyondView = 60; // canvas units; a cell this far outside the view still counts as seen
    const char Wall = IndestructableWallChar;

    readonly List<EditorItem> LevelItemsPool = [], ActiveLevelItems = [];
    EditorItem[,] level = new EditorItem[0, 0];
    int columns, rows;
    Point2 minimunLevelDimensions; // in cells; just enough to fill the window
    int ItemsOffScreenCheckTicker;
    Vector2 fittedWindow, culledAt;

    Rect Content => ScrollView.Content;

    public Point2 GetLevelDimensions() => new(columns, rows);

    public EditorItem ItemAt(Point2 coords) => level[coords.x, coords.y];

    bool IsInGrid(Point2 at) => at.x >= 0 && at.y >= 0 && at.x < columns && at.y < rows;

    /// <summary>False for the outermost ring of cells, and outside the grid.</summary>
    bool IsEditable(Point2 at) => at.x > 0 && at.y > 0 && at.x < columns - 1 && at.y < rows - 1;

    /// <summary>Row by row from the bottom.</summary>
    IEnumerable<EditorItem> AllItems()
    {
        for (int y = rows - 1; y >= 0; y--)
            for (int x = 0; x < columns; x++) yield return level[x, y];
    }

    public List<EditorItem> FindLevelImtesWithChar(char itemChar) => [.. AllItems().Where(item => item.ItemChar == itemChar)];

    void MakeCells()
    {
        for (int i = 0; i < MAX_LEVEL_WIDTH * MAX_LEVEL_HEIGHT; i++)
        {
            var item = Templates.levelEditorItemTemplate.Spawn(Content.Owner).Need<EditorItem>();
            item.InitializeItem(this);
            item.Owner.Scale = GridCell / EditorItem.Side;
            LevelItemsPool.Add(item);
        }
    }

    /// <summary>Lays out the cells of the level being made. Its records are not shown yet.</summary>
    void ResetLevelItems()
    {
        var filling = Vector2.Min(Canvas.Size / GridCell, new(MAX_LEVEL_WIDTH, MAX_LEVEL_HEIGHT));
        minimunLevelDimensions = new((int)MathF.Ceiling(filling.X), (int)MathF.Ceiling(filling.Y));
        var text = LevelToWorkWith is [{ Length: > 0 }, ..] ? LevelToWorkWith : BlankLevel(minimunLevelDimensions);
        (columns, rows) = (Math.Min(text[0].Length, MAX_LEVEL_WIDTH), Math.Min(text.Count, MAX_LEVEL_HEIGHT));
        FitContent();

        level = new EditorItem[columns, rows];
        ActiveLevelItems.Clear();
        for (int x = 0; x < columns; x++)
            for (int y = rows - 1; y >= 0; y--)
            {
                var item = level[x, y] = LevelItemsPool[ActiveLevelItems.Count];
                ActiveLevelItems.Add(item);
                item.Place(new(x, y), new(GridMargin + GridCell * (x + 0.5f), -GridMargin - GridCell * (y + 0.5f)));
                string? row = text[rows - 1 - y];
                item.UpdateItem(x < row?.Length ? row[x] : Wall, ignorePortalSiblingCheck: true);
                item.Visible = true;
            }
        foreach (var parked in LevelItemsPool.Skip(ActiveLevelItems.Count)) parked.Visible = false;
    }

    static List<string> BlankLevel(Point2 size) => [new(Wall, size.x), .. Enumerable.Repeat(OpenRow(size.x), size.y - 2), new(Wall, size.x)];

    static string OpenRow(int length) => length < 2 ? new(Wall, length) : Wall + new string(ClearChar, length - 2) + Wall;

    void FitContent()
    {
        fittedWindow = Canvas.Size;
        var cells = new Vector2(columns, rows) * GridCell;
        Content.SizeDelta = Vector2.Max(Canvas.Size, cells + new Vector2(3 * EditorItem.Side));
        Content.Owner.Need<Rect>("Mat").SizeDelta = cells;
    }

    /// <summary>Switches off the cells that are out of sight: a share of them each frame, but all while the grid moves fast.</summary>
    protected override void LateUpdate()
    {
        if (fittedWindow != Canvas.Size) FitContent();
        var shift = Content.Position;
        bool fast = Vector2.Distance(shift, culledAt) * OFF_SCREEN_CHECK_TICKER_MAX > SeenBeyondView - GridCell / 2;
        culledAt = shift;
        ItemsOffScreenCheckTicker = (ItemsOffScreenCheckTicker + 1) % OFF_SCREEN_CHECK_TICKER_MAX;

        var (first, step) = fast ? (0, 1) : (ItemsOffScreenCheckTicker, OFF_SCREEN_CHECK_TICKER_MAX);
        var far = ScrollView.Rect.Size + new Vector2(SeenBeyondView);
        for (int i = first; i < ActiveLevelItems.Count; i += step)
        {
            var at = shift + ActiveLevelItems[i].AnchoredPosition;
            ActiveLevelItems[i].Visible = at.X >= -SeenBeyondView && at.X <= far.X && -at.Y >= -SeenBeyondView && -at.Y <= far.Y;
        }
    }

    /// <summary>The grid as rows of text. Before that, portals without a partner are removed; the scroll position is remembered.</summary>
    public List<string> GetLevelList()
    {
        ValidateAndFixAllPortals();
        return ReadGrid();
    }

    /// <summary>The same for a save while the player is building: a first portal that waits for its partner stays in the grid, and is saved as floor.</summary>
    List<string> ReadGrid()
    {
        LevelToWorkWithPan = Vector2.Clamp(ScrollView.NormalizedPosition, Vector2.Zero, Vector2.One);
        var chars = AllItems().Select(item => item.ItemChar == EditorCharsHolder.SPECCHAR_TELEPORT ? EditorCharsHolder.ClearChar : item.ItemChar);
        return [.. chars.Chunk(columns).Select(row => new string(row))];
    }

    // --- size ---

    static bool IsSideways(LevelResizeDirection direction) => direction is LevelResizeDirection.Left or LevelResizeDirection.Right;

    /// <summary>The wall on that side opens into floor, and a new one stands beyond it. False if the level is as large as can be.</summary>
    public bool ExpandLevel(LevelResizeDirection direction)
    {
        var text = LevelToWorkWith = GetLevelList();
        if (IsSideways(direction) ? columns >= MAX_LEVEL_WIDTH : rows >= MAX_LEVEL_HEIGHT) return false;
        char Opened(int row) => row == 0 || row == rows - 1 ? Wall : ClearChar;
        Resize(direction, 1, direction switch
        {
            LevelResizeDirection.Left => [.. text.Select((row, i) => $"{Wall}{Opened(i)}{row[1..]}")],
            LevelResizeDirection.Right => [.. text.Select((row, i) => $"{row[..^1]}{Opened(i)}{Wall}")],
            LevelResizeDirection.Up => [.. text[..^1], OpenRow(columns), new(Wall, columns)],
            _ => [new(Wall, columns), OpenRow(columns), .. text[1..]],
        });
        return true;
    }

    /// <summary>The line inside the wall on that side becomes the wall. False if the level would no longer fill the window.</summary>
    public bool ShrinkLevel(LevelResizeDirection direction)
    {
        var text = LevelToWorkWith = GetLevelList();
        if (IsSideways(direction) ? columns <= minimunLevelDimensions.x : rows <= minimunLevelDimensions.y) return false;
        Resize(direction, -1, direction switch
        {
            LevelResizeDirection.Left => [.. text.Select(row => Wall + row[2..])],
            LevelResizeDirection.Right => [.. text.Select(row => row[..^2] + Wall)],
            LevelResizeDirection.Up => [.. text[..^2], new(Wall, columns)],
            _ => [new(Wall, columns), .. text[2..]],
        });
        ScrollView.NormalizedPosition = Vector2.Clamp(ScrollView.NormalizedPosition, Vector2.Zero, Vector2.One);
        return true;
    }

    void Resize(LevelResizeDirection direction, int growth, List<string> resized)
    {
        LevelToWorkWith = resized;
        ResetLevelItems();
        int right = direction == LevelResizeDirection.Left ? growth : 0, down = direction == LevelResizeDirection.Up ? growth : 0;
        foreach (var record in Records) record.coords = new(record.coords.x + right, record.coords.y + down);
        int removed = DropStrayRecords();
        if (growth < 0) DebugHelper.Log($"Removed metadata items count: {removed}");
        UpdateMetadataLevelItems();
        ValidateAndFixAllPortals();
        ResetCanShareLevel();
    }
}
