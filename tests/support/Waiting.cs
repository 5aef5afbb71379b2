namespace Bravura.Tests;

/// <summary>Long waits, cut short.</summary>
static class Waiting
{
    /// <summary>The system's clock is put ahead or back. No time passes.</summary>
    public static void SetClock(this HeadlessGame game, TimeSpan ahead) => Clock.Wall = new SetTime(Clock.Wall, ahead);

    sealed class SetTime(TimeProvider real, TimeSpan ahead) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => real.GetUtcNow() + ahead;
        public override long TimestampFrequency => real.TimestampFrequency;
        public override long GetTimestamp() => real.GetTimestamp();
    }

    /// <summary>So much time passes, but the game does not advance.</summary>
    public static void Skip(this HeadlessGame game, TimeSpan time) =>
        Clock.Wall = new FrameTime(Clock.Wall.GetUtcNow() + time - TimeSpan.FromSeconds(Clock.UnscaledTime));

    /// <summary>Until a rewarded ad can be shown.</summary>
    public static void WaitForAd(this HeadlessGame game)
    {
        game.Skip(TimeSpan.FromSeconds(AdsProcessor.RewadIntervalSeconds));
        game.RunUntil(() => App.AdsProcessor!.CanShowRewardedAd);
    }

    /// <summary>Lets the rewarded ad that is about to come end in that way.</summary>
    public static void Watch(this HeadlessGame game, AdDisplayResult end)
    {
        var ads = App.AdsProcessor!;
        if (end == AdDisplayResult.Failed) ads.Sdk.Failing = AdSdk.Operation.Show;
        game.RunUntil(() => ads.RewardedAdInProgress);
        if (end == AdDisplayResult.Skipped) game.Click("CloseButton");
        game.RunUntil(() => !ads.RewardedAdInProgress);
    }

    /// <summary>Until the level is over, without taking a second chance.</summary>
    public static void WaitForResults(this HeadlessGame game, float atMost = 10) => game.RunUntil(() =>
    {
        Stage.First<ReviveForRewadDialogController>()?.Owner.Need<Button>("ContinueButton").Click();
        return Gameplay.levelStateController.GameplayStopped;
    }, atMost);

    /// <summary>Opens the upgrades as for a player who has had all lessons of that screen.</summary>
    public static void VisitUpgrades(this HeadlessGame game)
    {
        (Profile.WeaponUpgradeMessagePending, Profile.PrizeTutorialShown, Profile.ArmorUpgradeTutorialShown) = (false, true, true);
        game.Load(Scenes.SCENECODE_UPGRADES);
        game.Run(0.4f);
    }

    /// <summary>Until that scene stands and takes taps, and no other is asked for.</summary>
    public static void WaitForScene(this HeadlessGame game, string scene, float atMost = 10) =>
        game.RunUntil(() => Stage.SceneName == scene && !App.StateFaderController.IsChangingScene, atMost);
}
