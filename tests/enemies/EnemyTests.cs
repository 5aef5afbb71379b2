using System.Numerics;
using static Bravura.Game.EnemyTankController.EnemyState;
using static Bravura.Game.EnemyTankController.EnemyTypes;
using static Bravura.Game.GlobalCommons;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Tests;

public sealed class EnemyTests : IDisposable
{
    readonly HeadlessGame game = new();

    public void Dispose() => game.Dispose();

    static List<EnemyTankController> Enemies => Gameplay.enemiesTracker.AllEnemies;

    /// <summary>Starts a level in which the player's tank takes any number of hits.</summary>
    void Start(params string[] rows)
    {
        game.StartLevel(rows);
        for (int i = 0; i < 40; i++) Player.ActivateArmorUpPerk();
    }

    EnemyTankController Spawn(WeaponTypes weapon, float column, float row, EnemyTankController.EnemyTypes type = tank, bool isBoss = false)
    {
        var enemy = Templates.enemyTankTemplate.Spawn(Cell(column, row).AtZ(0)).Need<EnemyTankController>();
        enemy.InitializeEnemy(type, weapon, isBoss);
        game.Frames(2);
        return enemy;
    }

    static Vector2 Cell(float column, float row) => new Vector2(column, row) * GRID_SIZE;

    [Theory]
    // level, how far enemies see, top speed of a tank, of a kamikaze
    [InlineData(1, 5f, 2f, 4.375f)]
    [InlineData(18, 6f, 2.85f, 4.8f)]
    [InlineData(36, 6f, 3.75f, 5.25f)]
    [InlineData(51, 6f, 3.75f, 5.625f)]
    public void The_farther_the_player_has_come_the_better_enemies_see_and_drive(int level, float sight, float hurry, float kamikaze)
    {
        Start("99999999999999999", "90000000000000009", "90000000000000049", "90000000000000009", "99999999999999999");
        App.SelectedLevel = level;
        foreach (var (weapon, speed) in new[] { (machinegun, hurry), (suicide, kamikaze) })
        {
            var enemy = Spawn(weapon, 6, 2);
            game.Run(1);
            Assert.Equal(sight, enemy.SightDistance, 0.001f);
            Assert.Equal(67.5f, enemy.SightAngle, 0.001f);
            enemy.Alert(null, alertedByOther: true, null);
            float fastest = 0;
            for (int i = 0; i < 60; i++)
            {
                game.Frames(1);
                fastest = MathF.Max(fastest, enemy.GetRigidBody2D()!.Velocity.Length());
            }
            Assert.Equal(speed, fastest, 0.05f);
            Gameplay.levelStateController.FreezeEnemies();
            game.Run(1);
            Assert.Equal(0, enemy.GetRigidBody2D()!.Velocity.Length(), 0.05f);
            Gameplay.levelStateController.freezeActive = false;
            enemy.Owner.Destroy();
        }
    }

    [Theory]
    [InlineData(cannon, tank, true)]
    [InlineData(cannon, turret, false)]
    [InlineData(suicide, tank, false)]
    [InlineData(gold, tank, false)]
    public void Every_boss_has_more_hit_points_but_only_some_a_stronger_weapon(WeaponTypes weapon, EnemyTankController.EnemyTypes type, bool strongWeapon)
    {
        Start("99999999", "94000009", "99999999", "90000009", "99999999");
        float hitPoints = EnemiesBalance.GetEnemyHP(weapon) * (type == turret ? GlobalBalance.turretHPCoeff : 1) * EnemiesBalance.BossHPCoeff;
        var boss = Spawn(weapon, 3, 1, type, isBoss: true);
        Assert.Equal((hitPoints, strongWeapon), (boss.HpMax, boss.weaponController.BossWeapon));
    }

    [Fact]
    public void An_enemy_wanders_sees_the_player_chases_him_round_a_corner_loses_him_and_calms_down()
    {
        Start(
            "999999999999",
            "900000000009",
            "900000000009",
            "999999990009",
            "900000000009",
            "999999999999",
            "940000000009",
            "999999999999");
        var enemy = Spawn(machinegun, 6, 5);
        game.RunUntil(() => enemy.CurrentState == moving);
        game.RunUntil(() => enemy.CurrentState == idling);

        Player.TankBase.Position2D = enemy.TankBase.Position2D + enemy.TankTurret.Up * 0.5f + Vector2.UnitX;
        game.RunUntil(() => enemy.CurrentState == chasingVisiblePlayer, atMost: 0.5f);
        Player.TankBase.Position2D = Cell(9, 5);
        game.Run(0.5f);
        Assert.True(enemy.SeesPlayer);

        Player.TankBase.Position2D = Cell(7, 3); // round the corner
        game.RunUntil(() => enemy.CurrentState == chasingInvisiblePlayer, atMost: 0.5f);
        game.RunUntil(() => enemy.SeesPlayer, atMost: 6);

        Player.TankBase.Position2D = Cell(1, 1); // no way leads there
        game.RunUntil(() => enemy.CurrentState == lostPlayer, atMost: 7);
        game.RunUntil(() => enemy.CurrentState == idling, atMost: 7);
    }

    [Fact]
    public void Tanks_that_meet_in_a_corridor_part_again()
    {
        Start("99999999", "90000009", "99999999", "94000009", "99999999");
        EnemyTankController[] both = [Spawn(machinegun, 2, 3), Spawn(shotgun, 5, 3)];
        var pushing = new int[2]; // frames in which it wants to drive and does not get on
        for (int frame = 0; frame < 60 * 60; frame++)
        {
            game.Frames(1);
            for (int i = 0; i < 2; i++)
            {
                bool stands = both[i].GetRigidBody2D()!.Velocity.Length() < 0.1f;
                pushing[i] = both[i].CurrentState == moving && stands ? pushing[i] + 1 : 0;
                Assert.True(pushing[i] < 60, $"stuck at {both[i].TankBase.Position2D}");
            }
        }
    }

    [Fact]
    public void An_enemy_that_wanders_into_a_steel_corner_takes_another_way()
    {
        Start(
            "99999999999",
            "90000000009",
            "90DE00DE009",
            "90BC00BC009",
            "90000000009",
            "9000DE00DE9",
            "9000BC00BC9",
            "90000000009",
            "99999999999",
            "94000000009",
            "99999999999");
        EnemyTankController[] all = [.. new[] { (1, 3), (6, 3), (3, 6), (9, 6), (5, 9) }.Select(cell => Spawn(machinegun, cell.Item1, cell.Item2))];
        var stands = new int[all.Length]; // frames in which it wants to drive and does not get on
        for (int frame = 0; frame < 60 * 60; frame++)
        {
            game.Frames(1);
            foreach (var (i, it) in all.Index())
            {
                stands[i] = it.CurrentState == moving && it.GetRigidBody2D()!.Velocity.Length() < 0.1f ? stands[i] + 1 : 0;
                Assert.True(stands[i] < 90, $"{frame}: {i} stuck at {it.TankBase.Position2D / GRID_SIZE}");
            }
        }
    }

    [Fact]
    public void Enemies_that_bump_into_each_other_give_up_their_chase_but_a_turret_ignores_bumps()
    {
        Start("9999999999", "9400000009", "9999999999", "9000000009", "9999999999");
        EnemyTankController[] chasers = [Spawn(machinegun, 4, 3), Spawn(machinegun, 5, 3)];
        var (gun, leaning) = (Spawn(machinegun, 4, 1, turret), Spawn(machinegun, 5, 1));
        bool gaveUp = false;
        for (int frame = 0; frame < 600; frame++) // several bumps: an enemy that sees the player may resume the chase within the same frame
        {
            chasers[0].TankBase.Position2D = Cell(4, 3);
            foreach (var chaser in chasers) chaser.TankTurret.Rotation = 90; // towards the player
            Press(chasers[1], chasers[0]);
            Press(leaning, gun);
            game.Frames(1);
            gaveUp |= chasers.Any(chaser => chaser.CurrentState == lostPlayer);
            Assert.NotEqual(moving, gun.CurrentState);
        }
        Assert.True(gaveUp);

        static void Press(EnemyTankController it, EnemyTankController against) =>
            it.TankBase.Position2D = against.TankBase.Position2D + new Vector2(0.6f, 0);
    }

    [Theory]
    [InlineData("nothing", true, true)]
    [InlineData("freeze", false, false)]
    [InlineData("invisibility", false, false)]
    [InlineData("bush", false, false)]
    [InlineData("turret", false, false)]
    public void Enemies_see_and_shoot_the_player_unless_they_are_frozen_or_something_hides_him(string between, bool seen, bool shot)
    {
        Start("9999999999", "9400000009", "9999999999");
        if (between == "freeze") Gameplay.levelStateController.FreezeEnemies();
        if (between == "invisibility") Gameplay.levelStateController.ProcessInvisibilityPickup();
        if (between == "bush") Templates.Bush2D.Spawn(Player.TankBase.Position);
        game.Run(1.2f); // bushes hide after 0.75 s, and are checked only every few frames
        if (between == "turret")
        {
            var gun = Spawn(machinegun, 3, 1, turret);
            gun.ForceEnableEnemy();
            gun.Enabled = false; // so that it raises no alarm
        }
        var enemy = Spawn(machinegun, 5, 1);
        enemy.GetRigidBody2D()!.Freeze = Freeze.All;
        bool saw = false;
        for (int frame = 0; frame < 180; frame++, saw |= enemy.IsEngagingPlayer)
        {
            if (!enemy.SeesPlayer) enemy.TankTurret.Rotation = 90; // towards the player
            game.Frames(1);
        }
        Assert.Equal(seen, saw);
        Assert.Equal(shot, Player.WasAttackedRecently);
    }

    [Fact]
    public void Each_enemy_weapon_hurts_the_player()
    {
        game.StartLevel("999999999", "940000009", "999999999");
        for (int i = 0; i < 10; i++) Player.ActivateArmorUpPerk(); // with more, a small hit would not count
        foreach (var weapon in Enum.GetValues<WeaponTypes>().Except([mines, guidedRocket, gold, WeaponTypes.random]))
        {
            var enemy = Spawn(weapon, 4, 1);
            enemy.TankTurret.Rotation = 90; // towards the player
            float before = Player.HPPercentage;
            for (int frame = 0; frame < 600 && Player.HPPercentage == before; frame++) game.Frames(1);
            Assert.True(Player.HPPercentage < before, $"{weapon} does nothing");
            enemy.Owner.Destroy();
            game.Run(1); // until its last shot has hit
        }
    }

    [Fact]
    public void A_tank_leaves_coins_a_boss_more_and_a_golden_one_loses_the_most_while_it_is_chased()
    {
        Start("999999999", "940000009", "999999999");
        int[] paid = [Hunt(machinegun), Hunt(machinegun, isBoss: true), Hunt(gold)];
        Assert.True(paid[0] > 0 && paid[1] > 2 * paid[0] && paid[2] > 3 * paid[1], string.Join(", ", paid));

        int Hunt(WeaponTypes weapon, bool isBoss = false)
        {
            int before = Money();
            var prey = Spawn(weapon, 3, 1, isBoss: isBoss);
            prey.GetRigidBody2D()!.Freeze = Freeze.All;
            prey.TankTurret.Rotation = 90; // towards the player
            if (weapon == gold) game.Run(3);
            prey.ApplyDamage(prey.HpMax, DamageTypes.bulletDamage);
            game.Run(2); // until the player has the coins
            return Money() - before;
        }
        static int Money() => Gameplay.levelStateController.currentGameStats!.MoneyCollected;
    }

    [Fact]
    public void A_golden_tank_loses_no_coins_while_time_stands_still()
    {
        Start("999999999", "940000009", "999999999");
        var prey = Spawn(gold, 3, 1);
        prey.TankTurret.Rotation = 90; // towards the player
        game.RunUntil(() => prey.SeesPlayer);
        Gameplay.TogglePause();
        game.Frames(2);
        int coins = Gameplay.enemiesTracker.AllBonuses.Count;
        game.Run(3);
        Assert.Equal(coins, Gameplay.enemiesTracker.AllBonuses.Count);
    }

    [Fact]
    public void Flames_go_on_hurting_whom_they_have_caught_for_four_seconds()
    {
        Start("99999999", "94000009", "99999999");
        var enemy = Spawn(gold, 4, 1);
        Gameplay.objectPools.InitializeFlamethrowerProjectile(Cell(4, 1).AtZ(0), 0, 0.04f, null, 0.1f, SimpleBullet.ShotDirection.Forward);
        game.Run(5);
        float left = enemy.HpPercentage;
        Assert.InRange(left, 0.79f, 0.86f); // it burns for 0.1 four times a second, and has about ten hit points
        game.Run(1);
        Assert.Equal(left, enemy.HpPercentage);
    }

    [Fact]
    public void An_enemy_does_not_shoot_at_the_player_through_another_enemy()
    {
        Start("999999999", "940000009", "999999999");
        var near = Spawn(gold, 3, 1);
        var far = Spawn(machinegun, 5, 1);
        foreach (var enemy in Enemies) enemy.GetRigidBody2D()!.Freeze = Freeze.All;
        game.RunUntil(() => far.SeesPlayer);
        game.Run(1);
        Assert.True(far.TimeSinceAttackedPlayer > 1);
        near.ApplyDamage(near.HpMax, DamageTypes.bulletDamage);
        game.Run(0.8f);
        Assert.True(far.TimeSinceAttackedPlayer < 0.1f);
    }

    [Fact]
    public void The_hit_that_just_kills_alarms_all_who_could_see_it()
    {
        Start("9999999999", "9000090009", "9000000009", "9999999999", "9400000009", "9999999999");
        var victim = Spawn(machinegun, 2, 3);
        var witness = Spawn(machinegun, 4, 3);
        var behindWall = Spawn(machinegun, 6, 4);
        victim.ApplyDamage(victim.HpMax - 1, DamageTypes.bulletDamage);
        Assert.True(victim.IsAlive());
        foreach (var enemy in Enemies) enemy.SetNewState(idling);
        victim.ApplyDamage(1, DamageTypes.bulletDamage);
        Assert.False(victim.IsAlive());
        Assert.True(witness.IsInAlertedState);
        Assert.False(behindWall.IsInAlertedState);
    }

    [Fact]
    public void A_kamikaze_blows_up_once_even_beside_a_barrel()
    {
        Start("9999999", "9400009", "9600009", "9999999");
        var kamikaze = Spawn(suicide, 4, 2);
        int destroyed = Destroyed();
        kamikaze.ProcessPlayerCollision();
        kamikaze.ProcessPlayerCollision(); // both hulls report the contact
        kamikaze.ApplyDamage(1000, DamageTypes.explosionDamage);
        Assert.Equal(++destroyed, Destroyed());

        kamikaze = Spawn(suicide, 4, 2);
        game.RunUntil(() => !kamikaze.IsAlive(), atMost: 15);
        game.Run(1);
        Assert.Equal(destroyed + 1, Destroyed());
        Assert.True(Player.HPPercentage < 1);

        static int Destroyed() => Profile.GameStatistics.GetStat(GameStatistics.Stat.TanksDestroyed);
    }

    [Fact]
    public void Before_a_pit_enemies_stop_and_shoot_but_a_kamikaze_tries_the_way_round_it()
    {
        const char pit = EditorCharsHolder.PitfallChar;
        Start("999999999999", "900000000009", $"9000{pit}0000009", $"9400{pit}0000009", $"9000{pit}0000009", "900000000009", "999999999999");
        var shooter = Spawn(machinegun, 6, 3); // they look for pits only now and then: from afar it may notice them too late
        shooter.Alert(null, alertedByOther: true, null);
        game.Run(6);
        Assert.True(shooter.TimeSinceAttackedPlayer < 0.1f);
        Assert.True(shooter.TankBase.Position2D.X > Cell(4.5f, 0).X);
        shooter.Owner.Destroy();

        var kamikaze = Spawn(suicide, 6, 3);
        kamikaze.Alert(null, alertedByOther: true, null);
        game.RunUntil(() => kamikaze.TankBase.Position2D.X < Cell(4.5f, 0).X); // it may yet cut the corner and fall in
        Assert.True(MathF.Abs(kamikaze.TankBase.Position2D.Y - Cell(0, 3).Y) > GRID_SIZE, "It drove straight at the pits");
    }

    [Fact]
    public void An_enemy_that_falls_into_a_pit_is_gone_and_leaves_no_coins()
    {
        Start("999999999", "940000009", "999999999");
        var (wounded, whole) = (Spawn(machinegun, 4, 1), Spawn(machinegun, 6, 1));
        int bonuses = Gameplay.enemiesTracker.AllBonuses.Count;
        wounded.ApplyDamage(wounded.HpMax * 0.9f, DamageTypes.bulletDamage); // so weak that the damage of the fall kills it
        Assert.True(wounded.ProcessPitfall() && whole.ProcessPitfall());
        Assert.False(wounded.ProcessPitfall() || whole.ProcessPitfall());
        whole.ApplyDamage(whole.HpMax, DamageTypes.bulletDamage); // too late
        game.Run(0.7f);
        Assert.False(wounded.IsAlive() || whole.IsAlive());
        Assert.Equal((0, bonuses), (Enemies.Count, Gameplay.enemiesTracker.AllBonuses.Count));
    }

    [Fact]
    public void No_enemy_is_spawned_inside_the_player()
    {
        Start("999999", "954009", "999999"); // the player stands in the only place beside the spawner
        game.Run(0.5f);
        Assert.Empty(Enemies);
    }

    [Fact]
    public void A_spawner_keeps_four_tanks_in_play_and_drops_the_coins_of_those_it_never_sent()
    {
        Start("9999999999", "9000000009", "9000h00009", "9000000009", "9999999999", "9400000009", "9999999999");
        var spawner = Gameplay.enemiesTracker.AllSpawners[0];
        game.Run(0.5f);
        Assert.Equal(3, Enemies.Count);
        game.Run(8);
        Assert.Equal((4, 2), (Enemies.Count, spawner.EnemiesToSpawn.Count));
        game.Run(4);
        Assert.Equal(4, Enemies.Count);

        spawner.ApplyDamage(spawner.HpMax, DamageTypes.bulletDamage);
        Assert.Equal(Coins(MoneyLootCounter.GetSpawnerMoneyLoot()) + 2 * Coins(MoneyLootCounter.GetEnemyMoneyLoot(forSurvival: false)),
            Gameplay.enemiesTracker.AllBonuses.Count);

        static int Coins(int money) => BonusesSpawner.SplitMoney(money, atLeast: 3) is var (platinum, golden, bronze) ? platinum + golden + bronze : 0;
    }

    [Fact]
    public void A_distant_enemy_sleeps_until_a_blast_wakes_and_hurts_it()
    {
        Start("9" + new string('9', 38) + "9", "94" + new string('0', 37) + "9", new string('9', 40));
        var enemy = Spawn(machinegun, 36, 1);
        game.Run(1);
        Assert.False(enemy.enemyEnabled);
        new Blast(enemy.HpMax / 2, Impulse: 0, Radius: 1).GoOff(enemy.TankBase.Position);
        Assert.True(enemy.enemyEnabled);
        Assert.Equal(0.5f, enemy.HpPercentage, 0.01f);
        game.RunUntil(() => !enemy.enemyEnabled, atMost: 20);
    }

    [Theory]
    [InlineData(GameplayMode.TutorialLevel, 1, 1, 2, 2)]
    [InlineData(GameplayMode.RegularLevel, 1, 1, 3, 3)]
    [InlineData(GameplayMode.RegularLevel, 5, 1, 5, 5)]
    [InlineData(GameplayMode.RegularLevel, 6, 1, 6, 6)]
    [InlineData(GameplayMode.ArenaLevel, 1, 1, 6, 6)]
    [InlineData(GameplayMode.RegularLevel, 20, 3, 7, 8)] // every fifth level is harder
    public void Spawners_send_more_as_the_campaign_goes_on(GameplayMode mode, int level, int spawnerLevel, int least, int most)
    {
        game.Boot();
        Profile.WeaponsLevels[(int)shotgun] = 1;
        (App.gameplayMode, App.SelectedLevel) = (mode, level);
        var spawner = new EnemySpawnerController();
        spawner.InitializeSpawner(spawnerLevel);
        Assert.InRange(spawner.EnemiesToSpawn.Count, least, most);
    }

    [Fact]
    public void The_view_of_enemies_is_drawn_up_to_the_walls()
    {
        Start("999999999", "940900009", "999999999");
        var cones = Templates.FieldOfView.Spawn().Need<FieldOfView>();
        _newParticleEffectsEnabled = false; // with simple effects it draws every second frame, the cones of both
        game.Frames(1);
        for (int i = 0; i < 2; i++)
        {
            cones.AddFieldOfViewData(Cell(1, 1).AtZ(0), angle: 0, fov: 67.5f, range: 6, moving: false);
            game.Frames(1);
        }
        var mesh = cones.Get<MeshRenderer>()!.Mesh;
        Assert.Equal((2 * 36, 2 * 34 * 3), (mesh.Points.Count, mesh.Triangles.Count));
        Assert.Equal(2.5f * GRID_SIZE, mesh.Points.Max(point => point.X), 0.01f);
    }
}
