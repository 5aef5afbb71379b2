using static Bravura.Game.PerksState;
using static Bravura.Game.SimpleBullet;

namespace Bravura.Game;

/// <summary>What the player's perks do to weapons.</summary>
static class WeaponPerks
{
    static readonly ShotDirection[] forward = [ShotDirection.Forward], withBack = [ShotDirection.Forward, ShotDirection.Backward],
        withSides = [ShotDirection.Forward, ShotDirection.Left, ShotDirection.Right], all = [.. withBack, ShotDirection.Left, ShotDirection.Right];

    /// <summary>Where a shot leaves the turret. Only the player's perks add to the one forward.</summary>
    public static ShotDirection[] Directions(bool playersShot)
    {
        if (!playersShot) return forward;
        if (HasPerk(PerkType.BackwardsShot)) return HasPerk(PerkType.SideShots) ? all : withBack;
        return HasPerk(PerkType.SideShots) ? withSides : forward;
    }

    /// <summary>The damage of a player's shot.</summary>
    public static float Damage(float damage)
    {
        if (HasPerk(PerkType.DamageUp)) damage *= DamageUpMultiplier;
        if (HasPerk(PerkType.Rage) && Player.HPPercentage <= RageThreshold) damage *= RageMultiplier;
        return damage;
    }

    /// <summary>The damage of a player's shot, from a table by the weapon's level.</summary>
    public static float Damage(float[] byLevel, WeaponTypes weapon) => Damage(byLevel[Gameplay.weaponsController.weaponsLevels[(int)weapon]]);

    /// <summary>Between two shots of the player.</summary>
    public static float Interval(float seconds) => HasPerk(PerkType.ShootingSpeed) ? seconds * ShootingSpeedMultiplier : seconds;

    /// <summary>Of a shot's speed: fast ones of the player, slow ones of enemies.</summary>
    public static float Speed(bool playersShot)
    {
        if (playersShot) return HasPerk(PerkType.FastBullets) ? FastBulletsMultiplier : 1;
        return HasPerk(PerkType.SlowEnemyBullets) ? SlowEnemyBulletsMultiplier : 1;
    }
}
