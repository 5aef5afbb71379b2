namespace Bravura.Game;

/// <summary>The way between two scenes on which an ad may be shown. With or without one, it leads on to <see cref="GlobalCommons.SceneToTransferTo"/>.</summary>
public class PlayAdSceneController : Component
{
    /// <summary>Leaves for a scene, through this one if ads may come there.</summary>
    public static void ChangeSceneTo(string scene, bool throughAd)
    {
        if (throughAd) GlobalCommons.Instance.SceneToTransferTo = scene;
        MenuWays.GoTo(throughAd ? Scenes.SCENECODE_PLAYAD : scene);
    }

    protected override void Started()
    {
        if (IsAdDue()) After(0.1f, ShowAd, unscaled: true);
        else GoOn();
    }

    static bool IsAdDue()
    {
        var app = GlobalCommons.Instance;
        var player = app.globalGameStats;
        if (player.EnableDM) return true;
        if (player.IsPayingPlayer || player.LevelsCompleted < AdsProcessor.InterstitialAdsLevelsCompletedRequired) return false;
        return app.lastLevelResolution == GlobalCommons.LevelResolution.Completed || player.AvailableWeaponsCount > 1 || !AdsProcessor.InterstitialAdsRequireShotgunToShowOnLevelFailed;
    }

    static void ShowAd()
    {
        if (!GlobalCommons.Instance.AdsProcessor!.ShowForcedAd(result => GoOn())) GoOn();
    }

    static void GoOn() => GlobalCommons.Instance.StateFaderController.ChangeSceneTo(GlobalCommons.Instance.SceneToTransferTo, immediate: true);

    [Scene(Scenes.SCENECODE_PLAYAD)]
    static SceneObject[] PlayAd() => [new("Main Camera") { new Camera() }, new("PlayAdScene") { new PlayAdSceneController() }];
}
