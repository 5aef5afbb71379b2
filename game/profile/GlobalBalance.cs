using System.Diagnostics.CodeAnalysis;

namespace Bravura.Game;

/// <summary>Numbers of the whole game: obstacles, prizes, coins, controls.</summary>
public static class GlobalBalance
{
    // Overwritten by the remote configuration
    /// <summary>Factor on the coins of a level or prize, for watching an ad.</summary>
    public static int AFTER_LEVEL_AND_PRIZE_REWAD_MULTIPLIER;
    public static float UPGRADES_REWAD_MULTIPLIER_FROM, UPGRADES_REWAD_MULTIPLIER_TO;
    /// <summary>Factor on the shooting stick's dead zone while auto-aim is switched on.</summary>
    public static float AUTOAIM_DEADZONE_FACTOR;
    /// <summary>Before the coin shop, offers and prizes for ads appear.</summary>
    public static int LEVELS_COMPLETED_NEEDED_FOR_OFFERS;

    static int[] goldPacksAmount = [];

    static GlobalBalance() => Defaults();

    public static void Defaults()
    {
        AFTER_LEVEL_AND_PRIZE_REWAD_MULTIPLIER = 3;
        (UPGRADES_REWAD_MULTIPLIER_FROM, UPGRADES_REWAD_MULTIPLIER_TO) = (1.3f, 1.5f);
        AUTOAIM_DEADZONE_FACTOR = 1.75f;
        LEVELS_COMPLETED_NEEDED_FOR_OFFERS = 3;
        goldPacksAmount = [160000, 400000, 1000000, 2400000, 6000000];
    }

    public const int INF_LOOP_PREVENT_COUNTER = 1500;
    public const float DIALOG_FADE_TIME = 0.25f; // seconds
    /// <summary>Factor on the hit points of enemies that cannot drive.</summary>
    public const float turretHPCoeff = 2.5f;

    // Events of online matches
    public const byte NETPLAY_BULLETPATHEVENT = 1;
    public const byte NETPLAY_CANNONBULLETSHOTEVENT = 2;
    public const byte NETPLAY_CANNONBULLETEXPLODEDEVENT = 3;
    public const byte NETPLAY_EXPLOSIONEFFECTEVENT = 4;
    public const byte NETPLAY_BULLETSPACKEVENT = 5;
    public const byte NETPLAY_PLAYERKILLEDEVENT = 6;
    public const byte NETPLAY_RAILGUNSHOTEVENT = 7;
    public const byte NETPLAY_SOUNDEVENT = 9;
    public const byte NETPLAY_WAVE_EFFECT_EVENT = 10;
    public const byte NETPLAY_WEAPON_BONUS_SPAWN_EVENT = 11;
    public const byte NETPLAY_TURRET_SHIFT_EVENT = 12; // understood, but no game raises it
    public const byte NETPLAY_TELEPORT_EVENT = 13;
    public const byte NETPLAY_MATCHENDED_EVENT = 14; // raised, but not listened to: each game ends its match by itself
    public const byte NETPLAY_PLAYERKICK_EVENT = 15;
    public const byte NETPLAY_RESPAWN_REQUEST_EVENT = 16;
    public const byte NETPLAY_RESPAWN_RESPONSE_EVENT = 17;
    public const byte NETPLAY_CHAT_MESSAGE_EVENT = 18;
    public const byte NETPLAY_PORTAL_EVENT = 19;

    public const float BEAM_WEAPONS_DISTANCE = 9;
    public const float BULLETDISAPPEARDISTANCE = 6.2f;

    // Completed levels that open something
    public const int LEVELS_COMPLETED_NEEDED_FOR_PRIZE = 2;
    public const int ARENA_LEVEL_REQUIREMENT = 10;
    public const int SURVIVAL_LEVEL_REQUIREMENT = 20;

    // Coins
    public const string CURRENCY_NAME = "coins";
    public const int COINVALUE_BRONZE = 5;
    public const int COINVALUE_GOLDEN = 20;
    public const int COINVALUE_PLATINUM = 50;
    public const float GLOBAL_PRICES_COEFFICIENT = 0.3251953125f;
    public const float GLOBAL_INCOME_COEFFICIENT = 0.12195f;
    public const float ARENA_ADDITIONAL_INCOME_COEFFICIENT = 1.25f;

    // Controls
    public const float DEFAULT_CONTROLS_SENSITIVITY_COEFFICIENT = 0.7f;
    public const float CONTROLS_SENSITIVITY_MAX = 1;
    public const float CONTROLS_SENSITIVITY_MIN = 0.3f;
    public const float CONTROLS_SENSITIVITY_STEP = 0.1f;
    public const float DEFAULT_ANALOG_MAX_INCHES = 0.38f;
    public const float ANALOG_MAX_MIN = 40;
    public const float ANALOG_MAX_MAX = 350;

    /// <summary>The wait for the free prize at each prize level; the last one stays. In seconds.</summary>
    public static readonly int[] PrizeIntervalsSeconds = [0, 1800, 3600, 7200, 10800, 14400, 18000];

    static int Level => App.SelectedLevelBalanceFactor;

    public static float GetExplBarrelDamage() => Player.MaxHP / 4;

    public static float GetExplBarrelHP() => Math.Min(Level, 15) + 6;
    public static float GetSpawnerHP() => 20 + (Level - 1) * 2.6f;
    public static float GetCrateHP() => 6;
    public static float GetWallHP() => Level + 9;
    public static float GetWoodenWallHP() => Level + 19;
    public static float GetSpecWallHP() => 10 + (Level - 1) * 0.75f;
    public static float GetHarderWallHP() => Level + 19;
    public static float GetCrackedIndestrWallHP() => Level + 19;

    /// <summary>Coins in the five packs of the shop. Takes only a full set of five.</summary>
    public static int[] GoldPacksAmounts
    {
        get => goldPacksAmount;
        set
        {
            if (value is { Length: 5 }) goldPacksAmount = value;
        }
    }

    /// <summary>A little more in every pack, for a tap on floating cash.</summary>
    public static void ApplyGoldPacksMod()
    {
        for (int i = 0; i < goldPacksAmount.Length; i++) goldPacksAmount[i] = (int)(goldPacksAmount[i] * 105L / 100);
    }

    /// <summary>Negative once the prize is due.</summary>
    public static TimeSpan GetTimeLeftForPrize(bool initialCheck)
    {
        var wait = TimeSpan.FromSeconds(PrizeIntervalsSeconds[Math.Min(Profile.PrizeLevel, PrizeIntervalsSeconds.Length - 1)]);
        var left = Profile.LastTimeGotPrize + wait - Clock.Now;
        if (!initialCheck || left <= wait + TimeSpan.FromMinutes(1)) return left;

        // The clock went back: wait once from now on, not until the old time comes again.
        Profile.LastTimeGotPrize = Clock.Now;
        return wait;
    }

    /// <summary>For loops that should have ended long ago.</summary>
    [DoesNotReturn]
    public static void ThrowInfLoopExceptionAndGoToMainMenu()
    {
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_MAINMENU);
        throw new InvalidOperationException("INFLOOP");
    }
}
