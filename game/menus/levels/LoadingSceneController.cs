using static Bravura.Game.GameStatistics;

namespace Bravura.Game;

/// <summary>The loading screen before a level. What its mascot says also lies over the level while that is being built.</summary>
public class LoadingSceneController : Component
{
    public enum TankmanPhraseType { Stat, Tip }

    static readonly (Stat Stat, string Key)[] StatsPhrases =
    [
        (Stat.BarrelsExploded, "StatTip1Pt1"),
        (Stat.BiggestCombo, "StatTip2Pt1"),
        (Stat.BonusCratesPopped, "StatTip3Pt1"),
        (Stat.CoinsCollected, "StatTip4Pt1"),
        (Stat.EnemyRocketsDodged, "StatTip5Pt1"),
        (Stat.SpawnersDestroyed, "StatTip6Pt1"),
        (Stat.TanksDestroyed, "StatTip7Pt1"),
        (Stat.TowersDestroyed, "StatTip8Pt1"),
    ];
    static readonly int[] neverQuoted = [4, 9, 13, 17, 26, 191, 666]; // unlucky somewhere in the world
    static readonly int[] tips = [1, 2, 3, 4, 5, 6, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19], tipsForSticks = [3, 5, 6, 13, 15];

    static readonly List<string> TipsPool = [];
    static TankmanPhraseType currentTankmanPhraseType = TankmanPhraseType.Tip;
    static int currentTankmanPhraseID; // index in TipsPool or StatsPhrases

    Picture TankmanImage = null!;
    float transferTimeout; // seconds
    bool proceededToGameplay;

    /// <summary>Where the picture ends up: above the mascot, or in the middle before the tutorial, which shows none.</summary>
    public static Vector2 ImagePlace => Mode == GameplayMode.TutorialLevel ? default : new(30, 71);

    protected override void Started()
    {
        PopulateTips();
        transferTimeout = Mode switch
        {
            GameplayMode.TutorialLevel => 3,
            GameplayMode.RegularLevel => App.RemoteConfigReader.SettingsProfile.gpl_lndg_bs + App.SelectedLevel / 75f,
            GameplayMode.SkirmishLevel => 0,
            _ => App.RemoteConfigReader.SettingsProfile.gpl_lndg_bs,
        };

        var loadingImage = Owner.Need<Picture>("LoadingImage");
        if (Mode == GameplayMode.SkirmishLevel) loadingImage.Alpha = 0;
        else SinkAndGrow(loadingImage.Rect);

        TankmanImage = Owner.Need<Picture>("TankmanImage");
        foreach (var part in (Picture[])[TankmanImage, Owner.Need<Picture>("TipBubble")])
        {
            part.Alpha = 0;
            if (Mode != GameplayMode.TutorialLevel) part.FadeTo(1, 0.25f).Delay(0.25f);
        }

        InitializePhrase();
        var tip = Owner.Need<Label>("TipText");
        LocalizedText.Show(tip.Owner, GetCurrentTankmanPhrase());
        tip.Alpha = 0;
        tip.FadeTo(1, 0.25f).Delay(0.5f);
    }

    void SinkAndGrow(Rect image)
    {
        float duration = transferTimeout + 0.17f;
        image.Position = ImagePlace + new Vector2(0, 6);
        image.MoveYTo(ImagePlace.Y, duration).Ease(Ease.Linear);
        image.Owner.Scale = 0.95f;
        image.Owner.ScaleTo(1, duration).Ease(Ease.Linear);
    }

    protected override void Update()
    {
        if (proceededToGameplay || Clock.SceneTime < transferTimeout) return;
        proceededToGameplay = true;
        App.SetLoadingGO(Owner.Need("PauseItems"));
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_GAMEPLAY, immediate: true);
    }

    // --- the mascot's words ---

    static void PopulateTips()
    {
        TipsPool.Clear();
        foreach (int tip in tips)
            if (!Profile.UseSimpleControls || !tipsForSticks.Contains(tip)) TipsPool.Add(Localized($"TankmanTipText{tip}"));
    }

    /// <summary>Picks what the mascot says, a tip or a statistic: never the same as at the load before.</summary>
    void InitializePhrase()
    {
        var previous = (currentTankmanPhraseType, currentTankmanPhraseID);
        do
        {
            currentTankmanPhraseType = Dice.Value <= 0.5f ? TankmanPhraseType.Tip : TankmanPhraseType.Stat;
            currentTankmanPhraseID = Dice.Range(0, currentTankmanPhraseType == TankmanPhraseType.Tip ? TipsPool.Count : StatsPhrases.Length);
            if (currentTankmanPhraseType == TankmanPhraseType.Stat
                && !IsWorthTelling(Profile.GameStatistics.GetStat(StatsPhrases[currentTankmanPhraseID].Stat)))
                (currentTankmanPhraseType, currentTankmanPhraseID) = (TankmanPhraseType.Tip, Dice.Range(0, TipsPool.Count));
        }
        while (previous == (currentTankmanPhraseType, currentTankmanPhraseID));
        if (LevelResultsController.REMOVE_TANKMAN) TankmanImage.Enabled = false;
    }

    static bool IsWorthTelling(int value) => value > 1 && !neverQuoted.Contains(value);

    /// <summary>What the mascot says during this load.</summary>
    public static string GetCurrentTankmanPhrase()
    {
        if (Mode == GameplayMode.TutorialLevel) return "";
        if (currentTankmanPhraseType == TankmanPhraseType.Tip) return TipsPool.Count > 0 ? TipsPool[currentTankmanPhraseID] : Localized("FailoverTip");
        var (stat, key) = StatsPhrases[currentTankmanPhraseID];
        return Localized(key, "{0}", $"{Profile.GameStatistics.GetStat(stat)}");
    }

    [Scene(Scenes.SCENECODE_LOADING)]
    static SceneObject[] Loading() =>
    [
        new("Main Camera") { new Camera { OrthoSize = CameraController.OpeningSize } }, // the level opens with the same view
        new("Clouds") { new SpriteRenderer("fog-blanket") { Fit = SpriteFit.Tiled, Size = new(96, 48) } },
        new("Canvas")
        {
            new Canvas(), new LoadingSceneController(),
            new SceneObject("PauseItems")
            {
                new Rect("all"),
                Looks.Image("LoadingImage", new("C", 30, 71, 620, 330), "loading"),
                Looks.Image("TipBubble", new("C", -10, -160, 710, 260), "mascot-bubble"), // leaves with its text, after the mascot
                Looks.Image("TankmanImage", new("C", -10, -160, 710, 260), "mascot-tip"),
                Looks.Text("TipText", new("C", 98, -189, 440, 116), 22, weight: TextWeight.Bold),
            },
        },
    ];
}
