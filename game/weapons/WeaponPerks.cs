using static Bravura.Game.PerksState;

namespace Bravura.Game;

/// <summary>What the player's perks do to weapons.</summary>
static class WeaponPerks
{
    public static bool Has(PerkType perk) => GameplayCommons.PerksState?.IsPerkActive(perk) == true;

    /// <summary>The damage of a player's shot.</summary>
    public static float Damage(float damage)
    {
        if (Has(PerkType.DamageUp)) damage *= DamageUpMultiplier;
        if (Has(PerkType.Rage) && GameplayCommons.Instance.playersTankController.HPPercentage <= RageThreshold) damage *= RageMultiplier;
        return damage;
    }

    /// <summary>Between two shots of the player.</summary>
    public static float Interval(float seconds) => Has(PerkType.ShootingSpeed) ? seconds * ShootingSpeedMultiplier : seconds;

    /// <summary>Of a shot's speed: fast ones of the player, slow ones of enemies.</summary>
    public static float Speed(bool playersShot)
    {
        if (playersShot) return Has(PerkType.FastBullets) ? FastBulletsMultiplier : 1;
        return Has(PerkType.SlowEnemyBullets) ? SlowEnemyBulletsMultiplier : 1;
    }
}
