using static Bravura.Game.PerksState.PerkType;

namespace Bravura.Game;

/// <summary>The perks that help the player in this level, and which ones are offered next.</summary>
public class PerksState
{
    public enum PerkType
    {
        AmmoUp, ArmorUp, BackwardsShot, DamageUp, FastBullets, FireBullets, MoreCoins, Rage, ShootingSpeed,
        SideShots, SlowEnemies, SlowEnemyBullets, ShortsightedEnemies, XRayVision,
    }

    const int PerksInOffer = 3;
    static readonly PerkType[] all = Enum.GetValues<PerkType>();

    // How much each perk changes; the remote settings overwrite these
    public static float AmmoUpMultiplier = 1.5f, ArmorUpMultiplier = 1.5f, DamageUpMultiplier = 1.5f, FastBulletsMultiplier = 1.5f, MoreCoinsMultiplier = 1.5f;
    public static float ShootingSpeedMultiplier = 0.75f, SlowEnemiesMultiplier = 0.75f, SlowEnemyBulletsMultiplier = 0.75f;
    public static float ShortsightedEnemiesMultiplier = 0.7f, XRayVisionRangeMultiplier = 1.2f;
    /// <summary>Share of hit points at which rage begins.</summary>
    public static float RageThreshold = 0.2f;
    public static float RageMultiplier = 1.8f;

    /// <summary>Can be set, but changes nothing: <see cref="LevelsCompletedRequiredForPerks"/> decides who gets perks.</summary>
    public static bool EnablePerks = true;
    public static int LevelsCompletedRequiredForPerks = 4, PerksPerDay = 3, PerksPerRewad = 5;
    /// <summary>How many of the perks offered last are left out of the next offer.</summary>
    public static int MaxIssuedPerksQueueSize = 9;

    /// <summary>Hits of these kinds set enemies on fire with <see cref="FireBullets"/>.</summary>
    public static readonly HashSet<DamageTypes> OnFirePerkDamageTypes =
        [DamageTypes.bulletDamage, DamageTypes.laserDamage, DamageTypes.railgunDamage, DamageTypes.shockDamage];

    static PerkType[] latestIssuedPerks = []; // oldest first

    /// <summary>So many of the player's perks were spent on this level.</summary>
    public int Paid;
    /// <summary>A bit for each.</summary>
    int activePerksMask;

    /// <summary>Does it help in the level that is being played?</summary>
    public static bool HasPerk(PerkType perkType) => GameplayCommons.PerksState?.IsPerkActive(perkType) == true;

    public bool IsPerkActive(PerkType perkType) => (activePerksMask & 1 << (int)perkType) != 0;
    public void Reset() => activePerksMask = 0;

    public void AddPerk(PerkType perkType)
    {
        activePerksMask |= 1 << (int)perkType;
        if (perkType == ArmorUp) Player.ActivateArmorUpPerk();
        else if (perkType == AmmoUp) Gameplay.weaponsController.ActivateAmmoUpPerk();
    }

    /// <summary>Survival has neither coins to pick up nor fog.</summary>
    static PerkType[] Useful => Mode == GameplayMode.SurvivalLevel ? [.. all.Except([MoreCoins, XRayVision])] : all;

    /// <summary>Three perks to choose from, none of the latest offers among them.</summary>
    public static List<PerkType> GetPerksToIssue()
    {
        ForgetOldOffers(); // the remote settings may have shortened the queue since
        var perks = Useful.Except(latestIssuedPerks).ToList();
        Dice.Shuffle(perks);
        perks.RemoveRange(PerksInOffer, perks.Count - PerksInOffer);
        RegisterPerks(perks);
        return perks;
    }

    public static void RegisterPerks(List<PerkType> perks)
    {
        latestIssuedPerks = [.. latestIssuedPerks, .. perks];
        ForgetOldOffers();
    }

    static void ForgetOldOffers()
    {
        int kept = Math.Clamp(MaxIssuedPerksQueueSize, 0, Useful.Length - PerksInOffer); // there must be something left to offer
        latestIssuedPerks = [.. latestIssuedPerks.TakeLast(kept)];
    }
}
