namespace Bravura.Game;

/// <summary>The perks that help in this level.</summary>
public partial class PerksState
{
    public enum PerkType
    {
        AmmoUp, ArmorUp, BackwardsShot, DamageUp, FastBullets, FireBullets, MoreCoins, Rage, ShootingSpeed, SideShots, SlowEnemies, SlowEnemyBullets, ShortsightedEnemies, XRayVision,
    }

    public static int LevelsCompletedRequiredForPerks = 1000, PerksPerDay = 3, PerksPerRewad = 5;
    public int activePerksMask;
    public void AddPerk(PerkType perkType) => activePerksMask |= 1 << (int)perkType;
    public bool IsPerkActive(PerkType perkType) => (activePerksMask & 1 << (int)perkType) != 0;
    public void Reset() => activePerksMask = 0;
}
