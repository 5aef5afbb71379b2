using static Bravura.Game.GlobalCommons;

namespace Bravura.Game;

/// <summary>The panel of a paused level. GameplayCommons shows and hides it.</summary>
public class PauseMenuController : Component
{
    const float FadeTime = 0.17f; // seconds
    const float FadeImageAlpha = 0.5f, SmallScale = 0.85f;

    Picture pauseFadeImage = null!, pauseMenuBackground = null!, muteMusicButton = null!, muteSoundButton = null!;
    Group group = null!;

    protected override void Created()
    {
        pauseFadeImage = Owner.Need<Picture>("PauseFadeImage");
        pauseMenuBackground = Owner.Need<Picture>("PauseMenuBackground");
        group = pauseMenuBackground.Owner.Need<Group>();
        muteMusicButton = Owner.Need<Picture>("MuteMusicButton");
        muteSoundButton = Owner.Need<Picture>("MuteSoundButton");
        Owner.Bind("ResumeButton", ResumeButtonClick).OnKey(Key.Enter, Key.Escape);
        var restart = Owner.Bind("RestartButton", RestartButtonClick);
        var exit = Owner.Bind("ExitToMenuButton", ExitToMenuButtonClick);
        if (Mode == GameplayMode.TutorialLevel)
        {
            restart.Active = exit.Active = false;
            pauseMenuBackground.Rect.SizeDelta = new(pauseMenuBackground.Rect.Size.Y);
        }
        if (Device.HasKeyboard) Stage.Spawn(KeyLegend.New(new("C/T", 0, -202)), pauseMenuBackground.Owner);
        SetWidgetsActive(false);
    }

    void SetWidgetsActive(bool active) =>
        pauseMenuBackground.Owner.Active = muteMusicButton.Owner.Active = muteSoundButton.Owner.Active = pauseFadeImage.Owner.Active = active;

    public void SetState(bool paused) => SetPauseMenuEnabled(paused);

    void SetPauseMenuEnabled(bool paused)
    {
        var panel = pauseMenuBackground.Owner;
        Tween.KillAll(group);
        Tween.KillAll(panel);
        if (paused)
        {
            SetWidgetsActive(true);
            Owner.MoveToFront(); // sticks and signs were added later and would cover it
            group.Alpha = 0;
            panel.Scale = SmallScale;
        }
        Fade(pauseFadeImage, paused, FadeImageAlpha);
        Fade(muteMusicButton, paused);
        Fade(muteSoundButton, paused);
        panel.ScaleTo(paused ? 1 : SmallScale, FadeTime).Unscaled();
        var fade = group.FadeTo(paused ? 1 : 0, FadeTime).Unscaled();
        if (!paused) fade.Then(() => SetWidgetsActive(false));
    }

    static void Fade(Picture image, bool shown, float alpha = 1)
    {
        Tween.KillAll(image);
        if (shown) image.Alpha = 0;
        image.FadeTo(shown ? alpha : 0, FadeTime).Unscaled();
    }

    static void ResumeButtonClick()
    {
        Sound.PlayButtonClickSound();
        Gameplay.TogglePause();
    }

    void RestartButtonClick() => Leave(Scenes.SCENECODE_LOADING, AdsProcessor.InterstitialAdsAllowedOnLevelRestart);

    void ExitToMenuButtonClick() => Leave(Mode switch
    {
        GameplayMode.ArenaLevel or GameplayMode.SurvivalLevel => Scenes.SCENECODE_LEVELSELECTION,
        GameplayMode.EditorLevel => Scenes.SCENECODE_EDITOR,
        GameplayMode.CustomLevel => Scenes.SCENECODE_USERLEVELS,
        GameplayMode.SkirmishLevel => Scenes.SCENECODE_MAINMENU,
        _ => Scenes.SCENECODE_UPGRADES,
    }, AdsProcessor.InterstitialAdsAllowedOnLevelExit);

    /// <summary>To leave a level is to lose it. The next one still begins with the weapon selected now.</summary>
    void Leave(string scene, bool throughAd)
    {
        Sound.PlayButtonClickSound();
        SetState(false);
        Gameplay.desiredTimeScale = App.GameSpeed;
        App.lastLevelResolution = LevelResolution.Failed;
        Gameplay.weaponsController.RememberSelection();
        App.SaveGame(); // the window may close during the ad or the loading that follows, and the medals of this fight are the player's
        PlayAdSceneController.ChangeSceneTo(scene, throughAd);
    }

    /// <summary>Part of every level.</summary>
    public static SceneObject Menu() => new("PauseMenuController")
    {
        new Rect("all"), new PauseMenuController(),
        Looks.Dim("PauseFadeImage", FadeImageAlpha),
        new SceneObject("PauseMenuBackground")
        {
            new Rect("C", 0, 56, 420, 196), new Group(), Looks.Panel(1),
            Looks.PictureButton("RestartButton", new("C", -126, -2, 88, 95), "ui-button-round/violet + icon-reset"),
            Looks.PictureButton("ResumeButton", new("C", 0, 2, 128, 139), "ui-button-round/green + icon-play"),
            Looks.PictureButton("ExitToMenuButton", new("C", 126, -2, 88, 95), "ui-button-round/violet + icon-home"),
        },
        new SceneObject("MuteMusicButton")
        {
            new Rect("C", -40, -92, 62, 67), new Picture("button-music-on"), new Button(),
            new MuteMusicButton(SoundManager.MusicType.GameplayMusic),
        },
        new SceneObject("MuteSoundButton") { new Rect("C", 40, -92, 62, 67), new Picture("button-sound-on"), new Button(), new MuteSoundButton() },
    };
}
