namespace Bravura.Game;

/// <summary>The first scene: it waits for the remote settings, but not for long, and hands over to the main menu.</summary>
public class LoadCompletedSceneController : Component
{
    const float LongestWait = 3; // seconds

    public static bool ShowGraphicsModeSelectionMenu = true;

    double started;
    bool transferred;

    protected override void Started()
    {
        started = Clock.UnscaledTime; // steady, whatever happens to the wall clock meanwhile
        LoadingSpinnerController.InstantiateNewSpinner(Canvas.Main!.Owner, Color.Ink).Show();
    }

    protected override void Update()
    {
        if (transferred || !App.RemoteConfigProvider.RemoteSettingsFetched && Clock.UnscaledTime - started <= LongestWait) return;
        transferred = true;
        if (App.RemoteConfigProvider.RemoteSettingsFetched) App.RemoteConfigProvider.ProcessLoadedData();
        else App.RemoteConfigProvider.ProcessFailsafeLoad();
        if (TankGame.StartsWithSwitches) LevelsContainer.useOldLevels = false;
        if (TankGame.TiltedAtStart is { } tilted) Profile.PerspectiveModeEnabled = tilted && !DebugFlags.disable3D;
        App.SaveGame(); // a new player's starting values, the day's perks and what was eased after a pause, in case he closes the game at once
        bool asksForLook = (App.FirstGameLaunch || GraphicsModeSelectionSceneController.IsUnanswered)
            && ShowGraphicsModeSelectionMenu && TankGame.TiltedAtStart == null;
        if (TankGame.LevelToStart is { } level)
        {
            (App.gameplayMode, App.SelectedLevel) = (level == 0 ? GameplayMode.TutorialLevel : GameplayMode.RegularLevel, Math.Max(level, 1));
            Stage.Load(Scenes.SCENECODE_GAMEPLAY);
        }
        else if (AllLevelsCompleteSceneController.IsOwed) App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_ALLLEVELSCOMPLETE);
        else Stage.Load(asksForLook ? Scenes.SCENECODE_GRAPHICSMODESELECTION : Scenes.SCENECODE_MAINMENU);
    }

    [Scene(Scenes.SCENECODE_GAMELOADING)]
    static SceneObject[] GameLoading() =>
    [
        new("Main Camera") { new Camera() },
        new("SoundManager") { new SoundManager() }, // before GlobalCommons, which sets up the sounds
        new("GlobalCommons") { new GlobalCommons() },
        new("Canvas") { new Canvas() },
        new("LoadCompletedScene") { new LoadCompletedSceneController() },
    ];
}
