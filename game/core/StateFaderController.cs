namespace Bravura.Game;

/// <summary>
/// The one way from scene to scene. Asked for by <see cref="ChangeSceneTo"/>, changes wait in a queue; each fades the screen out,
/// loads its scene and fades in again. What must happen at every change of scene happens here.
/// </summary>
public class StateFaderController
{
    enum State { Idle, FadingIn, FadingOut }

    record SceneTransfer(string SceneName, bool Immediate);

    const float FADE_DURATION = 0.17f, ImmediateFadeDuration = 0.1f; // seconds, each way

    // Always flat, whatever look the player has chosen
    static readonly string[] force2DScenes =
    [
        Scenes.SCENECODE_PRIZE, Scenes.SCENECODE_SHOP, Scenes.SCENECODE_PLAYREWAD, Scenes.SCENECODE_ALLLEVELSCOMPLETE,
        Scenes.SCENECODE_SHOP_OLD,
    ];

    static readonly string[] resetColoredMaterialsScenes = [Scenes.SCENECODE_EDITOR, Scenes.SCENECODE_SHOP, Scenes.SCENECODE_SHOP_OLD];

    /// <summary>The scene that was left last.</summary>
    public static string PreviousSceneName = "";
    /// <summary>A remote setting: what the old scene has left in memory is freed while the screen is dark.</summary>
    public static bool UNLOAD_UNUSED_ASSETS;

    readonly Queue<SceneTransfer> scenesToTransferTo = [];
    State currentState;
    SceneTransfer? currentSceneTransfer;
    SceneObject? fadeImage;
    string sceneBeforeEditorLevelsList = Scenes.SCENECODE_MAINMENU, sceneBeforeUserLevels = Scenes.SCENECODE_MAINMENU;

    public bool IsCurrentlyFading { get; private set; }
    /// <summary>Also before the fade has begun: what opens now would be lost with the scene.</summary>
    public bool IsChangingScene => IsCurrentlyFading || scenesToTransferTo.Count > 0;
    public Canvas? GetCurrentCanvas => Canvas.Main;
    /// <summary>This scene is always flat. <see cref="PrizeSceneController.PrePrizeSceneRenderMode"/> keeps the player's own look meanwhile.</summary>
    public bool ForcesFlatLook { get; private set; }

    public StateFaderController() => Stage.SceneActivated += ProcessSceneActivated;

    public void ChangeSceneTo(string sceneName, bool immediate = false)
    {
        if (Stage.SceneName is Scenes.SCENECODE_MAINMENU or Scenes.SCENECODE_LEVELSELECTION)
        {
            if (sceneName == Scenes.SCENECODE_EDITORLEVELSELECTION) sceneBeforeEditorLevelsList = Stage.SceneName;
            if (sceneName == Scenes.SCENECODE_USERLEVELS) sceneBeforeUserLevels = Stage.SceneName;
        }
        scenesToTransferTo.Enqueue(new(sceneName, immediate));
    }

    public void ChangeSceneToSceneBeforeEditor() => ChangeSceneTo(sceneBeforeEditorLevelsList);
    public void ChangeSceneToSceneBeforeUserLevels() => ChangeSceneTo(sceneBeforeUserLevels);

    public void Update()
    {
        if (IsCurrentlyFading || currentState != State.Idle || !scenesToTransferTo.TryDequeue(out var next)) return;
        currentSceneTransfer = next; // never cleared: a scene that is loaded without this queue fades in like the last one
        IsCurrentlyFading = true;
        currentState = State.FadingOut;
        // No fade-out from the loading screen: the level that follows begins under the same cover.
        if (GetCurrentCanvas is { } canvas && Stage.SceneName != Scenes.SCENECODE_LOADING) Fade(canvas, from: 0, to: 1, LoadScene);
        else LoadScene();
    }

    void Fade(Canvas canvas, float from, float to, Action then)
    {
        fadeImage = Templates.FadeImage.Spawn(canvas.Owner); // the last child: above everything
        Templates.GUIInputLocker.Spawn(fadeImage);
        var image = fadeImage.Need<Picture>();
        image.Alpha = from;
        image.FadeTo(to, currentSceneTransfer is { Immediate: true } ? ImmediateFadeDuration : FADE_DURATION).Unscaled().Then(then);
    }

    void LoadScene()
    {
        string from = Stage.SceneName, to = currentSceneTransfer!.SceneName;
        if (!Blueprints.KnowsScene(to))
        {
            Log.Error($"There is no scene '{to}'");
            to = Scenes.SCENECODE_MAINMENU; // else the screen would stay dark for ever
        }

        App.RemoteConfigProvider.ProcessLoadedData();
        PreviousSceneName = from;
        if (resetColoredMaterialsScenes.Contains(from)) MetadataItemsColorsAssigner.ResetColoredMaterials();
        if (ForcesFlatLook) Profile.PerspectiveModeEnabled = PrizeSceneController.PrePrizeSceneRenderMode;
        ForcesFlatLook = force2DScenes.Contains(to);
        if (ForcesFlatLook)
        {
            PrizeSceneController.PrePrizeSceneRenderMode = Profile.PerspectiveModeEnabled;
            Profile.PerspectiveModeEnabled = false;
        }
        if (DebugFlags.disable3D) Profile.PerspectiveModeEnabled = false;
        Stage.Load(to);
    }

    /// <summary>Also after changes that did not come through here: the boot, and starting over.</summary>
    void ProcessSceneActivated(string scene)
    {
        Sounds.FlushCachedItems();
        Clock.Scale = 1;
        if (UNLOAD_UNUSED_ASSETS) GC.Collect();
        currentState = State.FadingIn;

        if (scene == Scenes.SCENECODE_GAMEPLAY)
            MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.started_gameplay,
                new("mode", Mode.ToString()), new("selected_level", App.SelectedLevel.ToString()));
        MetricsInitializer.Instance.SuppressMetricsStuff = scene == Scenes.SCENECODE_GAMEPLAY; // sending could cost a frame

        // A level comes under its own loading cover.
        if (GetCurrentCanvas is { } canvas && scene != Scenes.SCENECODE_GAMEPLAY) Fade(canvas, from: 1, to: 0, FinishFadeIn);
        else FinishFadeIn();

        // The dialogs of the old scene are gone.
        ConfirmationWindow.Active = SimpleUIMessageController.Active = CommunityHelpDialogController.Active = false;
        Canvas.Main?.Owner.Add(new UIClicksAnimator());
    }

    void FinishFadeIn()
    {
        fadeImage?.Destroy();
        currentState = State.Idle;
        IsCurrentlyFading = false;
    }

    [Template("Templates/FadeImage")]
    static SceneObject FadeImage() => new("FadeImage") { new Rect("all"), new Picture { Tint = Color.Black, TakesTaps = false } };

    [Template("Templates/UI/GUIInputLocker")]
    static SceneObject GUIInputLocker() => new("GUIInputLocker") { new Rect("all"), new Picture { Tint = Color.Clear } };
}
