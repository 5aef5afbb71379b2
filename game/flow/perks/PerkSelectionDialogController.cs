namespace Bravura.Game;

/// <summary>Before the fight the player may pay with one of his perks to spin three reels, and then takes one of the three that they show.</summary>
public class PerkSelectionDialogController : Component
{
    const float FadeTime = 0.25f; // seconds

    /// <summary>Meanwhile the enemies wait, and the tank neither drives nor shoots.</summary>
    public static bool DialogIsOpen;

    List<PerksRotatorController> perksRotatorControllers = [];
    SceneObject SelectPerkButton = null!, SkipButton = null!, WatchAdButton = null!;
    bool setListeners;

    public static void ShowDialog() => Templates.PerkSelectionDialog.Open<PerkSelectionDialogController>().Init();

    void Init()
    {
        DialogIsOpen = true;
        Gameplay.touchesController.ResetAllTouches(); // the player may hold a stick already
        Gameplay.touchesController.DropForceSelectedEntity();
        Player.DropCurrentPath();
        ControlsAnimator.FadeInControl(Owner, default, 0.85f, FadeTime);
        SelectPerkButton = Owner.Need("SelectPerkButton");
        SkipButton = Owner.Need("SkipButton");
        WatchAdButton = Owner.Need("WatchAdButton");
        WatchAdButton.Add(new AdReadySign { Ready = WatchAdButton.Need("InnerItemsHolder"), Waiting = WatchAdButton.Need("SpinnerImage") });
        WatchAdButton.Need<Label>("Text").Text = $"+{PerksState.PerksPerRewad}";

        UpdateButtonsState();
        AddListeners();
        ShowPerkRotators();
    }

    protected override void Destroyed() => DialogIsOpen = false; // also when the level is left

    void UpdateButtonsState()
    {
        bool hasPerks = Profile.Perks > 0;
        Owner.Write("HeaderText", hasPerks ? Localized("PickPerkHeader") : Localized("PickPerkRewadButton", "{val}", $"{PerksState.PerksPerRewad}"));
        (SelectPerkButton.Active, WatchAdButton.Active) = (hasPerks, !hasPerks);
        SelectPerkButton.Need<Label>("AmountImage/Text").Text = $"{Profile.Perks}";
    }

    void AddListeners()
    {
        SelectPerkButton.Arm(ProcessSelectPerkButtonClick).OnKey(Key.Enter);
        SkipButton.Arm(ProcessSkipButtonClick, backKey: true);
        WatchAdButton.Bind(ProcessWatchAdButtonClick);
    }

    void RemoveListeners() => Owner.Disarm("SelectPerkButton", "SkipButton", "WatchAdButton");

    /// <summary>Picks the three perks on which the reels will stop. They count as offered even if the player never spins.</summary>
    void ShowPerkRotators()
    {
        var offered = PerksState.GetPerksToIssue();
        var starting = Enum.GetValues<PerksState.PerkType>();
        Dice.Shuffle(starting);
        perksRotatorControllers = Owner.GetAllBelow<PerksRotatorController>();
        foreach (var (i, rotator) in perksRotatorControllers.Index())
        {
            rotator.Init(offered[i], starting[i], this);
            rotator.Owner.Bind(() => (SelectPerkButton.Active ? SelectPerkButton : WatchAdButton).Answer()); // the reels must spin first
        }
    }

    protected override void Update()
    {
        if (setListeners || !perksRotatorControllers.TrueForAll(static rotator => rotator.AnimationComplete)) return;
        setListeners = true;
        Sound.playGameplaySound(Sounds.PerksSpinComplete.AudioClip, 0.7f);
        foreach (var rotator in perksRotatorControllers) rotator.EnableListener();
    }

    void ProcessSelectPerkButtonClick()
    {
        RemoveListeners();
        Profile.Perks--;
        GameplayCommons.PerksState!.Paid++;
        foreach (var button in (SceneObject[])[SkipButton, SelectPerkButton])
        {
            button.Need<Button>().Interactable = false;
            button.Need<Group>().FadeTo(0, 0.15f);
        }
        foreach (var (i, rotator) in perksRotatorControllers.Index())
        {
            rotator.DisableListener();
            rotator.Owner.Need<Rect>().MoveYTo(0, 0.33f).Delay(0.1f).Ease(Ease.InOutCubic);
            After(0.2f + 0.15f * i, rotator.StartRotation, unscaled: true);
        }
    }

    public void OnPerkSelected(PerksState.PerkType targetPerk)
    {
        foreach (var rotator in perksRotatorControllers) rotator.DisableListener();
        GameplayCommons.PerksState!.AddPerk(targetPerk);
        After(0.33f, FadeOutAndDestroy, unscaled: true);
    }

    void ProcessSkipButtonClick()
    {
        RemoveListeners();
        FadeOutAndDestroy();
    }

    void ProcessWatchAdButtonClick()
    {
        if (!App.AdsProcessor!.CanShowRewardedAd)
        {
            Screens.Tell("RewadNotAvailable");
            return;
        }
        RemoveListeners();
        if (!App.AdsProcessor.ShowRewardedVideo(AdEnded, restoreMusicOnComplete: false)) AdEnded(AdDisplayResult.Failed);
    }

    void AdEnded(AdDisplayResult result)
    {
        var (pays, message) = AdVerdict.Of(result);
        App.MessagesController.ShowSimpleMessage(message ?? Localized("ThankYouText"));
        if (pays)
        {
            Profile.Perks += PerksState.PerksPerRewad;
            App.SaveGame();
        }
        AddListeners();
        UpdateButtonsState();
    }

    void FadeOutAndDestroy() => Owner.Need<Group>().FadeTo(0, FadeTime).Then(() =>
    {
        DialogIsOpen = false;
        Owner.Destroy();
        Gameplay.gameplayUIController.ItemsOutBlocked = false;
        LevelBuilder.ShowFightSign();
        Gameplay.After(1, LevelBuilder.TryShowingCurrentTarget, unscaled: true);
    });

    [Template("Templates/UI/Gameplay/PerkSelectionDialog")]
    static SceneObject Dialog() => new("PerkSelectionDialog")
    {
        new Rect("C", 0, 0, 500, 340), new Group(), new PerkSelectionDialogController(),
        new SceneObject("Blocker") { new Rect("C", 0, 0, 4000, 2400), new Picture { Tint = Color.Ink.WithAlpha(0.45f) } },
        new SceneObject("Panel") { new Rect("all"), Looks.Panel() },
        Looks.Ribbon("HeaderRibbon", new("T", 0, -4, 460, 84)),
        new SceneObject("HeaderText") { new Rect("T", 0, 2, 350, 44), new RichLabel("", 30) { Wrap = false } },
        PerksRotatorController.Rotator(-140),
        PerksRotatorController.Rotator(0),
        PerksRotatorController.Rotator(140),
        Looks.Round("SkipButton", new("C", -156, -98, 84), "violet", "skip"),
        new SceneObject("SelectPerkButton")
        {
            new Rect("C", 52, -98, 296, 88), new Group(), Looks.ButtonFace("green"), new Button(),
            Looks.Image("PerkIcon", new("L", 42, 4, 50, 50), "icon-perk"),
            Looks.Text("SpinText", new("L/L", 72, 4, 118, 46), 34, "PickPerkSpinButton"),
            new SceneObject("AmountImage")
            {
                new Rect("R", -58, 4, 80, 58), Looks.BarSlot(),
                Looks.Text("Text", new("C", 0, 10, 68, 30), 26),
                Looks.Words("LeftText", new("C", 0, -14, 68, 20), 16, "PickPerkSpinsLeft", Looks.Gold),
            },
        },
        new SceneObject("WatchAdButton")
        {
            new Rect("C", 52, -98, 296, 88), Looks.ButtonFace("orange"), new Button(),
            new SceneObject("InnerItemsHolder") { new Rect("all"), Looks.Image("AdIcon", new("C", -38, 4, 60, 60), "icon-film") },
            Looks.Text("Text", new("C", 40, 4, 60, 46), 34),
            Looks.Spinner("SpinnerImage", new("C", -38, 4, 52, 52)),
        },
    };
}
