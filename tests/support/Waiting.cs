namespace Bravura.Tests;

/// <summary>Long waits, cut short.</summary>
static class Waiting
{
    /// <summary>Moves the wall clock alone.</summary>
    public static void Skip(this HeadlessGame game, TimeSpan time) =>
        Clock.Wall = new FrameTime(Clock.Wall.GetUtcNow() + time - TimeSpan.FromSeconds(Clock.UnscaledTime));

    /// <summary>Until a rewarded ad can be shown.</summary>
    public static void WaitForAd(this HeadlessGame game)
    {
        game.Skip(TimeSpan.FromSeconds(AdsProcessor.RewadIntervalSeconds));
        game.RunUntil(() => App.AdsProcessor!.CanShowRewardedAd);
    }

    /// <summary>Until that scene stands and takes taps.</summary>
    public static void WaitForScene(this HeadlessGame game, string scene) =>
        game.RunUntil(() => Stage.SceneName == scene && !App.StateFaderController.IsCurrentlyFading);
}
