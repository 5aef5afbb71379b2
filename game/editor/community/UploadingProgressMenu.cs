using static Bravura.Game.EditorLevelSelectionSceneController;
using static Bravura.Game.LevelEditorController;

namespace Bravura.Game;

/// <summary>
/// Shares the level being made: asks for two names, sends it, and shows the number by which others find it. If the player closes this
/// dialog, the upload goes on and a message tells the number; if he opens it again before that, it shows the same upload.
/// </summary>
public partial class UploadingProgressMenu : Component
{
    const float ShareScale = 1.1f, ShakeInterval = 1, ShakeTime = 0.25f;

    /// <summary>The names typed last, and for which own level. Kept until the upload has arrived, since it may fail.</summary>
    static (string OwnName, string LevelName, string PlayerName)? typed;

    WebCall? uploadRequest; // from the moment in which it is sent
    WaitingDots? dots;      // until it is answered
    int uploadedLevelId;
    float lastShake, shakeAngle = 10;

    TextInput PlayerNameInputField => field ??= Owner.Need<TextInput>("PlayerNameInputField");
    TextInput LevelNameInputField => field ??= Owner.Need<TextInput>("LevelNameInputField");
    SceneObject OKButton => field ??= Owner.Need("OKButton");
    SceneObject ShareButton => field ??= Owner.Need("ShareButton");

    static string OwnName => editorLevelsSaveData.EditorLevels.ElementAtOrDefault(levelToEditIndex)?.Name ?? "";

    public static UploadingProgressMenu Show() => Templates.UploadingProgressMenu.Open<UploadingProgressMenu>();

    protected override void Created()
    {
        OKButton.Arm(() => SocialLoginAndServerAuthRequiredWindowController.Show(Proceed), Feel.Still).OnKey(Key.Enter);
        ShareButton.Bind(() => NativeShare.ShareCustomLevel(LevelNameInputField.Text, $"{uploadedLevelId}")).Active = false;
        Owner.Arm("CancelButton", Owner.Destroy, Feel.Still);
        PlayerNameInputField.Text = typed?.PlayerName ?? Profile.LevelShareNickname;
        // Own levels may have longer names: the player sees what the others will read, and can still change it
        LevelNameInputField.Text = (typed?.OwnName == OwnName ? typed.Value.LevelName : OwnName).CutTo(Wire.LongestLevelName);
        if (Upload is { IsDone: false }) WaitFor(Upload);
    }

    protected override void Update()
    {
        dots?.Step();
        if (dots != null && uploadRequest?.Answer is { } answer) ShowResult(answer);
        if (ShareButton.Active && Clock.PhysicsTime - lastShake > ShakeInterval) ShakeShareButton();
    }

    void Proceed()
    {
        if (ValidateLevel(LevelToWorkWith ?? [], silent: false) == LevelValidationResult.Fail || uploadRequest != null) Owner.Destroy();
        else if (PlayerNameInputField.Text == "") Screens.Tell("MessageEnterPlayerName");
        else if (LevelNameInputField.Text == "") Screens.Tell("MessageEnterLevelName");
        else Send();
    }

    void Send()
    {
        string levelName = LevelNameInputField.Text, playerName = PlayerNameInputField.Text;
        typed = (OwnName, levelName, playerName);
        static string Filtered(string name) => WordFilter.ToFamilyFriendlyString(name, Wire.LongestLevelName);
        if (AsyncRestCaller.ShareLevel(GetLevelForUploading(), Filtered(playerName), Filtered(levelName)) is not { } request) return;
        Upload = request;
        Routine.Start(Follow(request, playerName));
        WaitFor(request);
    }

    void WaitFor(WebCall request)
    {
        uploadRequest = request;
        PlayerNameInputField.Owner.Active = LevelNameInputField.Owner.Active = OKButton.Active = false;
        Centre(Owner.Need("CancelButton"));
        Owner.Need("Sending").Active = true;
        dots = new(Owner.Need<Label>("LevelCodeText"));
    }

    /// <summary>Waits for the answer and notes what follows from it, even if this dialog or the editor has been closed.</summary>
    static IEnumerator<Wait> Follow(WebCall request, string playerName)
    {
        yield return Wait.Until(() => request.IsDone);
        if (request.Answer!.Success && request == Upload) // the level may have arrived even if the answer has no id
        {
            CanShareLevel = false;
            Stage.First<LevelEditorController>()?.CompleteUpload();
        }
        int levelId = LevelIdIn(request.Answer);
        if (levelId <= 0) yield break;

        typed = null;
        Profile.LevelShareNickname = playerName;
        App.CachedWebRequests.FlushCache();
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.shared_level);
        if (Stage.First<UploadingProgressMenu>()?.uploadRequest == request) yield break; // the open dialog shows it
        App.MessagesController.ShowNews(WithId("LevelUploadCompleteTxt", levelId));
    }

    /// <summary>0 if it has none.</summary>
    public static int LevelIdIn(WebAnswer? answer) => answer?.Read<UploadResponse>()?.levelid ?? 0;

    public static string WithId(string key, int levelId) => Localized(key) + "\n" + LocalizedText.Join(Localized("LevelIDIsTxt"), levelId);

    void ShowResult(WebAnswer answer)
    {
        dots = null;
        uploadedLevelId = LevelIdIn(answer);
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
        (ShareButton.Active, ShareButton.Scale) = (NativeShare.IsCurrentPlatformSupported, ShareScale);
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
