using System.Numerics;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Tests;

/// <summary>A field of 18 by 18 free cells within steel walls, the player's tank in its middle, its turret pointing up.</summary>
public sealed class ShootingRange : IDisposable
{
    public readonly HeadlessGame Game = new();

    public ShootingRange(params (int Column, int Row, char Item)[] things)
    {
        var rows = Enumerable.Range(0, 20).Select(row => (row is 0 or 19 ? new string('9', 20) : "9" + new string('0', 18) + "9").ToCharArray()).ToArray();
        rows[9][10] = '4';
        foreach (var (column, row, item) in things) rows[19 - row][column] = item;
        Game.StartLevel([.. rows.Select(row => new string(row))]);
        Array.Fill(Weapons.weaponsLevels, 1);
        Gameplay.touchesController.ShootTouchController = finger;
        Game.Run(0.3f); // the turret turns up
    }

    readonly Finger finger = new();
    public void Hold(bool down) => finger.Down = down;

    /// <summary>Stands in for the shooting stick, and pushes it up.</summary>
    sealed class Finger : TouchController
    {
        public bool Down;
        public int ReleaseFrame;
        public override bool TouchActive => Down;
        public override bool ReleasedThisFrame => ReleaseFrame == Clock.FrameNumber;
        public override Vector2 GetNormalizedDirectionVector() => Vector2.UnitY;
        public override void ProcessTouchStart(Touch touch) { }
        public override void ForceEndTouch() { }
    }

    public static WeaponsController Weapons => Gameplay.weaponsController;
    public static SceneObject Tank => Player.TankBase;

    public static void Take(WeaponTypes weapon, int level = 1)
    {
        Weapons.weaponsLevels[(int)weapon] = level;
        (Weapons.weaponsAmmo[(int)weapon], Weapons.weaponsAmmoMax[(int)weapon]) = (1000, 1000);
        Assert.True(Weapons.SelectWeapon(weapon, playSound: false));
    }

    /// <summary>A strong enemy that only stands there, at this offset from the player's tank.</summary>
    public EnemyTankController Target(float x, float y)
    {
        var enemy = Templates.enemyTankTemplate.Spawn(Tank.Position + new Vector3(x, y, 0)).Need<EnemyTankController>();
        enemy.InitializeEnemy(EnemyTankController.EnemyTypes.tank, shocker, isBoss: true);
        Game.Frames(1);
        enemy.ForceEnableEnemy();
        enemy.Enabled = false;
        enemy.TankBase.Rotation = 0;
        enemy.TankBase.Need<Body>().Freeze = Freeze.All;
        return enemy;
    }

    public static float DamageOf(EnemyTankController enemy) => (1 - enemy.HpPercentage) * enemy.HpMax;

    /// <summary>Lets go in the frame that has just run.</summary>
    public void ReleaseNow() => finger.ReleaseFrame = Clock.FrameNumber;

    /// <summary>Holds the fire control for so long, then lets go.</summary>
    public void Shoot(float seconds)
    {
        finger.Down = true;
        Game.Run(seconds);
        finger.Down = false;
        finger.ReleaseFrame = Clock.FrameNumber + 1;
        Game.Frames(1);
    }

    public void Dispose() => Game.Dispose();
}

public class WeaponTests
{
    static readonly WeaponTypes[] playersWeapons =
        [.. Enum.GetValues<WeaponTypes>().ExceptBy(PlayerBalance.PlayerUnavailableWeaponIndexesList, weapon => (int)weapon)];

    static ShootingRange Range(params (int, int, char)[] things) => new(things);

    [Fact]
    public void Bullets_leave_both_barrels_in_turn_and_vanish_at_the_end_of_their_range()
    {
        using var range = Range();
        range.Shoot(0.2f);
        var bullets = Stage.All<SimpleBullet>();
        float middle = ShootingRange.Tank.Position2D.X;
        Assert.Equal(0, bullets.Sum(it => MathF.Sign(it.InitialSpawnPoint.X - middle)));
        Assert.All(bullets, it => Assert.True(MathF.Abs(it.InitialSpawnPoint.X - middle) > 0.02f));
        var bullet = bullets[0];
        float farthest = 0;
        while (bullet.Owner.Active)
        {
            farthest = Vector2.Distance(bullet.Owner.Position2D, new(bullet.InitialSpawnPoint.X, bullet.InitialSpawnPoint.Y));
            range.Game.Frames(1);
        }
        Assert.InRange(farthest, 5.8f, 6.61f); // the range is checked only every 0.4 units
    }

    [Fact]
    public void Guns_keep_their_pace_so_that_each_level_of_the_machinegun_fires_faster()
    {
        using var range = Range();
        int Shots(GunController gun, int level)
        {
            ShootingRange.Weapons.weaponsLevels[(int)gun.WeaponType] = level;
            int shots = 0;
            for (int frame = 0; frame < 600; frame++)
            {
                range.Game.Frames(1);
                if (gun.ActuallyPerformShot()) shots++;
            }
            return shots;
        }

        int[] shots = [.. Enumerable.Range(1, 6).Select(level => Shots(new MachinegunController(), level)), Shots(new MinigunController(), 1)];
        Assert.Equal(shots[..6].Order().Distinct(), shots[..6]);
        float[] intervals = [.. PlayerBalance.MachinegunShootIntervals[1..], 0.05f];
        Assert.Equal(intervals.Select(interval => 10 / interval), shots.Select(it => (float)it), (a, b) => MathF.Abs(a - b) <= 1);
    }

    [Theory, InlineData(9, 10), InlineData(2, 6), InlineData(0, 4)]
    public void A_pickup_brings_a_third_of_the_ammunition(float before, float after)
    {
        using var range = Range();
        var weapons = ShootingRange.Weapons;
        (weapons.weaponsAmmo[(int)cannon], weapons.weaponsAmmoMax[(int)cannon]) = (before, 10);
        weapons.CollectAmmoBonus(cannon);
        Assert.Equal(after, weapons.weaponsAmmo[(int)cannon]);
    }

    [Fact]
    public void A_dry_weapon_gives_way_to_the_next_weaker_one_that_is_owned()
    {
        using var range = Range();
        ShootingRange.Take(cannon);
        ShootingRange.Weapons.weaponsLevels[(int)flamethrower] = 0;
        ShootingRange.Weapons.weaponsAmmo[(int)flamethrower] = ShootingRange.Weapons.weaponsAmmo[(int)shotgun] = 10;
        (ShootingRange.Weapons.weaponsAmmo[(int)minigun], ShootingRange.Weapons.weaponsAmmo[(int)cannon]) = (0, 0);
        range.Game.Frames(1);
        Assert.Equal(shotgun, ShootingRange.Weapons.selectedWeapon);
    }

    [Fact]
    public void A_blast_fades_towards_its_edge_and_only_steel_shields()
    {
        using var range = Range((10, 13, '9'), (13, 10, '1'));
        var open = range.Target(-2, 0);
        open.TankBase.Position2D += new Vector2(ShootingRange.Tank.Position2D.X - 0.25f - open.TankBase.Need<BoxCollider>().Bounds.Max.X, 0);
        ExplosionProcessor.ProcessExplosion(mines, ExplosionProcessor.ExplosionTrigger.player, null, DamageTypes.explosionDamage, null, false, false,
            ShootingRange.Tank.Position, 100, 0, 1, false, false, false);
        Assert.Equal(75, ShootingRange.DamageOf(open), 0.5f);

        var behindSteel = range.Target(0, 3 * GlobalCommons.GRID_SIZE + 0.95f);
        var behindBrick = range.Target(3 * GlobalCommons.GRID_SIZE + 0.95f, 0);
        foreach (var place in new Vector2[] { new(0, 2.4f * GlobalCommons.GRID_SIZE), new(2.4f * GlobalCommons.GRID_SIZE, 0) })
            ExplosionProcessor.ProcessExplosion(mines, ExplosionProcessor.ExplosionTrigger.player, null, DamageTypes.explosionDamage, null, false, false,
                ShootingRange.Tank.Position + new Vector3(place, 0), 100, 0, 3, false, false, false);
        Assert.Equal(0, ShootingRange.DamageOf(behindSteel), 0.1f);
        Assert.InRange(ShootingRange.DamageOf(behindBrick), 40, 80);
    }

    [Fact]
    public void The_railgun_pierces_and_weakens_with_each_target()
    {
        using var range = Range();
        ShootingRange.Take(railgun);
        var row = new[] { range.Target(0, 2), range.Target(0, 3.5f), range.Target(0, 5) };
        Templates.railgunBeamTemplate.Spawn().Need<RailgunBeam>().InitializeBeam(default, false, SimpleBullet.ShotDirection.Forward);
        float damage = PlayerBalance.railgunDamageValues[1];
        Assert.Equal([damage, damage * 0.6f, damage * 0.36f], row.Select(ShootingRange.DamageOf), (a, b) => MathF.Abs(a - b) < 0.1f);
    }

    [Fact]
    public void A_beam_burns_by_game_time()
    {
        using var range = Range();
        ShootingRange.Take(laser);
        var target = range.Target(0, 3);
        range.Shoot(1);
        float damage = ShootingRange.DamageOf(target);
        Assert.Equal(PlayerBalance.LaserDamageValues[1], damage, PlayerBalance.LaserDamageValues[1] * 0.04f);
        Gameplay.desiredTimeScale = Clock.Scale = 0.5f;
        range.Shoot(2);
        Assert.Equal(2 * damage, ShootingRange.DamageOf(target), damage * 0.02f);
    }

    [Fact]
    public void Lightning_strikes_four_enemies_at_most()
    {
        using var range = Range();
        ShootingRange.Take(shocker);
        EnemyTankController[] five = [range.Target(0, 3), range.Target(1, 4), range.Target(2, 3), range.Target(3, 4), range.Target(4, 3)];
        range.Shoot(0.1f);
        Assert.Equal([true, true, true, true, false], five.Select(it => ShootingRange.DamageOf(it) > 1));
    }

    [Theory, InlineData(5, 0, true), InlineData(5.01f, 0, false), InlineData(4, 50, true), InlineData(4, -51, false)]
    public void A_homing_rocket_locks_on_to_what_is_near_and_before_it(float distance, float angle, bool taken)
    {
        using var range = Range();
        var place = new Vector2(0, distance).Rotate(angle);
        range.Target(place.X, place.Y);
        var rocket = Templates.HomingRocket2D.Spawn(ShootingRange.Tank.Position).Need<HomingRocket>();
        rocket.SetPlayersRocket(rotation: 0);
        Assert.Equal(taken, rocket.Owner.Layer == PhysicsLayers.PlayerBulletsNoSpawners.LayerId);
    }

    [Theory, InlineData(1.5f, 45), InlineData(4.5f, -45)]
    public void A_homing_rocket_finds_its_target_in_time(float distance, float angle)
    {
        using var range = Range();
        var place = new Vector2(0, distance).Rotate(angle);
        var target = range.Target(place.X, place.Y);
        Templates.HomingRocket2D.Spawn(ShootingRange.Tank.Position).Need<HomingRocket>().SetPlayersRocket(rotation: 0);
        range.Game.RunUntil(() => ShootingRange.DamageOf(target) > 1, atMost: 1.2f);
    }

    [Theory]
    [InlineData(2, 180, false)] // flies into the tank
    [InlineData(8, 0, true)]    // into a wall
    [InlineData(0.85f, 90, false, 3), InlineData(3, 90, true, 3)] // burns out beside the tank, and far away
    public void A_rocket_that_ends_without_hurting_the_player_has_missed_him(float distance, float rotation, bool missed, float age = 0)
    {
        using var range = Range();
        var rocket = Templates.EnemyHomingRocket2D.Spawn(ShootingRange.Tank.Position + new Vector3(0, distance, 0)).Need<HomingRocket>();
        rocket.SetEnemysRocket(rotation, bossRocket: false);
        if (age > 0)
        {
            rocket.Owner.Need<Body>().Freeze = Freeze.All;
            range.Game.Run(age);
        }
        range.Game.RunUntil(() => !rocket.IsAlive(), atMost: 3);
        Assert.Equal((missed, missed ? 1 : 0), (Player.HPPercentage == 1, Profile.GameStatistics.GetStat(GameStatistics.Stat.EnemyRocketsDodged)));
    }

    [Fact]
    public void An_enemys_rocket_turns_towards_the_player_until_a_freeze_ends_it()
    {
        using var range = Range();
        HomingRocket Launch()
        {
            var rocket = Templates.EnemyHomingRocket2D.Spawn(ShootingRange.Tank.Position + new Vector3(4, 0, 0)).Need<HomingRocket>();
            rocket.SetEnemysRocket(turretRotation: 50, bossRocket: false); // 40 degrees past the player
            return rocket;
        }
        Launch();
        range.Game.RunUntil(() => Player.HPPercentage < 1, atMost: 3);
        var rocket = Launch();
        range.Game.Run(0.2f);
        Gameplay.levelStateController.FreezeEnemies();
        Assert.False(rocket.IsAlive());
    }

    [Fact]
    public void A_guided_rocket_obeys_the_movement_stick_while_the_tank_stands()
    {
        using var range = Range();
        ShootingRange.Take(guidedRocket);
        var tank = ShootingRange.Tank.Position2D;
        range.Shoot(0.1f);
        var rocket = ShootingRange.Weapons.ActiveGuidedRocket!.Owner;
        foreach (var (key, way) in new[] { (Key.D, Vector2.UnitX), (Key.S, -Vector2.UnitY) })
        {
            Controls.SetKey(key, down: true);
            range.Game.Run(0.7f);
            Assert.True(Vector2.Dot(rocket.Up, way) > 0.95f, $"{key} leads to {rocket.Up}");
            Assert.InRange(Vector2.Distance(Camera.Main!.Owner.Position2D, rocket.Position2D), 0, 1.5f); // the view follows it
            Controls.SetKey(key, down: false);
        }
        Assert.Equal(tank, ShootingRange.Tank.Position2D);
    }

    [Fact]
    public void The_perks_add_shots_to_all_sides()
    {
        using var range = Range();
        ShootingRange.Take(cannon);
        GameplayCommons.PerksState!.AddPerk(PerksState.PerkType.BackwardsShot);
        GameplayCommons.PerksState!.AddPerk(PerksState.PerkType.SideShots);
        range.Shoot(0.25f);
        var ways = Stage.All<CannonBullet>().Select(ball => Vector2.Round(ball.Owner.Need<Body>().Velocity / 20));
        Assert.Equivalent(new Vector2[] { new(0, 1), new(0, -1), new(-1, 0), new(1, 0) }, ways);
        Assert.Equal(999, ShootingRange.Weapons.weaponsAmmo[(int)cannon]);
    }

    [Theory, InlineData(0.4f, 0.4f, false), InlineData(0.41f, 0, true), InlineData(-0.2f, 0.41f, true)]
    public void Mines_do_not_lie_on_each_other(float x, float y, bool accepted)
    {
        using var range = Range();
        ShootingRange.Take(mines);
        Plant();
        ShootingRange.Tank.Position2D += new Vector2(x, y);
        Plant();
        Assert.Equal(accepted ? 2 : 1, Stage.All<Mine>().Count);
        Assert.Equal(accepted ? 998 : 999, ShootingRange.Weapons.weaponsAmmo[(int)mines]);

        static void Plant()
        {
            ShootingRange.Weapons.SelectedWeaponController.ForceShot();
            ShootingRange.Weapons.Update(false);
        }
    }

    [Theory, InlineData(1, 0, 2), InlineData(6, 0, 4), InlineData(6, GlobalCommons.GRID_SIZE / 2, 4)]
    public void A_ricochet_shell_explodes_as_often_as_its_upgrade_allows_also_where_two_walls_meet(int level, float aside, int bursts)
    {
        using var range = Range();
        ShootingRange.Take(ricochet, level);
        var shell = Templates.RicochetBulletTemplate.Spawn(ShootingRange.Tank.Position + new Vector3(aside, 0, 0)).Need<RicochetBullet>();
        shell.Initialize(null, false, SimpleBullet.ShotDirection.Forward);
        var body = shell.Owner.Need<Body>();
        int turns = 0;
        for (float up = body.Velocity.Y; shell.IsAlive(); range.Game.Frames(1))
        {
            if (MathF.Sign(body.Velocity.Y) != MathF.Sign(up)) turns++;
            up = body.Velocity.Y;
        }
        Assert.Equal(bursts, turns + 1); // with the last one it ends
    }

    [Fact]
    public void Each_upgrade_makes_a_weapon_stronger_double_damage_doubles_that_and_the_shooter_is_spared()
    {
        using var range = Range();
        EnemyTankController.AdditionalBossHPMultiplier = 100;
        foreach (var weapon in playersWeapons)
        {
            float first = Strength(weapon, 1), last = first;
            for (int level = 2; level <= PlayerBalance.MaxWeaponUpgradeLevel; level++)
            {
                float strength = Strength(weapon, level);
                Assert.True(strength > 1.03f * last, $"{weapon} of level {level}: {strength} after {last}");
                last = strength;
            }
            Gameplay.levelStateController.ProcessDoubleDamagePickup();
            Assert.Equal((weapon, 2), (weapon, MathF.Round(Strength(weapon, 1) / first, 1)));
            Gameplay.levelStateController.DropDoubleDamage();
            Assert.Equal((weapon, 1), (weapon, Player.HPPercentage));
        }

        // What one shot does, or a second of a beam; the machinegun gets faster instead
        float Strength(WeaponTypes weapon, int level)
        {
            ShootingRange.Take(weapon, level);
            var target = range.Target(0, 1.5f);
            range.Shoot(weapon == machinegun ? 1.4f : 0.45f);
            foreach (var mine in Stage.All<Mine>()) mine.Owner.Position = target.TankBase.Position;
            range.Game.Run(0.6f);
            float damage = ShootingRange.DamageOf(target);
            target.Owner.Destroy();
            foreach (var shell in Stage.All<RicochetBullet>()) shell.Owner.Destroy(); // it would come back
            return weapon == machinegun ? damage : damage / (1000 - ShootingRange.Weapons.weaponsAmmo[(int)weapon]);
        }
    }

    [Fact]
    public void Shots_go_back_to_their_pool_once_and_make_no_garbage()
    {
        using var range = Range();
        ShootingRange.Take(triple);
        range.Target(0, 2);
        range.Shoot(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        range.Shoot(20);
        long perFrame = (GC.GetAllocatedBytesForCurrentThread() - before) / 1200;
        Assert.InRange(1000 - ShootingRange.Weapons.weaponsAmmo[(int)triple], 340, 360); // 0.05 s between shots become 0.06 s in steps of 0.02 s
        range.Game.Run(1);

        // One that lay in the pool twice would be handed out twice.
        for (int i = 0; i < 100; i++)
            Gameplay.objectPools.InitializeTripleBullet(ShootingRange.Tank.Position, 0, 0, null, 1, SimpleBullet.ShotDirection.Forward);
        Assert.Equal(100, Stage.All<TripleBullet>().Count);
        Assert.InRange(perFrame, 0, 4096);
    }

    [Fact]
    public void Only_a_living_tank_shoots_and_not_while_the_game_stands()
    {
        using var range = Range();
        foreach (var weapon in playersWeapons)
        {
            ShootingRange.Take(weapon);
            Assert.False(Shoots(stopped: true), $"{weapon} shoots");
            Assert.True(Shoots(stopped: false), $"{weapon} does not shoot");
        }
        Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage);
        foreach (var weapon in playersWeapons)
        {
            ShootingRange.Take(weapon);
            Assert.False(Shoots(stopped: false, seconds: 0.1f), $"a wreck shoots its {weapon}");
        }

        bool Shoots(bool stopped, float seconds = 1)
        {
            ref float ammo = ref ShootingRange.Weapons.weaponsAmmo[(int)ShootingRange.Weapons.selectedWeapon];
            float before = ammo;
            Gameplay.gamePaused = stopped;
            range.Shoot(seconds);
            Gameplay.gamePaused = false;
            range.Game.Frames(2);
            return ammo < before;
        }
    }

    [Fact]
    public void A_ricochet_shell_does_not_pass_the_steel_that_the_tank_touches()
    {
        using var range = Range([.. Enumerable.Range(1, 18).Select(column => (column, 11, '9'))]);
        ShootingRange.Take(ricochet);
        float wall = 10.5f * GlobalCommons.GRID_SIZE;
        for (float aside = 0.4f; aside < 0.7f; aside += 0.03f)
        {
            ShootingRange.Tank.Rotation = 0;
            ShootingRange.Tank.Position2D = new(10 * GlobalCommons.GRID_SIZE + aside, wall - 0.36f);
            range.Shoot(0.05f);
            for (int frame = 0; frame < 20; frame++, range.Game.Frames(1))
                Assert.All(Stage.All<RicochetBullet>(), shell => Assert.True(shell.Owner.Position.Y < wall + 0.05f));
        }
    }

    [Fact]
    public void One_release_is_one_shot_also_when_the_weapon_changes()
    {
        using var range = Range();
        ShootingRange.Take(ricochet);
        range.ReleaseNow();
        ShootingRange.Weapons.Update(isShooting: false);
        ShootingRange.Take(mines);
        ShootingRange.Weapons.Update(isShooting: false);
        Assert.Equal((1, 0), (Stage.All<RicochetBullet>().Count, Stage.All<Mine>().Count));
    }

    [Theory, InlineData("9400090709", false), InlineData("9400000709", true)]
    public void With_taps_a_guided_rocket_leaves_only_if_there_is_a_way(string row, bool leaves)
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.SimpleControlsChosen = true;
        game.StartLevel("9999999999", row, "9999999999");
        Gameplay.visibilityController!.RevealAllImmediate();
        game.Frames(2);
        game.Tap(Camera.Main!.WorldToScreen(new Vector3(7, 1, 0) * GlobalCommons.GRID_SIZE));
        ShootingRange.Take(guidedRocket);
        ShootingRange.Weapons.Update(isShooting: true);
        ShootingRange.Weapons.Update(isShooting: true);
        Assert.Equal(leaves, ShootingRange.Weapons.ActiveGuidedRocket.IsAlive());
    }
}
