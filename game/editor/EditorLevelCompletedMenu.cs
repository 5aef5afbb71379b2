namespace Bravura.Game;

/// <summary>How the test of an own level ended. Only a level that was won may be shared.</summary>
public class EditorLevelCompletedMenu : Component
{
    const float FadeTime = 0.2f, ButtonDrop = 30;
    static readonly string[] buttons = ["RestartButton", "ShareButton", "OKButton"]; // in the order in which they fade in

    bool levelCompleted;

    public static void Show() => Templates.EditorLevelCompletedMenu.Spawn(Screens.Root);

    protected override void Created()
    {
        After(Gameplay.levelGoalTransform != null ? 0.5f : 0,
            () => Sound.ToggleMusic(SoundManager.MusicType.JingleMusic, levelResolutionIsCompleted: true, doFadeIn: false), unscaled: true);
        Gameplay.weaponsController.RememberSelection();

        Owner.Arm("RestartButton", RestartButtonClick, Feel.Still);
        Owner.Arm("ShareButton", ShareButtonClick, Feel.Still);
        Owner.Arm("OKButton", BackToEditor, Feel.Still);

        var picture = Owner.Need<Picture>("LevelCompleteImage");
        levelCompleted = Player.HPPercentage > 0;
        if (levelCompleted) LevelEditorController.CanShareLevel = true;
        else
        {
            picture.Sprite = Sprite.Need("result-lost");
            Owner.Need<Picture>("ShareButton").Sprite = Sprite.Need("ui-button-round/faded + icon-upload");
        }
        picture.Enabled = !LevelResultsController.REMOVE_TANKMAN;
        Owner.Write("ResolutionText", Localized(levelCompleted ? "LevelCompleteText" : "LevelFailed"));
        FadeIn();
    }

    void FadeIn()
    {
        const float DimTime = 0.5f;
        void Enter(string name, float delay, float drop = 0) =>
            ControlsAnimator.FadeInControl(Owner.Need(name), new(0, -drop), 1, FadeTime, DimTime + delay);

        var dim = Owner.Need<Picture>("ScaledBG");
        dim.Alpha = 0;
        dim.FadeTo(0.75f, DimTime).Unscaled();
        Enter("Panel", 0);
        Enter("LevelCompleteImage", 0);
        Enter("ResolutionText", 0.1f);
        for (int i = 0; i < buttons.Length; i++) Enter(buttons[i], 0.2f + 0.1f * i, ButtonDrop);
    }

    static void RestartButtonClick() =>
        PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_LOADING, AdsProcessor.InterstitialAdsAllowedOnLevelRestart);

    void ShareButtonClick()
    {
        LevelEditorController.OpenUploadMenu = levelCompleted;
        if (levelCompleted) BackToEditor();
        else Screens.Tell("EditorCompleteToShare");
    }

    static void BackToEditor() => PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_EDITOR, AdsProcessor.InterstitialAdsAllowedAfterLevelFinish);

    [Template("Templates/UI/Editor/EditorLevelCompletedMenu")]
    static SceneObject Menu() => new("EditorLevelCompletedMenu")
    {
        new Rect("all"), new EditorLevelCompletedMenu(),
        Looks.Dim("ScaledBG", 0.75f),
        new SceneObject("Panel") { new Rect("C", 0, -56, 490, 250), new Group(), Looks.Panel(1) }, // fades in together with the picture
        Looks.Image("LevelCompleteImage", new("C", 0, 116, 440, 246), "result-won"),
        Looks.Text("ResolutionText", new("C", 0, 45, 350, 48), 36),
        Way("RestartButton", -146, "ui-button-round/violet + icon-reset", "EditorAgainButton"),
        Way("ShareButton", 0, "ui-button-round + icon-upload", "EditorShareButton"),
        Way("OKButton", 146, "ui-button-round/green + icon-editor", "EditButton").OnKey(Key.Enter, Key.Escape),
    };

    /// <summary>A round button with a word below it. Fade its group, not its picture, so that the word fades too.</summary>
    static SceneObject Way(string name, float x, string picture, string words) => new(name)
    {
        new Rect("C", x, -66, 98, 106), new Group(), new Picture(picture), new Button(),
        Looks.Text("Tag", new("B", 0, -14, 136, 28), 22, words),
    };
}
