namespace Bravura.Game;

/// <summary>The way between two scenes on which an ad may be shown. It always leads on to <see cref="GlobalCommons.SceneToTransferTo"/>.</summary>
public class PlayAdSceneController : Component
{
    /// <summary>Changes to a scene, on request by way of this one, which may show an ad.</summary>
    public static void ChangeSceneTo(string scene, bool throughAd)
    {
        if (throughAd) App.SceneToTransferTo = scene;
        MenuWays.GoTo(throughAd ? Scenes.SCENECODE_PLAYAD : scene);
    }

    protected override void Started()
    {
        if (!IsAdDue())
        {
            GoOn();
            return;
        }
        AdsProcessor.MakeRoomForAd();
        After(0.1f, ShowAd, unscaled: true);
    }

    static bool IsAdDue()
    {
        if (Profile.EnableDM) return true;
        if (Profile.IsPayingPlayer || Profile.LevelsCompleted < AdsProcessor.InterstitialAdsLevelsCompletedRequired) return false;
        return App.lastLevelResolution == GlobalCommons.LevelResolution.Completed || Profile.AvailableWeaponsCount > 1
            || !AdsProcessor.InterstitialAdsRequireShotgunToShowOnLevelFailed;
    }

    static void ShowAd()
    {
        if (!App.AdsProcessor!.ShowForcedAd(result => GoOn())) GoOn();
    }

    static void GoOn() => App.StateFaderController.ChangeSceneTo(App.SceneToTransferTo, immediate: true);

    [Scene(Scenes.SCENECODE_PLAYAD)]
    static SceneObject[] PlayAd() => [new("Main Camera") { new Camera() }, new("PlayAdScene") { new PlayAdSceneController() }];
}
