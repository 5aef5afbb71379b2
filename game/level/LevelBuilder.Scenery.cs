using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// Ground, walls, bushes and the player's tank: all in one frame
public partial class LevelBuilder
{
    readonly List<TileFlyIn> tilesFlyIns = [];
    IntVector2 playerSpawnPt;

    void PlaceScenery()
    {
        phaseOneInitialized = true;
        unknownCharsPresent = !EditorChars.ValidateLevel(currentLevel);
        Gameplay.NoUpgradesMode = currentLevel.Any(row => row.AsSpan().ContainsAny(EditorChars.ItemsDisablingUpgrades));
        if (Gameplay.NoUpgradesMode) // before the tank exists, which takes its strength from its upgrades
        {
            Gameplay.weaponsController.InitWeapons();
            Gameplay.weaponSwitchController.ReinitCovers();
            Gameplay.gameplayUIController.UpdateWeaponSelectButtonFrame(Gameplay.weaponsController.SelectedWeapon);
        }

        List<Vector2> waypoints = [], floor = [], secretCells = [];
        for (int row = 0; row < currentLevel.Count; row++)
            for (int column = 0; column < currentLevel[row].Length; column++)
            {
                var cell = new IntVector2(column, row);
                char item = currentLevel[row][column];
                if (item == VoidChar) continue;
                bool secret = secretRoomCoords?.Contains(cell) == true;
                (secret ? secretCells : waypoints).Add(cell.Position.XY());
                if (item != IndestructableWallChar)
                {
                    SpawnGrassTile(cell.Position, secret);
                    floor.Add(cell.Position.XY());
                }
                Place(item, cell, secret);
            }
        if (Session is { } match) SpawnPlayer(match.InitialSpawnPoint);

        Gameplay.levelStateController.SetWaypoints(waypoints);
        Gameplay.visibilityController!.Initialize(waypoints, secretCells);
        Gameplay.SurvivalModeController = Stage.First<SurvivalModeController>();
        Gameplay.SurvivalModeController?.Initialize(floor);
    }

    void Place(char item, IntVector2 cell, bool secret)
    {
        switch (item)
        {
            case ClearChar:
                if (!secret && bushesSeededRandom.NextDouble() > BushThreshold) SpawnBush(cell);
                break;
            case BushChar: SpawnBush(cell); break;
            case PlayerSpawnChar or MPPlayerSpawn when Session is { } match:
                playerSpawnPt = cell;
                match.AddSpawnPoint(cell.Position);
                break;
            case PlayerSpawnChar:
                playerSpawnPt = cell;
                SpawnPlayer(cell.Position);
                break;
            default:
                if (LevelItems.Of(item) is { AppearsAfterFlash: false } scenery) Place(scenery, cell, secret);
                else if (Session != null) MultiplayerSpecificItemSpawnerController.Spawn(cell.Position, mapChar: item);
                break;
        }
    }

    static void SpawnPlayer(Vector3 position) =>
        Gameplay.playersTankController = Templates.playersTankTemplate.Spawn(position).Need<PlayersTankController>();

    /// <summary>In a match, things that break belong to the room: the master makes them for all players, and the others get null here.</summary>
    static SceneObject? Make(LevelItem item, Vector3 position)
    {
        if (Session is not { } match || item.SharedTemplate is not { } path) return item.Spawn(position);
        return match.RoomBuilder.Make(path, position);
    }

    void Place(LevelItem scenery, IntVector2 cell, bool secret)
    {
        if (Make(scenery, cell.Position) is not { } made) return;
        if (scenery.Kind == LevelItem.Kinds.Steel) PlaceSteel(made, secret);
        if (scenery.Kind != LevelItem.Kinds.Wall) return;
        made.Add(new TileFlyIn { LeaveAfterTilemapCreation = true });
        if (cell == secretRoomEntranceCoords) made.Need<DestructableObstacleController>().SetSecretRoomWall();
    }

    static void FlyInMastersWalls()
    {
        foreach (var wall in Gameplay.enemiesTracker.AllDestObstacles)
            if (wall.IsWallSegment && wall.Get<TileFlyIn>() == null) wall.Owner.Add(new TileFlyIn { LeaveAfterTilemapCreation = true });
    }

    void PlaceSteel(SceneObject wall, bool secret)
    {
        tilesFlyIns.Add(wall.GetBelow<TileFlyIn>()!);
        if (wall.Avatar() is not { } avatar) return;
        if (secret) avatar.HideInSecretRoom();
        else Gameplay.MeshCombiner.AddMeshToCombine(avatar.Renderer);
    }

    /// <summary>A random number above it lets a bush grow: the later the level, the more of them.</summary>
    static double BushThreshold => Mode switch
    {
        GameplayMode.RegularLevel => Math.Max(0.88, 0.95 - 0.07 * App.SelectedLevel / 75),
        GameplayMode.ArenaLevel or GameplayMode.SurvivalLevel or GameplayMode.TutorialLevel => 0.95,
        _ => 1, // whoever made the level has placed the bushes
    };

    void SpawnGrassTile(Vector3 position, bool secret)
    {
        if (secret && TiltedLook) return; // seen at an angle, it would show beside the room's cover
        var tile = Templates.grassTileTemplate.Spawn(position);
        tilesFlyIns.Add(tile.Need<TileFlyIn>());
        var picture = tile.Need<SpriteRenderer>();
        picture.Sprite = TileMap.perspectiveModeSetupInfo?.FloorSprite ?? Sprite.Need(tilesType switch
        {
            TileMap.TilesType.SummerTiles => "Sprites/Gameplay/GrassTile",
            TileMap.TilesType.WinterTiles => "Sprites/Gameplay/SnowTile",
            _ => "Sprites/Gameplay/DesertTile",
        });
        RandomizeSRBrightness(picture, 0.8f);
    }

    void SpawnBush(IntVector2 cell)
    {
        var kind = tilesType;
        if (TiltedLook && kind != TileMap.TilesType.WinterTiles && Mode != GameplayMode.SkirmishLevel) // green and dry ones mix
            kind = Dice.Value > 0.5f ? TileMap.TilesType.DesertTiles : TileMap.TilesType.SummerTiles;
        var bush = (kind switch
        {
            TileMap.TilesType.SummerTiles => Templates.ForLook(Templates.Bush2D, Templates.BushTemplate),
            TileMap.TilesType.WinterTiles => Templates.ForLook(Templates.BushSnow2D, Templates.BushSnowTemplate),
            _ => Templates.ForLook(Templates.BushDesert2D, Templates.BushDesertTemplate),
        }).Spawn(cell.Position);
        RandomizeSRBrightness(bush.GetBelow<SpriteRenderer>()!, 0.9f);
    }

    static void RandomizeSRBrightness(SpriteRenderer picture, float darkest)
    {
        float brightness = Dice.Range(darkest, 1f);
        picture.Tint = new(brightness, brightness, brightness, picture.Alpha);
    }
}
