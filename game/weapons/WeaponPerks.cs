using static Bravura.Game.PerksState;
using static Bravura.Game.SimpleBullet;

namespace Bravura.Game;

/// <summary>What the player's perks do to weapons.</summary>
static class WeaponPerks
{
    static readonly ShotDirection[] forward = [ShotDirection.Forward], withBack = [ShotDirection.Forward, ShotDirection.Backward],
        withSides = [ShotDirection.Forward, ShotDirection.Left, ShotDirection.Right], all = [.. withBack, ShotDirection.Left, ShotDirection.Right];

    /// <summary>The directions in which a weapon shoots at once: forward, and those that the player's perks add.</summary>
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

    /// <summary>Seconds between two shots of the player, given those without perks.</summary>
    public static float Interval(float seconds) => HasPerk(PerkType.ShootingSpeed) ? seconds * ShootingSpeedMultiplier : seconds;

    /// <summary>Factor for a shot's speed: perks speed up the player's shots and slow down those of enemies.</summary>
    public static float Speed(bool playersShot)
    {
        if (playersShot) return HasPerk(PerkType.FastBullets) ? FastBulletsMultiplier : 1;
        return HasPerk(PerkType.SlowEnemyBullets) ? SlowEnemyBulletsMultiplier : 1;
    }
}
