using System.Numerics;
using static Bravura.Game.PerksState.PerkType;

namespace Bravura.Tests;

/// <summary>The same little scene is played without the perk and with it. WeaponTests cover the perks that add shots.</summary>
public class PerkTests
{
    [Theory]
    [InlineData(AmmoUp, 1.5f), InlineData(ArmorUp, 1.5f), InlineData(DamageUp, 1.5f), InlineData(Rage, 1.8f)]
    [InlineData(FastBullets, 1.5f), InlineData(ShootingSpeed, 1 / 0.75f), InlineData(MoreCoins, 1.5f)]
    [InlineData(SlowEnemies, 0.75f), InlineData(SlowEnemyBullets, 0.75f), InlineData(ShortsightedEnemies, 0.7f)]
    [InlineData(XRayVision, 1.2f), InlineData(FireBullets, 2)]
    public void A_perk_changes_its_value_by_the_promised_factor(PerksState.PerkType perk, float factor) =>
        Assert.Equal(factor, Measure(perk, taken: true) / Measure(perk, taken: false), 0.1f);

    [Fact]
    public void Rage_waits_until_the_tank_is_badly_hurt() =>
        Assert.Equal(Measure(Rage, taken: false), Measure(Rage, taken: true, health: 0.25f), 0.01f);

    static float Measure(PerksState.PerkType perk, bool taken, float health = 0.15f)
    {
        using var range = new ShootingRange();
        var game = range.Game;
        ShootingRange.Take(WeaponTypes.minigun);
        if (taken) GameplayCommons.PerksState!.AddPerk(perk);
        if (perk == Rage) Player.ApplyDamageAndCheckDead((1 - health) * Player.MaxHP / Player.DamageMultiplier, DamageTypes.bulletDamage);
        float Ammo() => ShootingRange.Weapons.weaponsAmmo[(int)WeaponTypes.minigun];
        static float ShotSpeed() => Stage.First<SimpleBullet>()!.Owner.Need<Body>().Velocity.Length();
        switch (perk)
        {
            case AmmoUp: return Ammo();
            case ArmorUp: return Player.MaxHP * Player.HPPercentage;
            case DamageUp or Rage or FireBullets:
                var target = range.Target(0, 2);
                range.Hold(true);
                game.RunUntil(() => target.HpPercentage < 1);
                return perk != FireBullets ? ShootingRange.DamageOf(target) : target.ObjectOnFireProcessor.IsOnFire ? 2 : 1;
            case FastBullets:
                range.Hold(true);
                game.RunUntil(() => Stage.First<SimpleBullet>() != null);
                return ShotSpeed();
            case ShootingSpeed:
                ShootingRange.Take(WeaponTypes.shotgun);
                range.Shoot(15);
                return 1000 - ShootingRange.Weapons.weaponsAmmo[(int)WeaponTypes.shotgun];
            case MoreCoins:
                BonusesSpawner.SpawnCoinsBonus(ShootingRange.Tank.Position, 500, increaseCoinCount: false);
                game.Run(3);
                return Gameplay.levelStateController.currentGameStats.MoneyCollected;
            case SlowEnemyBullets:
                Enemy(EnemyTankController.EnemyTypes.turret, 2);
                game.RunUntil(() => Stage.First<SimpleBullet>() != null, atMost: 30);
                return ShotSpeed();
            case SlowEnemies:
                var tank = Enemy(EnemyTankController.EnemyTypes.tank, 7);
                game.Frames(1);
                tank.ApplyDamage(0.01f, DamageTypes.bulletDamage);
                return Enumerable.Range(0, 240).Max(_ =>
                {
                    game.Frames(1);
                    return tank.GetRigidBody2D()!.Velocity.Length();
                });
            case ShortsightedEnemies:
                var watcher = Enemy(EnemyTankController.EnemyTypes.turret, 7);
                game.Run(2);
                return watcher.SightDistance;
            default:
                ShootingRange.Tank.Position += new Vector3(0.3f, 0.3f, 0);
                game.Run(1);
                return MathF.Sqrt(1 - Gameplay.visibilityController!.UncoverPercentage); // the radius of the cleared ground
        }
    }

    static EnemyTankController Enemy(EnemyTankController.EnemyTypes type, float distance)
    {
        var enemy = Templates.enemyTankTemplate.Spawn(ShootingRange.Tank.Position + new Vector3(distance, 0, 0)).Need<EnemyTankController>();
        enemy.InitializeEnemy(type, WeaponTypes.machinegun, isBoss: false);
        return enemy;
    }
}
