namespace Bravura.Game;

/// <summary>The perks that help in this level.</summary>
public partial class PerksState
{
    public enum PerkType
    {
        AmmoUp, ArmorUp, BackwardsShot, DamageUp, FastBullets, FireBullets, MoreCoins, Rage, ShootingSpeed, SideShots, SlowEnemies, SlowEnemyBullets, ShortsightedEnemies, XRayVision,
    }

    public static float AmmoUpMultiplier = 1.5f, DamageUpMultiplier = 1.5f, FastBulletsMultiplier = 1.5f, ShootingSpeedMultiplier = 0.75f;
    public static float SlowEnemyBulletsMultiplier = 0.75f, RageThreshold = 0.2f, RageMultiplier = 1.8f;
    public static int LevelsCompletedRequiredForPerks = 1000, PerksPerDay = 3, PerksPerRewad = 5;
    public int activePerksMask;
    public void AddPerk(PerkType perkType) => activePerksMask |= 1 << (int)perkType;
    public bool IsPerkActive(PerkType perkType) => (activePerksMask & 1 << (int)perkType) != 0;
    public void Reset() => activePerksMask = 0;

    public static float ArmorUpMultiplier = 1.5f;
}
