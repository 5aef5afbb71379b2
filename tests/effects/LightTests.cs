using System.Numerics;

namespace Bravura.Tests;

public class LightTests
{
    static readonly string[] room = ["99999999999", "90000000009", "90000400009", "90000000009", "99999999999"];

    static HeadlessGame Start(bool tilted = false, string[]? rows = null)
    {
        var game = new HeadlessGame(tilted: tilted);
        game.StartLevel(rows ?? room);
        foreach (var bush in Stage.All<BushController>()) bush.Owner.Destroy();
        game.Run(2);
        return game;
    }

    static Vector3 Beside(float x, float y = 0) => Player.TankBase.Position + new Vector3(x, y, 0);
    static void Flash(float x) => Gameplay.objectPools.InitializeLight(Beside(x), null, 4, 2, 1);

    static IReadOnlyList<PointLight> Shown()
    {
        Drawing.Record();
        return Lights.Shown;
    }

    [Fact]
    public void A_flash_of_light_fades_in_its_time_and_its_object_is_used_again()
    {
        using var game = Start();
        Assert.Empty(Shown()); // the player's own light is left out, as it stands for daylight
        Flash(1);
        var light = Assert.Single(Shown());
        game.Run(0.5f);
        Assert.InRange(light.Intensity, 1.85f, 2.15f);
        game.Run(0.55f);
        Assert.Empty(Shown());
        Flash(2);
        Assert.Same(light, Assert.Single(Shown()));
    }

    [Theory]
    //          frames after the first, places of the next requests, flashes in all
    [InlineData(0, new[] { 3f }, 1), InlineData(1, new[] { 3f, 2 }, 2)]
    [InlineData(6, new[] { 1.2f }, 1), InlineData(6, new[] { 1.3f }, 2), InlineData(10, new[] { 1.2f }, 2)]
    [InlineData(6, new[] { 1.2f, 3 }, 1)] // the one that is too near has used up the frame
    public void At_most_one_flash_of_light_begins_in_a_frame_and_none_close_to_a_recent_one(int frames, float[] places, int shining)
    {
        using var game = Start();
        Flash(1);
        game.Frames(frames);
        foreach (float x in places) Flash(x);
        Assert.Equal(shining, Shown().Count);
    }

    [Theory]
    [InlineData(WeaponTypes.laser), InlineData(WeaponTypes.shocker)]
    public void A_beam_lights_what_it_hits_and_that_fades_after_it(WeaponTypes weapon)
    {
        using var game = Start();
        var beam = game.Spawn(weapon == WeaponTypes.laser ? "Templates/LaserBeam" : "Templates/ShockerBeam").Need<Beam>();
        beam.Initialize(new(null), false, SimpleBullet.ShotDirection.Forward);
        beam.ProcessShooting();
        game.Frames(3);
        var light = Assert.Single(Shown());
        var (full, hit) = (light.Intensity, beam.Owner.GetBelow<LineRenderer>()!.Points[1].XY());
        beam.SelfDestruct();
        game.Frames(4);
        Assert.InRange(Assert.Single(Shown()).Intensity / full, 0.3f, 0.7f);
        Assert.InRange(Vector2.Distance(hit, light.Owner.Position2D), 0, 0.01f);
        game.Frames(7);
        Assert.False(light.IsAlive());
    }

    [Fact]
    public void At_most_eight_lights_shine_and_none_under_the_fog()
    {
        using var game = Start(rows: ["99999999999", "97777777979", "90004000979", "97777777979", "99999999999"]);
        var glows = Shown().ToList();
        Assert.InRange(glows.Count, 3, 5);
        for (int i = 0; i < 6; i++)
        {
            Flash(i - 2.5f);
            game.Frames(1);
        }
        Assert.Equal(8, Shown().Count);
        Assert.Equal(glows, Shown().Where(light => !light.Brief)); // flashes displace no lasting light

        foreach (var crate in Stage.All<DestructableObstacleController>())
            if (!Gameplay.visibilityController!.IsPointCovered(crate.Owner.Position)) crate.Owner.Destroy();
        game.Run(1.1f);
        Assert.Empty(Shown());
        Gameplay.visibilityController!.RevealAllImmediate();
        Assert.NotEmpty(Shown());
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_light_colours_the_ground_but_only_brightens_walls_and_tanks(bool tilted)
    {
        using var game = Start(tilted);
        foreach (var system in Stage.All<ParticleSystem>()) system.Owner.Active = false; // the weather
        Vector3 ground = Beside(1, -1), wall = Beside(1, -2.1f).AtZ(-0.8f), outside = Beside(1, -3.3f), tank = Beside(0).AtZ(-0.5f);
        using var before = Painter.Shot();
        Gameplay.objectPools.InitializeLight(ground, new(1, 0, 0), 8, 6, 1);
        using var after = Painter.Shot();

        Assert.True(Gain(ground) is { X: > 30, Y: < -30 }, $"ground {Gain(ground)}");
        Assert.True(Gain(wall) is { X: > 2, Y: > 2, Z: > 2 }, $"wall {Gain(wall)}");
        Assert.True(Gain(tank) is { X: > 2, Y: > 2, Z: > 2 }, $"tank {Gain(tank)}");
        Assert.InRange(Gain(outside).Length(), 0, 0.5f);

        Vector3 Gain(Vector3 place)
        {
            var (middle, sum) = (Camera.Main!.WorldToScreen(place), Vector3.Zero);
            for (int i = 0; i < 400; i++)
            {
                var (x, y) = ((int)middle.X + i % 20 - 10, before.Height - (int)middle.Y + i / 20 - 10);
                var (was, now) = (before.GetPixel(x, y), after.GetPixel(x, y));
                sum += new Vector3(now.Red - was.Red, now.Green - was.Green, now.Blue - was.Blue);
            }
            return sum / 400;
        }
    }

    [Theory]
    //          requirements, record, the player likes glow, lights of a level with a crate, a spawner and a portal
    [InlineData("0,0,1,1", """{"glowEnabled":true}""", true, "Player Point Point Point")]
    [InlineData("0,0,1,1", """{"glowEnabled":true}""", false, "Player Point")]
    [InlineData("0,0,1,1", """{"enemyLightRange":4}""", true, "Player Point")] // the record is replaced as a whole
    [InlineData("0,0,1,x", "{broken", true, "Player Point Point Point")]
    [InlineData("0,0,0,1", "", true, ""), InlineData("99999999,0,1,1", "", true, "")]
    public void Settings_decide_what_shines(string requirements, string record, bool glow, string expected)
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.EnableGlowEffect = glow;
        var settings = new SettingsTests.Settings { ["LIGHTING_REQUIREMENTS_NEW"] = requirements, ["LIGHTING_SETTINGS"] = record };
        App.RemoteConfigReader.ReadConfig(settings);
        game.StartLevel("9999999", "9407À09", "9999999", "9999959", "9999999");
        game.Frames(2);
        var names = Stage.All<PointLight>().Select(light => light.Owner.Name.Replace("Light", "").Trim());
        Assert.Equal(expected, string.Join(" ", names.Order()));
    }

    [Fact]
    public void A_closed_secret_room_keeps_its_lights_to_itself()
    {
        using var game = new HeadlessGame();
        game.Boot();
        LevelBuilder.SecretRoomChance = 1;
        do game.StartLevel("99999", "90409", "99999");
        while (Effects.WeatherSystemActive); // a level with weather has no secret room
        Gameplay.visibilityController!.UncoverPortion(-99, 99, -99, 99);
        game.Run(2);
        Assert.Empty(Shown());
        Gameplay.enemiesTracker.AllDestObstacles
            .Single(it => it.destructableObstacleType == DestructableObstacleTypes.crackedIndestructibleWall).ApplyDamage(1e6f, DamageTypes.bulletDamage);
        game.Run(2);
        Assert.Contains(Shown(), light => !light.Brief);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Foes_and_pickups_glow_and_a_fire_shines_while_it_burns(bool tilted)
    {
        using var game = Start(tilted);
        var enemy = game.Spawn("Templates/EnemyTank", Beside(-3).XY()).Need<EnemyTankController>();
        enemy.InitializeEnemy(EnemyTankController.EnemyTypes.tank, WeaponTypes.shotgun, isBoss: false);
        Gameplay.levelStateController.FreezeEnemies();
        game.Spawn(tilted ? "Templates/Bonuses/HealthBonus" : "Templates/Bonuses/HealthBonus2D", Beside(3).XY());
        Gameplay.objectPools.InitializeCoin(Beside(4, 1), BonusController.BonusType.goldenCoinBonus);
        game.Frames(3);
        Color purple = Color.Parse("#A775D8"), fire = Color.Parse("#FFB81B");
        Assert.Equal([purple, Color.Cream], Lasting());

        Player.ObjectOnFireProcessor.SetOnFire(0.01f);
        game.Frames(3);
        Assert.Equal([purple, fire, Color.Cream], Lasting());
        Player.ObjectOnFireProcessor.Extinguish();
        game.Run(0.5f);
        Assert.DoesNotContain(fire, Lasting());

        static Color[] Lasting() => [.. Shown().Where(light => !light.Brief).OrderBy(light => light.Owner.Position.X).Select(light => light.Color)];
    }

    [Fact]
    public void Lights_do_not_change_the_course_of_a_battle()
    {
        Assert.Equal(NextChance(lights: true), NextChance(lights: false));

        static float NextChance(bool lights)
        {
            using var game = new HeadlessGame();
            game.Boot();
            Assert.Equal(3, Stage.All<MenuSpotlightController>().Count);
            GlobalCommons.vertexLightingEnabled = lights;
            game.StartLevel("999999999", "940070509", "999999999");
            Controls.SetPointer(Screen.Size / 2 + new Vector2(200, 0), down: true);
            game.Run(5);
            Assert.Equal(lights, Stage.All<PointLight>().Count > 0);
            return Dice.Value;
        }
    }
}
