namespace Bravura.Game;

/// <summary>Where the program begins.</summary>
public static class TankGame
{
    /// <summary>Tells the engine what this game is made of. Once, before any object exists.</summary>
    public static void Prepare()
    {
        PhysicsLayers.Define();
        SortingLayers.Define();
        Blueprints.Read(typeof(TankGame).Assembly);
        LocalizationManager.Reset();
        GameLoop.OwesSomething = static () => GameplayCommons.instance.IsAlive() && GameplayCommons.instance.HurryToResults();

        // Tuning, before the remote settings overwrite it
        GlobalGameStats.Defaults();
        GlobalBalance.Defaults();
        PlayerBalance.Defaults();
        EnemiesBalance.Defaults();
        ProgressIndicatorHelper.Defaults();
        AsyncRestCaller.Defaults();
        EnemyWeapons.Check();
    }

    /// <summary>The level into which the game boots instead of the main menu.</summary>
    public static int? LevelToStart;
    /// <summary>The look in which the game boots, whatever was saved. Then a new player is not asked for it.</summary>
    public static bool? TiltedAtStart;
    /// <summary>The device's language holds for this run, whatever was chosen in the settings before.</summary>
    public static bool LanguageIsGiven;
    /// <summary>The start option --switches: the campaign plays the versions of its levels that have switches.</summary>
    public static bool StartsWithSwitches;

    /// <summary>Called just before the window opens: meanwhile, other cores prepare what the first scene would have to wait for.</summary>
    public static void WarmUp()
    {
        Warmup.CompileInBackground(typeof(TankGame).Assembly, typeof(Stage).Assembly);
        Warmup.MakeLettersInBackground();
        Warmup.StudyInBackground(typeof(LightingSettings), typeof(PromoDialogOffers), typeof(ShopPromos), typeof(MultiplayerGameBalance),
            typeof(MultiplayerVersionBlocksData), typeof(ProfilesCollection), typeof(SettingsProfileData), typeof(AdsProfileData));
    }

    public static void Start(string scene = Scenes.SCENECODE_GAMELOADING)
    {
        Prepare();
        Stage.Load(scene);
    }
}
