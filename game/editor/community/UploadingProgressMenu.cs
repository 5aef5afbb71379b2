using static Bravura.Game.EditorLevelSelectionSceneController;
using static Bravura.Game.LevelEditorController;

namespace Bravura.Game;

/// <summary>Shares the level being made: asks for two names, sends it, and shows the number by which others find it.</summary>
public partial class UploadingProgressMenu : Component
{
    const float ShareScale = 1.1f, ShakeInterval = 1, ShakeTime = 0.25f;

    WebCall? uploadRequest; // while it is under way
    WaitingDots? dots;
    bool requestFired;
    int uploadedLevelId;
    float lastShake, shakeAngle = 10;

    TextInput PlayerNameInputField => field ??= Owner.Need<TextInput>("PlayerNameInputField");
    TextInput LevelNameInputField => field ??= Owner.Need<TextInput>("LevelNameInputField");
    SceneObject OKButton => field ??= Owner.Need("OKButton");
    SceneObject ShareButton => field ??= Owner.Need("ShareButton");

    public static UploadingProgressMenu Show() => Templates.UploadingProgressMenu.Open<UploadingProgressMenu>();

    protected override void Created()
    {
        OKButton.Arm(() => SocialLoginAndServerAuthRequiredWindowController.Show(Proceed), Feel.Still).OnKey(Key.Enter);
        ShareButton.Bind(() => NativeShare.ShareCustomLevel(LevelNameInputField.Text, $"{uploadedLevelId}")).Active = false;
        Owner.Arm("CancelButton", Owner.Destroy, Feel.Still);
        PlayerNameInputField.Text = Profile.LevelShareNickname;
        LevelNameInputField.Text = editorLevelsSaveData.EditorLevels.ElementAtOrDefault(levelToEditIndex)?.Name ?? "";
    }

    protected override void Update()
    {
        if (uploadRequest != null)
        {
            dots?.Step();
            if (uploadRequest.Answer is { } answer) ShowResult(answer);
        }
        if (ShareButton.Active && Clock.PhysicsTime - lastShake > ShakeInterval) ShakeShareButton();
    }

    void Proceed()
    {
        if (ValidateLevel(LevelToWorkWith ?? [], silent: false) == LevelValidationResult.Fail || requestFired) Owner.Destroy();
        else if (PlayerNameInputField.Text == "") Screens.Tell("MessageEnterPlayerName");
        else if (LevelNameInputField.Text == "") Screens.Tell("MessageEnterLevelName");
        else Upload();
    }

    void Upload()
    {
        requestFired = true;
        PlayerNameInputField.Owner.Active = LevelNameInputField.Owner.Active = OKButton.Active = false;
        Centre(Owner.Need("CancelButton"));
        Owner.Need("Sending").Active = true;
        dots = new(Owner.Need<Label>("LevelCodeText"));

        static string Filtered(TextInput name) => WordFilter.ToFamilyFriendlyString(name.Text, ServerLimits.LongestName);
        uploadRequest = AsyncRestCaller.ShareLevel(GetLevelForUploading(), Filtered(PlayerNameInputField), Filtered(LevelNameInputField));
    }

    void ShowResult(WebAnswer answer)
    {
        uploadRequest = null;
        uploadedLevelId = answer.Read<UploadResponse>()?.levelid ?? 0;
        if (answer.Success) // whatever it says, the level may have arrived
        {
            CanShareLevel = false;
            Stage.First<LevelEditorController>()?.CompleteUpload(uploadedLevelId);
        }
        Owner.Write("LevelCodeText", Localized(uploadedLevelId > 0 ? "LevelUploadCompleteTxt" : "LevelUploadFailTxt"));
        if (uploadedLevelId > 0) Celebrate();

        Owner.Need("Sending").Active = false;
        Owner.Need("CancelButton").Destroy();
        OKButton.Need<Picture>("Icon").Sprite = Sprite.Need("icon-check");
        OKButton.OnKey(Key.Escape).Active = true;
        Centre(OKButton);
    }

    void Celebrate()
    {
        Owner.Write("UploadedLevelId", LocalizedText.Join(Localized("LevelIDIsTxt"), uploadedLevelId));
        Profile.LevelShareNickname = PlayerNameInputField.Text;
        (ShareButton.Active, ShareButton.Scale) = (NativeShare.IsCurrentPlatformSupported, ShareScale);
        App.CachedWebRequests.FlushCache();
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.shared_level);
    }

    void ShakeShareButton()
    {
        (lastShake, shakeAngle) = (Clock.PhysicsTime, -shakeAngle);
        var face = ShareButton.Need<Picture>();
        Tween.Value(face, flash => face.Flash = flash, 0.5f, 0, ShakeTime);
        ShareButton.PunchRotation(shakeAngle, ShakeTime);
        ShareButton.Scale = 1.2f;
        ShareButton.ScaleTo(ShareScale, ShakeTime);
    }

    static void Centre(SceneObject button) => button.Need<Rect>().MoveXTo(0, seconds: 0);
}
