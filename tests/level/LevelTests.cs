using System.Numerics;
using static Bravura.Game.GlobalCommons;

namespace Bravura.Tests;

public sealed class LevelTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static MeshRenderer Ground => Gameplay.TileMaps[0].Get<MeshRenderer>()!;

    /// <summary>Upper left corners of the tiles that the ground shows, in pixels of the season's sheet, by column and row from the bottom.</summary>
    static Dictionary<(int, int), Vector2> Tiles()
    {
        Gameplay.visibilityController!.RevealAllImmediate(); // only what has been seen is drawn
        var tiles = new Dictionary<(int, int), Vector2>();
        var mesh = Ground.Mesh;
        for (int i = 0; i < mesh.Points.Count; i += 4)
        {
            var cell = (mesh.Points[i].XY() + mesh.Points[i + 2].XY()) / 2 / GRID_SIZE;
            tiles.Add(((int)MathF.Round(cell.X), (int)MathF.Round(cell.Y)), mesh.TexturePoints[i] * 512);
        }
        return tiles;
    }

    void StartForeignLevel(List<string> rows, params EditorItemMetadata[] records)
    {
        (LevelEditorController.LevelToWorkWith, LevelEditorController.EditorItemMetadataItems) = (rows, [.. records]);
        game.StartLevel(mode: GameplayMode.EditorLevel, untilBuilt: false);
    }

    [Fact]
    public void Level_1_flies_in_and_stands_as_written()
    {
        game.StartLevel(untilBuilt: false);
        while (!Ground.Enabled) game.Frames(1);
        Assert.InRange(Gameplay.TimeSinceLevelInitializedLoad, 1.35f, 1.37f);
        game.RunUntil(() => Gameplay.LevelFullyInitialized);

        string[] rows =
        [
            "fffff999999999999", "f9999E0700c1d60D9", "9E000000000e00009", "90040000100e00509",
            "9C000000000e00009", "f9999C0060a1b70B9", "fffff999999999999",
        ];
        Assert.Equal(rows, Gameplay.currentLevel);
        Assert.Equal(new Vector2(3, 3) * GRID_SIZE, Player.Owner.Position2D);
        var tiles = Tiles();
        var walls = new Dictionary<char, Vector2[]>
        {
            ['9'] = [new(2, 338), new(422, 254)], ['1'] = [new(422, 422)], ['e'] = [new(338, 254)],
            ['B'] = [new(86, 422)], ['C'] = [new(170, 422)], ['D'] = [new(254, 422)], ['E'] = [new(338, 422)],
            ['a'] = [new(254, 338)], ['b'] = [new(338, 338)], ['c'] = [new(422, 338)], ['d'] = [new(2, 422)],
        };
        for (int row = 0; row < rows.Length; row++)
            for (int column = 0; column < rows[row].Length; column++)
            {
                char item = rows[row][column];
                Assert.Equal(item != 'f', tiles.TryGetValue((column, row), out var tile));
                if (item != 'f') Assert.Equal(walls.ContainsKey(item), walls.Values.Any(corners => corners.Contains(tile)));
                if (walls.TryGetValue(item, out var own)) Assert.Contains(tile, own);
                bool solid = Physics.OverlapPoint(new Vector2(column, row) * GRID_SIZE, LayerMasks.allObstacleTypesLayerMask) != null;
                Assert.Equal(walls.ContainsKey(item) || item is '6' or '7', solid);
            }
        game.Run(2);
        Assert.Empty(Stage.All<TileFlyIn>());
    }

    [Fact]
    public void Nobody_sees_a_level_before_it_flies_in()
    {
        game.StartLevel();
        int shown = Drawing.Record().Count;
        Stage.Load(Scenes.SCENECODE_GAMEPLAY);
        game.Frames(1);
        Assert.Equal(shown, Drawing.Record().Count); // the last picture stays until the new level has run
        game.Frames(1);
        Assert.NotEmpty(Stage.All<TileFlyIn>());
        Assert.All(Stage.All<TileFlyIn>(), tile => Assert.Equal(0, tile.Owner.GetBelow<SpriteRenderer>()!.Alpha));
    }

    [Theory]
    [InlineData(1, "summer")]
    [InlineData(2, "desert")]
    [InlineData(3, "winter")]
    [InlineData(4, "summer")]
    public void Seasons_follow_each_other(int level, string season)
    {
        game.StartLevel(level, untilBuilt: false);
        Assert.Equal("floor-atlas-" + season, Ground.Sprite!.Name);
    }

    [Fact]
    public void Behind_the_menus_lies_open_ground_around_the_middle()
    {
        var ground = game.Spawn(TileMap.New()).Get<TileMap>()!;
        ground.InitTileMap(TileMap.TilesType.WinterTiles);
        var points = ground.Get<MeshRenderer>()!.Mesh.Points.Select(ground.Owner.ToWorld).ToList();
        Assert.Equal(44 * 32 * 4, points.Count);
        Assert.Equal(22 * GRID_SIZE, points.Max(point => point.X), 0.001f);
        Assert.Equal(-16 * GRID_SIZE, points.Min(point => point.Y), 0.001f);
        Assert.Equal(Color.Parse("#FFFA6052"), Materials.FieldOfViewMaterial.Tint);
    }

    [Fact]
    public void A_broken_wall_shows_ground_there_and_nowhere_else()
    {
        game.StartLevel("999999", "911119", "941119", "999999");
        var before = Tiles();
        Gameplay.ProcessLevelItemChange(3, 1, '0'); // row 1 from the top
        Assert.Equal(["999999", "941119", "911019", "999999"], Gameplay.currentLevel);
        Assert.Equal((3, 2), Tiles().Except(before).Single().Key);
    }

    [Fact]
    public void Things_appear_three_a_frame_and_the_nearest_first()
    {
        game.StartLevel("99999999999", "94000666669", "90000666669", "99999999999");
        game.StartLevel(untilBuilt: false);
        int Barrels() => Stage.All<DestructableObstacleController>().Count;
        game.RunUntil(() => Barrels() > 0);
        Assert.Equal([3, 6, 9, 10], Enumerable.Range(0, 4).Select(_ =>
        {
            int count = Barrels();
            game.Frames(1);
            return count;
        }));
        float[] distances =
        [
            .. Stage.All<DestructableObstacleController>()
                .Select(barrel => Vector2.Distance(barrel.Owner.Position2D, Player.Owner.Position2D)),
        ];
        Assert.Equal(distances.Order(), distances);
    }

    [Fact]
    public void A_foreign_level_that_cannot_be_built_leads_back_to_the_menu()
    {
        string[][] bad =
        [
            ["9999", "949"], ["9999", "9449"], ["9999", "9009"], [.. Enumerable.Repeat("9", 40), "4"], [new string('9', 40) + "4"], // no valid shape or start
            ["9999", "94\u00859"], ["9999", "94\u009E9"], // an unknown character; a gate without its record
        ];
        foreach (var rows in bad)
        {
            MainMenuController.FailedLevelMessagePending = false;
            StartForeignLevel([.. rows]);
            game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_MAINMENU);
            Assert.True(MainMenuController.FailedLevelMessagePending, string.Join(' ', rows));
        }
        MainMenuController.FailedLevelMessagePending = false;
        game.StartLevel("99999", "94\u009E09", "99999"); // a level of the campaign is played without the gate
    }

    [Fact]
    public void Switchable_things_get_their_records()
    {
        var gate = new EditorItemMetadata(7) { coords = new(2, 1), itemChar = '\u009E' };
        StartForeignLevel(["9999", "9009", "94\u009E9", "9999"], new(3) { coords = new(2, 2) }, gate);
        game.RunUntil(() => Gameplay.LevelFullyInitialized);
        Assert.Same(gate, Assert.Single(Gameplay.ComponentWithMetadataItems).metadata);
    }

    [Fact]
    public void A_pause_stands_still_at_once_and_ends_within_a_quarter_of_a_second()
    {
        game.StartLevel("99999", "90409", "99999");
        Gameplay.TogglePause();
        game.Frames(1);
        Assert.Equal(0, Clock.Scale);
        Gameplay.TogglePause();
        game.Frames(14);
        Assert.InRange(Clock.Scale, 0.9f, 0.95f);
        game.Frames(1);
        Assert.Equal(1, Clock.Scale);

        GameLoop.TellFocused(false);
        Assert.True(Gameplay.GamePaused);
    }

    [Fact]
    public void Bullet_time_halves_the_speed_for_a_while_also_after_a_hit_has_stopped_the_time()
    {
        game.StartLevel("99999", "90409", "99999");
        App.RemoteConfigReader.SettingsProfile.effects_hitstop = true;
        Assert.True(Gameplay.ActivateBulletTime());
        Assert.False(Gameplay.ActivateBulletTime());
        game.Frames(1);
        Assert.Equal(0.5f, Clock.Scale);
        Gameplay.ProcessHitStopEffect();
        Assert.Equal(0, Clock.Scale);
        game.Run(0.2f);
        Assert.Equal(0.5f, Clock.Scale);
        game.Run(8);
        Assert.Equal(1, Clock.Scale);
        Assert.InRange(Gameplay.GetBulletTimeReadinessFactor(), 0.05f, 0.1f);
    }

    [Fact]
    public void Every_character_means_one_thing()
    {
        var all = EditorChars.GetAllItemChars();
        Assert.True(all.Count >= 207, "One was lost");
        Assert.True(EditorChars.ValidateItems());
        Assert.Equal("\u0080\u0081\u0082\u0083\u0084\u0099", string.Concat(all.Take(6)));
        Assert.Equal([67, 63, 64], EditorChars.Pages.Select(page => page.Count));
        Assert.False(EditorChars.ValidateLevel(["9\u00FD"]));
    }

    [Fact]
    public void A_secret_room_shifts_the_level_and_all_that_is_known_by_its_cell()
    {
        game.Boot();
        game.UseOnlyLevelFiles(
            ("switches/001.txt", "99999\n900ƞ9\n94009\n99999\n"),
            ("switches/001.json", """{"eimi":[{"id":1,"cds":{"x":3,"y":1},"chr":"\u009E"}]}"""));
        App.levelsContainer.allLevels.allLevels[0] = LevelFiles.Read("switches/001")!;
        (LevelsContainer.useOldLevels, LevelBuilder.SecretRoomChance) = (false, 1);
        var sides = new HashSet<Vector2>();
        for (int i = 0; i < 12; i++)
        {
            game.StartLevel();
            if (Effects.WeatherSystemActive) continue; // then there is none: the storm would give it away
            string cells = string.Concat(Gameplay.currentLevel);
            Assert.Equal(1, cells.Count(EditorCharsHolder.IndestructableWallCrackedChar));
            Assert.InRange(cells.Count(EditorCharsHolder.SpecialPrizeCrateChar), 3, 4);
            int row = Gameplay.currentLevel.FindIndex(cells => cells.Contains(EditorCharsHolder.ControlledGatesChar));
            var gate = new Vector2(Gameplay.currentLevel[row].IndexOf(EditorCharsHolder.ControlledGatesChar), row);
            Assert.Equal(gate * GRID_SIZE, Assert.Single(Gameplay.ComponentWithMetadataItems).Owner.Position2D);
            sides.Add(gate);
        }
        Assert.True(sides.Count >= 3, "The room lies on any side");
    }

    [Fact]
    public void The_loading_cover_drops_away_in_three_steps()
    {
        game.Boot();
        var cover = new SceneObject("PauseItems") { new Rect("all") };
        foreach (var part in (string[])["LoadingImage", "TankmanImage", "TipBubble"]) cover.Add(new SceneObject(part) { new Rect(), new Picture() });
        cover.Add(new SceneObject("TipText") { new Rect(), new Label() });
        App.SetLoadingGO(cover);
        game.StartLevel(untilBuilt: false);
        game.Run(0.3f);
        float Alpha(string part) => Stage.Find(part)!.Need<Widget>().Alpha;
        Assert.True(Alpha("LoadingImage") < Alpha("TankmanImage") && Alpha("TankmanImage") < 1 && (Alpha("TipBubble"), Alpha("TipText")) == (1, 1));
        game.Run(0.7f);
        Assert.Null(Stage.Find("PauseItems"));
    }

    [Fact]
    public void The_same_seed_gives_the_same_game()
    {
        static string Play()
        {
            using var game = new HeadlessGame(seed: 3);
            game.StartLevel(5);
            return $"{new Bot(game, Bot.Skill.Beginner).ClearLevel(atMost: 20)} {Dice.Value}";
        }
        Assert.Equal(Play(), Play());
    }

    [Fact]
    public void The_back_key_pauses_and_goes_on()
    {
        game.StartLevel();
        game.Run(1);
        game.Press(Key.Escape);
        Assert.True(Gameplay.GamePaused);
        game.Run(0.5f);
        game.Press(Key.Escape);
        Assert.False(Gameplay.GamePaused);
    }

    [Theory]
    [InlineData(TileMap.TilesType.SummerTiles, 0.39f, true, EffectsSpawner.EffectsSpawnerPreset.GameplayWithStormyWindNoLeaves)]
    [InlineData(TileMap.TilesType.SummerTiles, 0.7f, true, EffectsSpawner.EffectsSpawnerPreset.GameplayWithRain)]
    [InlineData(TileMap.TilesType.WinterTiles, 0.7f, true, EffectsSpawner.EffectsSpawnerPreset.GameplayWithSnow)]
    [InlineData(TileMap.TilesType.DesertTiles, 0.75f, true, EffectsSpawner.EffectsSpawnerPreset.GameplayNoWeather)]
    [InlineData(TileMap.TilesType.SummerTiles, 0.19f, false, EffectsSpawner.EffectsSpawnerPreset.GameplayWithRain)]
    [InlineData(TileMap.TilesType.WinterTiles, 0.2f, false, EffectsSpawner.EffectsSpawnerPreset.GameplayNoWeather)]
    [InlineData(TileMap.TilesType.DesertTiles, 0, false, EffectsSpawner.EffectsSpawnerPreset.GameplayNoWeather)]
    public void The_weather_suits_the_season(TileMap.TilesType season, float chance, bool newEffects, EffectsSpawner.EffectsSpawnerPreset weather) =>
        Assert.Equal(weather, GameplayCommons.ChooseWeather(season, chance, newEffects, tutorial: false));
}
