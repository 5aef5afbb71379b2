using System.Numerics;
using static Bravura.Game.PlayersTankController;

namespace Bravura.Tests;

public class TiltedLookTests
{
    static readonly string[] yard =
    [
        "999999999999",
        "9B0u05007809",
        "900000060a09",
        "9I004000¾e09",
        "9000²000n109",
        "999999999999",
    ];

    static string[] Field(int width, int height) =>
        [.. Enumerable.Range(0, height).Select(row => new string('0', width / 2) + (row == height / 2 ? '4' : '0') + new string('0', width / 2))];

    static List<(Model Model, Vector3 Position)> Shown => [.. Drawing.Record().Solids.Shown];
    static ModelRenderer Hull => Player.avatars!.Hull.Renderer;
    static ModelRenderer Turret => Player.avatars!.Turret.turretTransform!.Need<ModelRenderer>();

    static void Reach(HeadlessGame game, string scene)
    {
        game.RunUntil(() => Stage.SceneName == scene);
        game.Run(0.3f); // fades in
    }

    static bool SavedLook
    {
        get
        {
            var saved = new GlobalGameStats();
            SavedValues.Load(App.GetSavegameData(), saved, fromCloud: false);
            return saved.PerspectiveModeEnabled;
        }
    }

    [Theory]
    [InlineData("3DModeButton", true)]
    [InlineData("ClassicModeButton", false)]
    public void The_first_start_asks_for_the_look_whose_card_blinks_before_the_menu_comes_in_it(string card, bool tilted)
    {
        using var game = new HeadlessGame();
        TankGame.TiltedAtStart = null;
        game.Load(Scenes.SCENECODE_GAMELOADING);
        Reach(game, Scenes.SCENECODE_GRAPHICSMODESELECTION);
        var picture = Stage.Find<Picture>(card)!;

        game.Click(card);
        List<bool> white = [picture.Flash > 0];
        game.Tap(Screen.Size - picture.Rect.ScreenPosition with { Y = Screen.Height / 2 }); // the other one, too late
        while (picture.IsAlive())
        {
            if (white[^1] != (picture.Flash > 0)) white.Add(!white[^1]);
            game.Frames(1);
        }
        Assert.Equal([true, false, true, false, true], white);
        Reach(game, Scenes.SCENECODE_MAINMENU);
        Assert.Equal((tilted, tilted), (TiltedLook, Shown.Exists(one => one.Model.Name.Contains("turret"))));

        game.Restart();
        Assert.Equal(tilted, TiltedLook);
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void The_switch_brings_the_menu_in_the_other_look_and_saves_it_unless_that_is_forbidden(bool before, bool forbidden, bool after)
    {
        using var game = new HeadlessGame(tilted: before);
        game.Boot();
        (Profile.TutorialCompleted, Profile.LevelsCompleted, DebugFlags.disable3D) = (true, 5, forbidden);
        game.Load(Scenes.SCENECODE_MAINMENU);
        game.Run(1);
        game.TapOnTop("SettingsButton");
        var picture = Stage.Find<Picture>("GraphicsModeSwitchButton")!;
        bool ShowsTilted() => picture.Sprite == App.Sprites.RoundSwitchRight._Sprite;
        Assert.Equal(before, ShowsTilted());

        game.Click("GraphicsModeSwitchButton");
        Assert.Equal(after, ShowsTilted());
        game.RunUntil(() => !picture.IsAlive());
        Reach(game, Scenes.SCENECODE_MAINMENU);
        Assert.Equal((after, after, after), (TiltedLook, SavedLook, Stage.First<ModelRenderer>() != null));
    }

    [Fact]
    public void The_players_look_outlives_the_flat_scenes_and_is_saved_there_too()
    {
        using var game = new HeadlessGame(tilted: true);
        game.Boot();
        foreach (string scene in new[] { Scenes.SCENECODE_ALLLEVELSCOMPLETE, Scenes.SCENECODE_MAINMENU })
        {
            App.StateFaderController.ChangeSceneTo(scene);
            Reach(game, scene);
            Assert.Equal((scene == Scenes.SCENECODE_MAINMENU, true), (TiltedLook, SavedLook));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_flat_look_shows_no_models_and_the_tilted_look_no_pictures_of_the_same_things(bool tilted)
    {
        using var game = new HeadlessGame(tilted: tilted);
        game.StartLevel(yard);
        Gameplay.visibilityController!.RevealAllImmediate();
        Gameplay.levelStateController.FreezeEnemies();
        BonusesSpawner.SpawnSpecificBonus(new(2, 1, 0), BonusController.BonusType.healthBonus);
        BonusesSpawner.SpawnCoinsBonus(new(10, 4, 0), 50, increaseCoinCount: false);
        game.Run(2.5f);

        var everything = new List<Component>();
        foreach (var root in Stage.RootList) root.GetAllBelow(everything);
        if (!tilted)
        {
            Assert.Empty(everything.Where(it => it is ModelRenderer or TankTurret3DAvatarController).Select(it => it.Owner.Path));
            return;
        }
        string[] layersOfThings = [SortingLayers.Tanks, SortingLayers.Walls, SortingLayers.Bonuses, SortingLayers.Bushes];
        Assert.Empty(everything.OfType<SpriteRenderer>()
            .Where(it => it is { Running: true, Replaced: false } && layersOfThings.Contains(it.Layer) && !it.Sprite!.Name.StartsWith("spawner-count"))
            .Select(it => it.Owner.Path));
        string[] expected =
        [
            "wall-steel-corner", "wall-brick", "wall-brick-corner", "wall-hard", "wall-special", "crate", "barrel", "bush", "level-goal", "spawner",
            "enemy-tower-base", "boss-hull-machinegun", "boss-turret-machinegun", "player-hull", "ice", "pickup", "coin",
        ];
        Assert.Empty(expected.Except(Shown.Select(one => one.Model.Name)));
        Assert.Single(Stage.All<SceneryRenderer>());
        Assert.DoesNotContain(Stage.All<ModelRenderer>(), it => it.Model.Name.StartsWith("wall-steel"));
    }

    [Fact]
    public void No_model_shows_under_the_fog_or_in_a_closed_secret_room()
    {
        using var game = new HeadlessGame(tilted: true);
        game.Boot();
        LevelBuilder.SecretRoomChance = 1;
        DestructableObstacleController? door = null;
        while (door == null) // a level with weather has no secret room
        {
            game.StartLevel("9999999", "9040879", "9999999");
            door = Gameplay.enemiesTracker.AllDestObstacles.Find(it => it.destructableObstacleType == DestructableObstacleTypes.crackedIndestructibleWall);
        }
        int Crates() => Shown.Count(one => one.Model.Name == "crate");
        game.Run(1);
        Assert.Equal(0, Crates());

        Gameplay.visibilityController!.UncoverPortion(-99, 99, -99, 99);
        game.Run(1);
        Assert.Equal(1, Crates());

        door.ApplyDamage(1e6f, DamageTypes.bulletDamage);
        game.Run(1);
        Assert.InRange(Crates(), 4, 5);
    }

    [Fact]
    public void An_avatar_appears_with_its_second_frame()
    {
        using var game = new HeadlessGame(tilted: true);
        game.Boot();
        var avatar = game.Spawn(Avatars.New(Model.Need("crate")));
        game.Frames(1);
        Assert.Equal(Vector3.Zero, avatar.LocalScale);
        game.Frames(1);
        Assert.Equal(Vector3.One, avatar.LocalScale);
    }

    [Fact]
    public void A_flashing_tank_is_never_see_through_and_its_colours_survive_invisibility_and_a_new_weapon()
    {
        using var game = new HeadlessGame(tilted: true);
        game.Boot();
        (Profile.PlayersTankBodyColor, Profile.PlayersTankTurretColor) = ("#112233", "#445566");
        game.StartLevel(Field(5, 5));
        (AvatarVisibilityState State, bool Flash, bool Drawn, bool SeeThrough, bool OwnColor)[] table =
        [
            (AvatarVisibilityState.Transparent, false, true, true, false),
            (AvatarVisibilityState.Transparent, true, true, false, true),
            (AvatarVisibilityState.Invisible, true, false, false, true),
            (AvatarVisibilityState.Invisible, false, false, true, false),
            (AvatarVisibilityState.Visible, true, true, false, true),
            (AvatarVisibilityState.Visible, false, true, false, true),
        ];
        foreach (var row in table)
        {
            Player.SetAlpha(row.State);
            Player.avatars!.SetFlash(row.Flash);
            foreach (var (part, color) in new[] { (Hull, "#112233"), (Turret, "#445566") })
                Assert.Equal(row, (row.State, part.Flash, part.Enabled, part.Material!.Tint.A < 1, part.Dye == color));
        }

        Player.avatars!.SetFlash(true);
        Player.avatars.Turret.UpdateTurretType(WeaponTypes.laser, doBounce: true);
        Assert.Equal(("player-turret-laser", "#445566", false), (Turret.Model.Name, Turret.Dye, Turret.Flash));
    }

    [Fact]
    public void What_is_hit_flashes_and_a_weakened_spawner_looks_damaged()
    {
        using var game = new HeadlessGame(tilted: true);
        game.StartLevel("999999999", "957010409", "999999999");
        Gameplay.visibilityController!.RevealAllImmediate();
        Gameplay.levelStateController.FreezeEnemies();
        game.Run(1);
        string[] Flashing() => [.. Stage.All<ModelRenderer>().Where(it => it.Flash).Select(it => it.Model.Name).Order()];
        var spawner = Gameplay.enemiesTracker.AllSpawners.Single();
        spawner.ApplyDamage(1, DamageTypes.bulletDamage);
        foreach (var obstacle in Gameplay.enemiesTracker.AllDestObstacles) obstacle.ApplyDamage(1, DamageTypes.bulletDamage);
        game.Frames(1);
        Assert.Equal(["crate", "spawner", "spawner-plate", "wall-brick"], Flashing());
        game.Run(0.5f);
        Assert.Empty(Flashing());

        for (int hits = 0; hits < 100 && Shown.Exists(one => one.Model.Name == "spawner"); hits++) spawner.ApplyDamage(1, DamageTypes.bulletDamage);
        Assert.Contains(Shown, one => one.Model.Name == "spawner-damaged");
    }

    [Theory]
    [InlineData(TileMap.TilesType.SummerTiles, GameplayMode.RegularLevel, "Summer1", 0.75f)]
    [InlineData(TileMap.TilesType.SummerTiles, GameplayMode.TutorialLevel, "Summer1", 1)]
    [InlineData(TileMap.TilesType.DesertTiles, GameplayMode.RegularLevel, "Desert2", 0.5f)]
    [InlineData(TileMap.TilesType.WinterTiles, GameplayMode.RegularLevel, "Winter2", 0.5f)]
    public void Chance_picks_the_light_of_a_season(TileMap.TilesType season, GameplayMode mode, string ground, float share)
    {
        using var game = new HeadlessGame(tilted: true);
        game.Boot();
        App.gameplayMode = mode;
        int picked = Enumerable.Range(0, 1000).Count(_ => PerspectiveModeSetupInfo.GetSetupInfo(season).Material.Name.EndsWith(ground));
        Assert.Equal(share, picked / 1000f, 0.05f);
    }

    [Theory]
    [InlineData(true, false, "GroundMaterialSummer3D"), InlineData(true, true, "GroundMaterialSummer3D"), InlineData(false, false, "GroundMaterialSummer")]
    public void Plain_backgrounds_as_around_pits_have_a_warm_tint_in_the_tilted_look_only(bool tilted, bool pit, string material)
    {
        using var game = new HeadlessGame(tilted: tilted);
        TileMap.worldspaceTextureBackgroundsEnabled = pit;
        game.StartLevel([.. Field(15, 5), pit ? $"9{EditorCharsHolder.PitfallChar}9" : ""]);
        var ground = Stage.First<TileMap>()!.Owner.Need<MeshRenderer>().Material!;
        Assert.Contains(material, ground.Name);
        Assert.Equal(tilted, ground.Tint.B < ground.Tint.R);
    }

    [Fact]
    public void Tracks_run_and_a_wreck_has_no_turret_until_it_is_revived()
    {
        using var game = new HeadlessGame(tilted: true);
        game.StartLevel(Field(15, 5));
        Controls.SetKey(Key.D, down: true);
        game.RunUntil(() => Hull.Frame == 1, atMost: 1);
        game.RunUntil(() => Hull.Frame == 0, atMost: 1);

        string[] Parts() => [.. Shown.Select(one => one.Model.Name).Where(name => name.StartsWith("player")).Order()];
        Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage);
        Assert.Equal(["player-hull-wreck"], Parts());
        Player.RevivePlayer();
        Assert.Equal(["player-hull", "player-turret-machinegun"], Parts());
        Assert.Equal(Player.BodyColor.Hex, Hull.Dye);
    }

    [Fact]
    public void Barrels_fire_in_turn_from_the_second_on_and_spin_for_a_second()
    {
        using var game = new HeadlessGame(tilted: true);
        game.StartLevel(Field(5, 5));
        var turret = Player.avatars!.Turret;
        turret.UpdateTurretType(WeaponTypes.triple, doBounce: false);
        foreach (int barrel in new[] { 2, 3, 1, 2 }) Assert.Equal(Turret.Owner.Need($"BarrelPoint{barrel}").Position, turret.GetBarrelPoint());

        Gameplay.weaponsController.GiveTutorialWeapon(WeaponTypes.triple);
        Controls.SetPointer(Screen.Size * 0.7f, down: true);
        game.Run(0.5f);
        Controls.ReleaseAll();
        game.Run(1.3f);
        var atRest = turret.AnimatedBarrel!.LocalOrientation;
        game.Run(0.2f);
        Assert.NotEqual(Quaternion.Identity, atRest);
        Assert.Equal(atRest, turret.AnimatedBarrel.LocalOrientation);

        foreach (var (weapon, template) in Templates.tankTurretTemplates3D.Concat(Templates.bossTankTurretTemplates3D))
        {
            Assert.EndsWith($"turret-{weapon.PictureName()}", template.Template!.Name);
            if (weapon is not (WeaponTypes.suicide or WeaponTypes.gold)) Assert.InRange(template.Template.Need("BarrelPoint1").Position.Y, 0.5f, 0.9f);
        }
    }

    [Fact]
    public void Shots_head_for_what_the_mouse_points_at_in_all_corners()
    {
        using var game = new HeadlessGame(tilted: true);
        game.StartLevel(Field(31, 21));
        foreach (var share in new Vector2[] { new(0.04f, 0.04f), new(0.96f, 0.04f), new(0.03f, 0.75f), new(0.97f, 0.75f), new(0.16f, 0.98f) })
        {
            Controls.SetPointer(share * Screen.Size, down: true);
            game.Run(1.5f); // the view leans that way
            var camera = Camera.Main!;
            var muzzle = Player.GetBarrelPoint();
            Vector2 from = camera.WorldToScreen(muzzle), ahead = camera.WorldToScreen(muzzle + Player.TankTurret.Up.AtZ(0));
            Assert.InRange(Angles.Between(ahead - from, Controls.Pointer - from), 0, 0.5f);
        }
    }

    [Fact]
    public void Things_that_are_linked_wear_their_colour_and_show_their_state()
    {
        using var game = new HeadlessGame(tilted: true);
        var hall = new Workshop(game);
        var gate = hall.Put(EditorCharsHolder.ControlledGatesChar, 4, 3);
        (gate.color, gate.activeOnStart) = ("FF00FF", true);
        hall.Put(EditorCharsHolder.GameplayButtonChar, 3, 1, linkedTo: gate);
        hall.Start();
        game.Run(0.5f);
        string[] Switches() => [.. Shown.Select(one => one.Model.Name).Where(name => name is "gate" || name.StartsWith("floor-button")).Order()];
        Assert.Equal(["floor-button", "gate"], Switches());
        using var picture = Painter.Shot();
        var top = Camera.Main!.WorldToScreen(Workshop.Cell(4, 2.75f).AtZ(-84 / Sprite.UnitsPerWorld));
        Assert.Equal(SkiaSharp.SKColors.Magenta, picture.GetPixel((int)top.X, picture.Height - 1 - (int)top.Y));

        Workshop.Obstacle(EditorCharsHolder.ExplosiveBarrelChar, 3, 1);
        game.Run(1);
        Assert.Equal(["floor-button-down"], Switches());
    }

    [Fact]
    public void A_tap_reaches_the_floor_that_is_seen_there_and_its_mark_shows_over_a_wall()
    {
        using var game = new HeadlessGame(tilted: true);
        game.Boot();
        Profile.SimpleControlsChosen = true;
        game.StartLevel("0000000", "0000090", "0004000", "0000000", "0000000");
        game.Run(3);
        var camera = Camera.Main!;
        bool Near(float x, float y) => TouchesController.IsNearTank(camera.WorldToScreen(Player.TankBase.Position + new Vector3(x, y, 0)));
        Assert.Equal((true, true, false, false), (Near(0, 1.4f), Near(-1.4f, 0), Near(0, -1.6f), Near(1.6f, 0)));

        var at = camera.WorldToScreen(Workshop.Cell(5, 3.3f).AtZ(0));
        game.Tap(at);
        game.Frames(4);
        var mark = Stage.First<TouchSelectorCursorController>()!.Owner;
        Assert.True(Vector2.Distance(Workshop.Cell(5, 3.3f), mark.Position2D) < 0.01f);
        SkiaSharp.SKColor[] Around()
        {
            using var picture = Painter.Shot();
            return [.. Enumerable.Range(-8, 17).Select(x => picture.GetPixel((int)at.X + 3 * x, picture.Height - 1 - (int)at.Y))];
        }
        var marked = Around();
        mark.Active = false;
        Assert.NotEqual(marked, Around());
    }

    [Fact]
    public void The_view_is_a_trapezium_that_the_binoculars_widen()
    {
        using var game = new HeadlessGame(tilted: true);
        game.StartLevel(Field(5, 5));
        game.Run(3);
        bool Sees(float x, float y) => App.IsOnScreen((Camera.Main!.Owner.Position2D + new Vector2(x, y)).AtZ(0));
        Assert.Equal((true, false, true, false), (Sees(0, 6.5f), Sees(0, -6.5f), Sees(11, 6), Sees(11, -4)));

        Gameplay.cameraController.SetZoomState(true);
        game.Run(0.25f);
        Assert.Equal((30.5f * 1.33f, Gameplay.cameraController.initialCameraOrtoSize), (Camera.Main!.Tilt!.FieldOfView, Camera.Main.OrthoSize));
        Assert.True(Sees(0, -6.5f));
    }
}
