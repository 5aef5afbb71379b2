using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

/// <summary>
/// The ground of a level and the walls on it as one mesh: a square for each cell, with a tile of the season's sheet.
/// Cells are counted from the top row here.
/// </summary>
public class TileMap : Component
{
    public enum TilesType { SummerTiles, WinterTiles, DesertTiles }

    public enum TileType
    {
        clear, grass, fullBlock, upperRightBlock, bottomRightBlock, upperLeftBlock, bottomLeftBlock, destructibleUpperRightBlock, destructibleBottomRightBlock,
        destructibleUpperLeftBlock, destructibleBottomLeftBlock, specialWallBlock, harderWallBlock, simpleWallBlock, crackedBlock, woodenBlock,
    }

    // Tints of what enemies see; the remote settings overwrite them
    public static string FieldOfViewColorSummer = "#FFF62328", FieldOfViewColorWinter = "#FFFA6052", FieldOfViewColorDesert = "#E3FF8B55";

    // The light of the tilted look; the remote settings overwrite these too
    public static bool worldspaceTextureBackgroundsEnabled = true;
    public static float WorldspaceTextureLightIntensity = UsualLightIntensity;
    /// <summary>Not in a level with pits: plain ground lies around those.</summary>
    public static bool WorldspaceTextureBackgroundsEnabled => worldspaceTextureBackgroundsEnabled && !pitfallsPresent;
    static bool pitfallsPresent; // in the level whose ground was laid last
    /// <summary>Ground and light of the level that was set up last; none in the flat look and on plain ground.</summary>
    public static PerspectiveModeSetupInfo? perspectiveModeSetupInfo;

    const float UsualLightIntensity = 0.75f;
    const float SheetSize = 512, TileSize = 80; // pixels

    // Upper left corners of the tiles on the sheet
    static readonly Vector2[] fullBlocks = [new(2, 338), new(422, 254)];
    static readonly Vector2[] clearGrassBlocks = [new(254, 86), new(170, 86), new(86, 86)];
    static readonly Vector2[] grassBlocks =
    [
        new(170, 254), new(86, 254), new(2, 254), new(422, 170), new(338, 170), new(254, 170), new(170, 170), new(86, 170), new(2, 170),
        new(422, 86), new(338, 86), new(2, 86), new(422, 2), new(338, 2), new(254, 2), new(170, 2), new(86, 2), new(2, 2),
    ];

    /// <summary>The battlefield behind the menus is nothing but ground.</summary>
    static readonly List<string> menusLevel = [.. Enumerable.Repeat(new string(ClearChar, 44), 32)];

    static readonly Vector2[] wholePicture = [Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY];

    readonly Dictionary<IntVector2, int> firstPoints = []; // index of the first corner of each drawn cell
    readonly List<Collider> found = [];
    MeshRenderer meshRenderer = null!, shadows = null!;
    bool shadowsChanged;
    int addedColumns; // on each side of the menus' level

    List<string> Level => GameplayCommons.instance?.currentLevel ?? menusLevel;

    /// <summary>A complete ground, to be put among the objects of a scene.</summary>
    public static SceneObject New() => new("TileMap")
    {
        new MeshRenderer { Layer = SortingLayers.Floor },
        new TileMap(),
        new SceneObject("Shadows") { new MeshRenderer { Layer = SortingLayers.Floor, Order = 1, Sprite = Sprite.Need("wall-shadow") } },
    };

    /// <summary>
    /// Chooses the season. A level's cells are drawn one by one as they come into sight, those behind the menus at once, around the middle
    /// of the scene.
    /// </summary>
    public void InitTileMap(TilesType tilesType)
    {
        meshRenderer = Owner.Need<MeshRenderer>();
        shadows = Owner.Need<MeshRenderer>("Shadows");
        meshRenderer.Sprite = TilesSheet(tilesType);
        SetupMaterialAndColors(tilesType);
        if (GameplayCommons.instance != null)
        {
            // Makes the picture of all tiles now, so that the frame of the flash need not.
            _ = meshRenderer.Sprite.Area(SheetSize / TileSize * GlobalCommons.GRID_SIZE * Screen.Height / 10);
            return;
        }

        int width = menusLevel[0].Length, height = menusLevel.Count;
        Owner.Position2D = new Vector2(1 - width, 1 - height) / 2 * GlobalCommons.GRID_SIZE;
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++) AddMeshFragment(x, y);
    }

    void SetupMaterialAndColors(TilesType tilesType)
    {
        pitfallsPresent = GameplayCommons.instance?.currentLevel.Exists(row => row.Contains(PitfallChar)) == true;
        perspectiveModeSetupInfo = TiltedLook && WorldspaceTextureBackgroundsEnabled ? PerspectiveModeSetupInfo.GetSetupInfo(tilesType) : null;
        Materials.FieldOfViewMaterial.Tint = perspectiveModeSetupInfo?.FieldOfViewColor ?? GetFieldOfViewColor(tilesType);
        var ground = meshRenderer.Material = perspectiveModeSetupInfo?.Material ?? Materials.GetGroundMaterial(tilesType);
        if (TiltedLook) ground.Tint = perspectiveModeSetupInfo?.GroundTint ?? PerspectiveModeSetupInfo.PlainGroundTint(tilesType);

        var shadow = PerspectiveModeSetupInfo.ShadowColor(tilesType); // a stronger light casts deeper ones
        Camera.Main?.Tilt?.ShadowColor = shadow.WithAlpha(Profile.EnableShadows ? shadow.A * WorldspaceTextureLightIntensity / UsualLightIntensity : 0);
    }

    static Sprite TilesSheet(TilesType tilesType) => Sprite.Need(tilesType switch
    {
        TilesType.SummerTiles => "floor-atlas-summer",
        TilesType.WinterTiles => "floor-atlas-winter",
        _ => "floor-atlas-desert",
    });

    /// <summary>Plain ground for other screens: so many cells to the right of the object and down from it.</summary>
    public static MeshRenderer NewGround(TilesType tilesType, int columns, int rows)
    {
        var ground = new MeshRenderer { Layer = SortingLayers.Floor, Sprite = TilesSheet(tilesType) };
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++) AddGrass(ground.Mesh, column, -row);
        return ground;
    }

    static void AddGrass(Mesh mesh, int column, int row)
    {
        AddSquare(mesh, column, row);
        ShowTile(mesh, mesh.Points.Count - 4, TileType.grass);
    }

    /// <summary>A very wide window would show where the ground behind the menus ends.</summary>
    void WidenMenusGround(Camera camera)
    {
        int width = menusLevel[0].Length;
        var (from, to) = camera.Reach;
        for (; addedColumns + width / 2 < Math.Max(-from.X, to.X) / GlobalCommons.GRID_SIZE + 1; addedColumns++)
            for (int row = 0; row < menusLevel.Count; row++)
            {
                AddGrass(meshRenderer.Mesh, -1 - addedColumns, row);
                AddGrass(meshRenderer.Mesh, width + addedColumns, row);
            }
    }

    public void SetVisible(bool on) => meshRenderer.Enabled = shadows.Enabled = on;

    public static Color GetFieldOfViewColor(TilesType tilesType)
    {
        _ = Color.TryParse(tilesType switch
        {
            TilesType.SummerTiles => FieldOfViewColorSummer,
            TilesType.WinterTiles => FieldOfViewColorWinter,
            TilesType.DesertTiles => FieldOfViewColorDesert,
            _ => "",
        }, out var color);
        return color; // white if the text is no colour
    }

    public bool CoordsPresentInThisTilemap(int x, int y) => y >= 0 && y < Level.Count && x >= 0 && x < Level[Level.Count - 1 - y].Length;

    /// <summary>Draws a cell that came into sight.</summary>
    public void AddMeshFragment(int x, int y)
    {
        if (!CoordsPresentInThisTilemap(x, y) || firstPoints.ContainsKey(new(x, y))) return;
        int row = Level.Count - 1 - y;
        char item = Level[row][x];
        if (item == VoidChar || TiltedLook && item == IndestructableWallChar) return;

        firstPoints[new(x, y)] = meshRenderer.Mesh.Points.Count;
        AddSquare(meshRenderer.Mesh, x, row);
        SetTile(new(x, y), GetTileTypeFromItemChar(item));
    }

    /// <summary>A square for one cell. It shows the whole picture until <see cref="ShowTile"/> picks a tile of it.</summary>
    static void AddSquare(Mesh mesh, int column, int row)
    {
        const float side = GlobalCommons.GRID_SIZE;
        mesh.AddRectangle((column - 0.5f) * side, (row - 0.5f) * side, (column + 0.5f) * side, (row + 0.5f) * side);
        mesh.TexturePoints.AddRange(wholePicture);
    }

    void SetTile(IntVector2 cell, TileType type)
    {
        var shared = Session is { } match ? new Random(match.LevelSeed - cell.x * cell.x - 6 * cell.y) : null; // all players see the same ground
        ShowTile(meshRenderer.Mesh, firstPoints[cell], type, shared);
        shadowsChanged = true;
    }

    static void ShowTile(Mesh mesh, int first, TileType type, Random? shared = null)
    {
        var (corner, size) = GetUVForTileType(type, shared);
        Vector2 from = corner / SheetSize, to = (corner + new Vector2(size)) / SheetSize;
        var points = mesh.TexturePoints;
        points[first] = from;
        points[first + 1] = new(to.X, from.Y);
        points[first + 2] = to;
        points[first + 3] = new(from.X, to.Y);
    }

    protected override void LateUpdate()
    {
        if (Level == menusLevel && firstPoints.Count > 0 && Camera.Main is { } camera) WidenMenusGround(camera);
        if (shadowsChanged) DrawShadows();
    }

    /// <summary>Walls throw a shadow on the ground below them.</summary>
    void DrawShadows()
    {
        shadowsChanged = false;
        shadows.Mesh.Clear();
        foreach (var (cell, _) in firstPoints)
        {
            int row = Level.Count - 1 - cell.y;
            if (row + 1 < Level.Count && GetTileTypeFromItemChar(Level[row][cell.x]) == TileType.grass
                && HasFront(GetTileTypeFromItemChar(Level[row + 1][cell.x])))
                AddSquare(shadows.Mesh, cell.x, row);
        }
    }

    /// <summary>Does a wall reach down to the lower edge of its cell, from side to side?</summary>
    static bool HasFront(TileType type) => type is not (TileType.clear or TileType.grass
        or TileType.upperLeftBlock or TileType.upperRightBlock or TileType.destructibleUpperLeftBlock or TileType.destructibleUpperRightBlock);

    /// <summary>Writes the level's row anew, and shows it if the cell has come into sight.</summary>
    public void ChangeLevelItemAndUV(IntVector2 cell, char itemChar)
    {
        if (!CoordsPresentInThisTilemap(cell.x, cell.y)) return;
        int row = Level.Count - 1 - cell.y;
        Level[row] = $"{Level[row][..cell.x]}{itemChar}{Level[row][(cell.x + 1)..]}";
        if (firstPoints.ContainsKey(cell)) SetTile(cell, GetTileTypeFromItemChar(itemChar));
    }

    /// <summary>Corrects a cell, counted from the bottom, that shows something else than the obstacle which stands there.</summary>
    public void CheckDestobstItem(DestructableObstacleController obstacle, IntVector2 cell)
    {
        if (CoordsPresentInThisTilemap(cell.x, Level.Count - 1 - cell.y) && Level[cell.y][cell.x] != obstacle.LevelMapChar)
            ChangeLevelItemAndUV(cell with { y = Level.Count - 1 - cell.y }, obstacle.LevelMapChar);
    }

    /// <summary>Clears a cell, counted from the bottom, that shows a wall which is gone. False if it showed no wall that can break.</summary>
    public bool CheckItemDestroyed(int x, int row)
    {
        int y = Level.Count - 1 - row;
        if (!CoordsPresentInThisTilemap(x, y) || !IsDestructableTileType(GetTileTypeFromItemChar(Level[row][x]))) return false;
        found.Clear();
        Physics.OverlapCircle(new IntVector2(x, row).Position.XY(), GlobalCommons.GRID_SIZE / 8, LayerMasks.onlyDestructableObstaclesLayerMask, found);
        if (!found.Exists(static it => it.Get<DestructableObstacleController>() is { IsStatic: true })) ChangeLevelItemAndUV(new(x, y), ClearChar);
        return true;
    }

    public void CheckDestroyedTiles()
    {
        if (!NetplayMultiplayerController.MULTIPLAYER_TRAVERSE_TILEMAP) return;
        for (int row = 0; row < Level.Count; row++)
            for (int column = 0; column < Level[row].Length; column++) CheckItemDestroyed(column, row);
    }

    public static bool IsDestructableTileType(TileType type) => type >= TileType.destructibleUpperRightBlock;

    public static TileType GetTileTypeFromItemChar(char itemChar) => itemChar switch
    {
        VoidChar => TileType.clear,
        _ when TiltedLook => TileType.grass, // walls are models there
        IndestructableWallChar => TileType.fullBlock,
        IndestructibleCornerTopRightChar => TileType.upperRightBlock,
        IndestructibleCornerBottomRightChar => TileType.bottomRightBlock,
        IndestructibleCornerTopLeftChar => TileType.upperLeftBlock,
        IndestructibleCornerBottomLeftChar => TileType.bottomLeftBlock,
        CornerTopRightChar => TileType.destructibleUpperRightBlock,
        CornerBottomRightChar => TileType.destructibleBottomRightBlock,
        CornerTopLeftChar => TileType.destructibleUpperLeftBlock,
        CornerBottomLeftChar => TileType.destructibleBottomLeftBlock,
        SpecWallChar => TileType.specialWallBlock,
        WallHarderChar => TileType.harderWallBlock,
        WallChar => TileType.simpleWallBlock,
        IndestructableWallCrackedChar => TileType.crackedBlock,
        WoodenBlockChar => TileType.woodenBlock,
        _ => TileType.grass,
    };

    /// <summary>Upper left corner and side of the tile on the sheet; ground and steel vary by chance.</summary>
    static (Vector2 Corner, float Size) GetUVForTileType(TileType type, Random? shared) => type switch
    {
        TileType.clear => (new(0, 510), 2),
        TileType.grass when shared?.Next(0, 2) is { } kind && (kind == 1 ? grassBlocks : clearGrassBlocks) is var tiles =>
            (tiles[shared.Next(0, tiles.Length)], TileSize),
        TileType.grass => (Dice.Pick(Dice.Range(0, 2) == 0 ? grassBlocks : clearGrassBlocks), TileSize),
        TileType.fullBlock => (Dice.Pick(fullBlocks), TileSize),
        TileType.upperRightBlock => (new(86, 422), TileSize),
        TileType.bottomRightBlock => (new(254, 422), TileSize),
        TileType.upperLeftBlock => (new(170, 422), TileSize),
        TileType.bottomLeftBlock => (new(338, 422), TileSize),
        TileType.destructibleUpperRightBlock => (new(254, 338), TileSize),
        TileType.destructibleBottomRightBlock => (new(422, 338), TileSize),
        TileType.destructibleUpperLeftBlock => (new(338, 338), TileSize),
        TileType.destructibleBottomLeftBlock => (new(2, 422), TileSize),
        TileType.specialWallBlock => (new(338, 254), TileSize),
        TileType.harderWallBlock => (new(170, 338), TileSize),
        TileType.simpleWallBlock => (new(422, 422), TileSize),
        TileType.crackedBlock => (new(86, 338), TileSize),
        TileType.woodenBlock => (new(254, 254), TileSize),
        _ => throw new ArgumentException("could not get uvs for tile"),
    };
}
