using static Bravura.Game.ICloudConfirmationController;

namespace Bravura.Game;

/// <summary>Shows this game beside its copy in the cloud, and lets the player overwrite either with the other.</summary>
public partial class GamesCloudMenuController : Component
{
    public enum OperationType { InitialLoad, Load, Save, None }

    const float OPERATION_TIMEOUT = 15; // seconds

    OperationType currentOperation = OperationType.None;
    float operationTimestamp;

    SceneObject WaitCover => field ??= Owner.Need("WaitCover");
    GamesSaveManager Cloud => field ??= (GamesSaveManager)App.CloudSavegameManager!;

    public static void Show() => Templates.ICloudMenu.Spawn(Screens.Root);

    protected override void Created()
    {
        if (!SocialWorker.SocialAuthenticated)
        {
            Owner.Destroy();
            return;
        }
        Owner.Write("HeaderText", Localized("CloudMenuHeader"));
        ShowAutosave();
        Owner.Arm("AutosaveButton", SwitchAutosave, Feel.Still);
        ArmWhileIdle("OKButton", Close);
        ArmWhileIdle("RestoreButton", () => Confirm(ConfirmationType.LoadConfirmation));
        ArmWhileIdle("SaveButton", () => Confirm(ConfirmationType.SaveConfirmation));
        ShowCopy("Local", Profile.Money, Profile.LevelsCompleted, Clock.Now);
        Begin(OperationType.InitialLoad);
        Cloud.GetCloudSaveData();
    }

    SceneObject ArmWhileIdle(string button, Action action) => Owner.Bind(button, () =>
    {
        if (currentOperation != OperationType.None) return;
        Sound.PlayButtonClickSound();
        action();
    });

    void ShowCopy(string side, int money, int levels, DateTime date)
    {
        Owner.Need<Label>(side + "CoinsText").Text = $"{money}";
        Owner.Need<Label>(side + "LevelsCompletedText").Text = $"{levels}/{LevelsContainer.LevelsCount}";
        Owner.Need<Label>(side + "DateText").Text = ArabicText.ForDisplay(date.ToString("yyyy MMMMM dd")); // in the system's language
    }

    void ShowAutosave() => Owner.Tick("AutosaveImage", Profile.AutosaveEnabled);

    void SwitchAutosave()
    {
        Profile.AutosaveEnabled = !Profile.AutosaveEnabled;
        ShowAutosave();
        App.SaveGame();
    }

    void Close()
    {
        App.SaveGame();
        Owner.Destroy();
    }

    // --- one operation at a time ---

    void Confirm(ConfirmationType type) => Templates.ICloudLoadConfirmation.Open<ICloudConfirmationController>().Initialize(type, this);

    public void ProcessConfirmation(ConfirmationType type)
    {
        Begin(type == ConfirmationType.SaveConfirmation ? OperationType.Save : OperationType.Load);
        if (currentOperation == OperationType.Save) Cloud.SaveGame();
        else Cloud.LoadGame();
    }

    void Begin(OperationType operation) => (currentOperation, operationTimestamp) = (operation, Clock.PhysicsTime);

    protected override void Update()
    {
        WaitCover.Active = currentOperation != OperationType.None;
        if (!WaitCover.Active) return;
        if (Cloud.OperationInProgress)
        {
            if (Clock.PhysicsTime - operationTimestamp <= OPERATION_TIMEOUT) return;
            Screens.Tell("MessageCloudSaveTimeout");
            Owner.Destroy();
            return;
        }
        if (currentOperation == OperationType.InitialLoad) ShowCloudCopy();
        else if (currentOperation == OperationType.Save) FinishSave();
        else FinishRestore();
        currentOperation = OperationType.None;
    }

    void ShowCloudCopy()
    {
        if (Cloud.loadedSaveData is { } copy)
        {
            ShowCopy("iCloud", copy.Money, copy.LevelsCompleted, copy.SaveTime);
            return;
        }
        foreach (var text in (string[])["iCloudCoinsText", "iCloudLevelsCompletedText", "iCloudDateText"])
            Owner.Write(text, Cloud.nothingSaved ? Localized("CloudNotAvailebleTxt") : "?");
        if (Cloud.nothingSaved)
            Owner.Need("AutosaveButton").Write("Text", Localized("CloudAutosaveFirst")); // autosaving renews a copy, but never makes the first one
    }

    void FinishSave()
    {
        Screens.Tell(Cloud.saveSuccessful ? "MessageCloudSaveSuccess" : "MessageCloudSaveFailed");
        if (Cloud.saveSuccessful) Owner.Destroy();
    }

    void FinishRestore()
    {
        if (Cloud.loadedSaveData is not { } copy || !App.ProceedWithGameLoad(copy, cloudLoading: true))
        {
            Screens.Tell("MessageCloudLoadFailed");
            return;
        }
        App.MessagesController.ShowSimpleMessage(Localized("MessageCloudLoadSuccess"), action: ShowRestoredMenu);
        Close();
    }

    /// <summary>The menu is built anew, for the restored game may have other buttons, another look or language.</summary>
    static void ShowRestoredMenu()
    {
        LocalizationManager.Instance.FollowProfile();
        LevelSelectionMenuController.lastSelectedScreen = -1;
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_MAINMENU);
    }
}
