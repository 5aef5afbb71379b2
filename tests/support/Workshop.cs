using System.Numerics;
using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Tests;

/// <summary>An empty hall with steel around it, furnished by a test and played as a level from the editor. Rows count from the bottom.</summary>
public sealed class Workshop(HeadlessGame game, int columns = 16, int rows = 10)
{
    readonly Dictionary<(int Column, int Row), char> cells = [];
    readonly List<EditorItemMetadata> records = [];

    public static Vector2 Cell(float column, float row) => new Vector2(column, row) * GlobalCommons.GRID_SIZE;

    /// <summary>What was built for a record.</summary>
    public static T Built<T>(EditorItemMetadata record) where T : ComponentWithMetadata =>
        (T)Gameplay.ComponentWithMetadataItems.Single(it => it.metadata == record);

    /// <summary>Returns its record, which has no settings yet.</summary>
    public EditorItemMetadata Put(char item, int column, int row, EditorItemMetadata.EditorItemDirection facing = default,
        params EditorItemMetadata[] linkedTo)
    {
        cells[(column, row)] = item;
        records.Add(new(records.Count + 1)
        {
            itemChar = item,
            coords = new(column, rows - 1 - row),
            editorItemDirection = facing,
            targetIds = [.. linkedTo.Select(it => it.id)],
        });
        return records[^1];
    }

    public void Start(int playersColumn = 1, int playersRow = 1)
    {
        cells[(playersColumn, playersRow)] = PlayerSpawnChar;
        game.Boot();
        LevelEditorController.LevelToWorkWith =
            [.. Enumerable.Range(0, rows).Select(row => string.Concat(Enumerable.Range(0, columns).Select(column => At(column, row))))];
        LevelEditorController.EditorItemMetadataItems = records;
        game.StartLevel(mode: GameplayMode.EditorLevel);
        Gameplay.levelGoalTransform ??= new("Goal", x: -1000);
    }

    char At(int column, int row) => cells.GetValueOrDefault((column, row),
        column == 0 || row == 0 || column == columns - 1 || row == rows - 1 ? IndestructableWallChar : ClearChar);

    /// <summary>For <see cref="HeadlessGame.AfterFrame"/>: the player's turret stands on its hull, wherever that has been put.</summary>
    public static void CheckTurret() => Assert.Equal(0, Vector2.Distance(Player.TankTurret.Position2D, Player.TankBase.Position2D), 0.1f);

    public static DestructableObstacleController Obstacle(char item, float column, float row) =>
        LevelItems.Of(item)!.Spawn(Cell(column, row).AtZ(0)).Need<DestructableObstacleController>();

    /// <summary>A tank that stands still.</summary>
    public EnemyTankController Enemy(float column, float row, char item = EnemySimpleTank1Char)
    {
        var enemy = LevelItems.Of(item)!.Spawn(Cell(column, row).AtZ(0)).Need<EnemyTankController>();
        game.Frames(2);
        enemy.Enabled = false;
        enemy.TankBase.Active = enemy.TankTurret.Active = true;
        enemy.TankBase.Rotation = 0;
        return enemy;
    }
}
