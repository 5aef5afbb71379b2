using static Bravura.Game.AdDisplayResult;

namespace Bravura.Tests;

public class AdsTests
{
    static AdsProcessor Ads => App.AdsProcessor!;

    /// <summary>With the built-in timing, in the choice of levels.</summary>
    static HeadlessGame Start(bool adnet = false, bool europe = false)
    {
        var game = new HeadlessGame();
        game.Boot();
        game.Load(Scenes.SCENECODE_LEVELSELECTION);
        App.HandshakeResponse = new() { country_code = "DE", is_eu_ip = europe };
        AdsProcessor.PreferAdnetIfNonRuRegion = adnet;
        return game;
    }

    static void RunTo(HeadlessGame game, float second) => game.Run((float)(second - Clock.UnscaledTime));

    [Fact]
    public void Ads_keep_their_distances_and_a_pause_does_not_count()
    {
        using var game = Start();
        AdsProcessor.UseStubProvider = true;
        RunTo(game, 6.9f);
        Assert.Null(Ads.CurrentAdProvider);
        RunTo(game, 18.9f);
        Assert.False(Ads.ShowRewardedVideo(_ => Assert.Fail("Too early"), true));
        RunTo(game, 19.2f);
        game.SetClock(TimeSpan.FromHours(-1));
        Assert.True(Ads.CanShowRewardedAd);
        RunTo(game, 174.9f);
        game.SetClock(TimeSpan.FromHours(2));
        Assert.False(Ads.IsForcedAdReady);
        RunTo(game, 175.2f);
        Assert.True(Ads.IsForcedAdReady);
        Profile.isPayingPlayer = true;
        Assert.False(Ads.IsForcedAdReady);
        Profile.isPayingPlayer = false;

        AdDisplayResult? result = null;
        Assert.True(Ads.ShowRewardedVideo(told => result = told, true));
        Assert.Equal((Finished, false, false, false), (result, Ads.RewardedAdInProgress, Ads.CanShowRewardedAd, Ads.IsForcedAdReady));

        GameLoop.TellPaused(true);
        game.Skip(TimeSpan.FromMinutes(10));
        GameLoop.TellPaused(false);
        game.Skip(TimeSpan.FromSeconds(174));
        Assert.False(Ads.IsForcedAdReady);
        game.Skip(TimeSpan.FromSeconds(2));
        Assert.True(Ads.IsForcedAdReady);
    }

    [Theory]
    [InlineData(1200, "DE", false, 1200, typeof(AdmixAdProvider))]
    [InlineData(1200, "DE", true, 1200, typeof(AdnetAdProvider))]
    [InlineData(1200, "RU", true, 1200, typeof(AdmixAdProvider))]
    [InlineData(1199, "DE", false, 1200, null)]
    [InlineData(1199, "DE", false, 1000, typeof(AdnetAdProvider))]
    [InlineData(1199, "RU", false, 1000, null)]
    public void Memory_and_country_choose_the_provider(int memory, string country, bool preferAdnet, int adnetNeeds, Type? provider)
    {
        using var game = Start(preferAdnet);
        (Device.MemoryMegabytes, App.HandshakeResponse!.country_code, AdsProcessor.AdnetAdsRamRequired) = (memory, country, adnetNeeds);
        RunTo(game, 7.2f);
        Assert.Equal(provider, Ads.CurrentAdProvider?.GetType());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Each_end_of_an_ad_is_told_once_and_the_next_ad_is_loaded(bool adnet)
    {
        using var game = Start(adnet);
        foreach (var end in (AdDisplayResult[])[Finished, Skipped, Failed, Finished])
        {
            game.WaitForAd();
            Ads.Sdk.Failing = end == Failed ? AdSdk.Operation.Show : default;
            List<AdDisplayResult> told = [];
            Assert.True(Ads.ShowRewardedVideo(told.Add, true));
            game.Run(4.8f);
            if (end == Skipped) game.Click("CloseButton");
            game.Run(0.5f);
            Assert.Equal([end], told);
            Assert.Null(Stage.First<AdCard>());
        }
    }

    [Fact]
    public void A_forced_ad_between_two_scenes_leads_on_when_it_is_closed()
    {
        using var game = Start();
        (Profile.LevelsCompleted, App.lastLevelResolution) = (3, GlobalCommons.LevelResolution.Completed);
        (AdsProcessor.InterstitialAdsLevelsCompletedRequired, AdsProcessor.SkippableAdIntervalSeconds) = (3, 0);
        game.RunUntil(() => Ads.IsForcedAdReady, 70);
        Assert.InRange(Clock.UnscaledTime, 62, 63);

        PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_MAINMENU, throughAd: true);
        game.RunUntil(() => Stage.First<AdCard>() != null);
        game.Press(Key.Escape);
        game.WaitForScene(Scenes.SCENECODE_MAINMENU, atMost: 1);
        Assert.Equal(1, Profile.InterstitialsWatched);
    }

    [Fact]
    public void The_network_asks_for_consent_heeds_it_and_retries_a_failed_load_quietly()
    {
        using var game = Start(adnet: true, europe: true);
        List<(double Time, bool Unpersonal)> requests = [];
        Ads.Sdk.Requested += request =>
        {
            if (request.Format == AdFormat.Rewarded) requests.Add((Clock.UnscaledTime, request.Extras.ContainsKey("npa")));
        };
        Ads.Sdk.Failing = AdSdk.Operation.Load;
        RunTo(game, 12);
        Assert.Empty(requests);
        game.Click("RefuseButton");
        Sound.StopMusic();
        game.RunUntil(() => requests.Count == 2, 20);
        Assert.Equal(12.1f, requests[1].Time - requests[0].Time, 0.2f);
        Assert.All(requests, request => Assert.True(request.Unpersonal));
        Assert.DoesNotContain(Stage.All<AudioSource>(), source => source is { IsPlaying: true, Loop: true });
    }

    [Theory, InlineData(AdSdk.Operation.ConsentUpdate), InlineData(AdSdk.Operation.ConsentForm), InlineData(AdSdk.Operation.Initialize)]
    public void A_network_that_failed_to_start_stays_without_ads(AdSdk.Operation step)
    {
        using var game = Start(adnet: true);
        Ads.Sdk.Failing = step;
        RunTo(game, 9);
        Ads.Sdk.Failing = default;
        RunTo(game, 25);
        Assert.False(Ads.CanShowRewardedAd);
    }
}
