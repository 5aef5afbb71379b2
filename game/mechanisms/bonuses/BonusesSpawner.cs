using static Bravura.Game.BonusController;
using static Bravura.Game.BonusController.BonusType;
using static Bravura.Game.GlobalBalance;

namespace Bravura.Game;

/// <summary>Decides what lies where something broke, and makes it appear.</summary>
public static class BonusesSpawner
{
    const float EnemyNearDistance = 7, AmmoLow = 0.66f;

    static readonly GameplayMode[] NoCoinsModes = [GameplayMode.SurvivalLevel, GameplayMode.EditorLevel, GameplayMode.CustomLevel, GameplayMode.SkirmishLevel];
    static readonly GameplayMode[] NoMapRevealModes = NoCoinsModes;

    static readonly Dictionary<BonusType, (TemplateInfo Flat, TemplateInfo Tilted)> templates = new()
    {
        [healthBonus] = (Templates.HealthBonus2D, Templates.healthBonusTemplate),
        [freezeBonus] = (Templates.FreezeBonus2D, Templates.freezeBonusTemplate),
        [bombBonus] = (Templates.BombBonus2D, Templates.bombBonusTemplate),
        [revealMapBonus] = (Templates.RevealMapBonus2D, Templates.revealMapBonusTemplate),
        [doubleDamageBonus] = (Templates.DoubleDamageBonus2D, Templates.doubleDamageBonusTemplate),
        [invisibilityBonus] = (Templates.InvisibilityBonus2D, Templates.invisibilityBonusTemplate),
        [ShotgunAmmoBonus] = (Templates.ShotgunAmmoBonus2D, Templates.shotgunAmmoBonus),
        [MinigunAmmoBonus] = (Templates.MinigunAmmoBonus2D, Templates.minigunAmmoBonus),
        [CannonAmmoBonus] = (Templates.CannonAmmoBonus2D, Templates.cannonAmmoBonus),
        [HomingRocketAmmoBonus] = (Templates.HomingRocketAmmoBonus2D, Templates.homingRocketAmmoBonus),
        [LaserAmmoBonus] = (Templates.LaserAmmoBonus2D, Templates.laserAmmoBonus),
        [GuidedRocketAmmoBonus] = (Templates.GuidedRocketAmmoBonus2D, Templates.guidedRocketAmmoBonus),
        [RailgunAmmoBonus] = (Templates.RailgunAmmoBonus2D, Templates.railgunAmmoBonus),
        [MinesAmmoBonus] = (Templates.MineAmmoBonus2D, Templates.minesAmmoBonus),
        [RicochetAmmoBonus] = (Templates.RicochetAmmoBonus2D, Templates.RicochetAmmoBonus),
        [ShockAmmoBonus] = (Templates.ShockAmmoBonus2D, Templates.ShockAmmoBonus),
        [TripleAmmoBonus] = (Templates.TripleAmmoBonus2D, Templates.TripleAmmoBonus),
        [FlamethrowerAmmoBonus] = (Templates.FlamethrowerAmmoBonus2D, Templates.FlamethrowerAmmoBonus),
        [skirmishModeArmorBonus] = (Templates.SkirmishArmorBonus, Templates.SkirmishArmorBonus),
        [skirmishModeSpeedBonus] = (Templates.SkirmishSpeedBonus, Templates.SkirmishSpeedBonus),
    };

    /// <summary>What the crates of a match hold. Each entry is equally likely.</summary>
    static readonly BonusType[] matchBag =
    [
        healthBonus, healthBonus, healthBonus, healthBonus, doubleDamageBonus, doubleDamageBonus, invisibilityBonus, invisibilityBonus,
        ShotgunAmmoBonus, MinigunAmmoBonus, CannonAmmoBonus, bombBonus,
    ];

    public static bool IsNoCoinsMode => NoCoinsModes.Contains(Mode);
    public static bool IsNoMapRevealMode => NoMapRevealModes.Contains(Mode);

    // --- one pickup ---

    /// <summary>What the player needs most is the likeliest.</summary>
    public static void SpawnRandomBonus(Vector3 position, List<BonusType>? typesList = null)
    {
        if (Session is { } match)
        {
            InstantiateBonus(position, Dice.Pick(MatchBag(match.PrivateRoomMode)));
            return;
        }
        var eligibleAmmo = GetEligibleWeaponAmmoBonuses();
        var bag = typesList ?? FillBag(position.XY(), eligibleAmmo);
        if (bag.Count == 0) return;
        var type = Dice.Pick(bag);
        if (!IsNoCoinsMode && Gameplay.enemiesTracker.AllEnemies.Count == 0) type = coinBonus; // nobody is left to fight
        if (type == revealMapBonus && Gameplay.enemiesTracker.CheckRevealMapBonusPresent()) type = GetFailsafeBonusType(eligibleAmmo);
        if (Mode == GameplayMode.TutorialLevel) type = coinBonus;
        InstantiateBonus(position, type);
    }

    internal static List<BonusType> MatchBag(bool privateRoom)
    {
        bool invisibility = privateRoom
            ? NetplayMultiplayerController.MULTIPLAYER_INVISIBILITY_PRIVATEROOMS
            : NetplayMultiplayerController.MULTIPLAYER_INVISIBILITY_PUBLICROOMS;
        return [.. matchBag.Where(type => invisibility || type != invisibilityBonus)];
    }

    /// <summary>Each entry is equally likely.</summary>
    internal static List<BonusType> FillBag(Vector2 position, List<WeaponTypes> eligibleAmmo)
    {
        var bag = new List<BonusType>();
        void Add(int count, params ReadOnlySpan<BonusType> types)
        {
            for (int i = 0; i < count; i++) bag.AddRange(types);
        }

        float health = Player.HPPercentage;
        if (Profile.LevelsCompleted > 6 && health > 0.5f) Add(1, bombBonus);
        if (IsNoCoinsMode) Add(2, freezeBonus, invisibilityBonus, doubleDamageBonus);
        else Add(5, coinBonus);
        if (!IsNoMapRevealMode && Gameplay.visibilityController!.UncoverPercentage > 0.25f) Add(3, revealMapBonus);
        if (Gameplay.enemiesTracker.AllEnemies.Exists(enemy => IsNear(enemy.TankBase!.Position2D)))
            Add(2, freezeBonus, invisibilityBonus, doubleDamageBonus);
        Add(health switch
        {
            <= PlayersTankController.EXTREMELY_LOW_PLAYER_HP_TRESHHOLD => 27,
            <= PlayersTankController.LOW_PLAYER_HP_TRESHHOLD => 23,
            < 0.9f => 4,
            _ => 0,
        }, healthBonus);
        if (eligibleAmmo.Count > 0)
            for (int i = 0; i < 3; i++) Add(1, WeaponTypeToBonusType(Dice.Pick(eligibleAmmo)));
        return bag;

        bool IsNear(Vector2 enemy) => MathF.Abs(enemy.X - position.X) < EnemyNearDistance && MathF.Abs(enemy.Y - position.Y) < EnemyNearDistance;
    }

    /// <summary>Owned weapons that run low, or all of them where there are no coins.</summary>
    public static List<WeaponTypes> GetEligibleWeaponAmmoBonuses()
    {
        var eligible = new List<WeaponTypes>();
        var levels = Gameplay.weaponsController.WeaponsLevels;
        for (int weapon = 1; weapon < levels.Length; weapon++)
            if (!PlayerBalance.PlayerUnavailableWeaponIndexesList.Contains(weapon) && levels[weapon] > 0
                && (IsNoCoinsMode || Gameplay.weaponsController.GetAmmoPercentageForWeapon((WeaponTypes)weapon) < AmmoLow)) eligible.Add((WeaponTypes)weapon);
        return eligible;
    }

    public static BonusType WeaponTypeToBonusType(WeaponTypes weapon) =>
        ammoBonusToWeaponType.ContainsValue(weapon)
            ? ammoBonusToWeaponType.First(ammo => ammo.Value == weapon).Key
            : throw new ArgumentException($"uneligible weapon ammo bonus type: {weapon}");

    /// <summary>What to drop in place of a map pickup while another one lies in the level.</summary>
    public static BonusType GetFailsafeBonusType(List<WeaponTypes> eligibleAmmo)
    {
        if (!IsNoCoinsMode) return coinBonus;
        if (Dice.Value > 0.8f) return bombBonus;
        return eligibleAmmo.Count > 0 && Dice.Value > 0.25f ? WeaponTypeToBonusType(Dice.Pick(eligibleAmmo)) : healthBonus;
    }

    public static void SpawnSpecificBonus(Vector3 position, BonusType type) => InstantiateBonus(position, type);

    public static void InstantiateBonus(Vector3 position, BonusType type)
    {
        if (type == coinBonus) SpawnCoinsBonus(position, MoneyLootCounter.GetCrateCoinsLoot(), increaseCoinCount: true);
        else if (!templates.TryGetValue(type, out var twins)) return;
        else if (type == FlamethrowerAmmoBonus) Templates.ForLook(twins.Flat, twins.Tilted).Spawn(position); // not shared: in a match only this player sees it
        else MatchObjects.Spawn(twins.Flat, twins.Tilted, position);
    }

    // --- coins ---

    /// <summary>Scatters coins of that worth. If they would be too few, large ones are changed into small ones.</summary>
    public static void SpawnCoinsBonus(Vector3 position, int moneyEquivalent, bool increaseCoinCount)
    {
        if (IsNoCoinsMode) return;
        if (PerksState.HasPerk(PerksState.PerkType.MoreCoins))
            moneyEquivalent = (int)MathF.Ceiling(PerksState.MoreCoinsMultiplier * moneyEquivalent);
        var (platinum, golden, bronze) = SplitMoney(moneyEquivalent, atLeast: increaseCoinCount ? 12 : 3);
        Throw(platinum, platinumCoinBonus);
        Throw(golden, goldenCoinBonus);
        Throw(platinum + golden == 0 ? Math.Max(bronze, 1) : bronze, bronzeCoinBonus);

        void Throw(int count, BonusType type)
        {
            for (int i = 0; i < count; i++) Gameplay.objectPools.InitializeCoin(position.AtZ(0), type);
        }
    }

    /// <summary>As few coins as make up the sum, but no fewer than asked for if it suffices. Changing a platinum coin loses a little.</summary>
    internal static (int Platinum, int Golden, int Bronze) SplitMoney(int money, int atLeast)
    {
        int platinum = money / COINVALUE_PLATINUM, rest = money % COINVALUE_PLATINUM;
        int golden = rest / COINVALUE_GOLDEN, bronze = rest % COINVALUE_GOLDEN / COINVALUE_BRONZE;
        while (platinum + golden + bronze < atLeast)
        {
            if (golden > 0) (golden, bronze) = (golden - 1, bronze + COINVALUE_GOLDEN / COINVALUE_BRONZE);
            else if (platinum > 0) (platinum, golden) = (platinum - 1, golden + COINVALUE_PLATINUM / COINVALUE_GOLDEN);
            else break;
        }
        return (platinum, golden, bronze);
    }
}
