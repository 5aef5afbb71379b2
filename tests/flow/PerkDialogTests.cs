using System.Numerics;

namespace Bravura.Tests;

public sealed class PerkDialogTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static bool IsOpen => PerkSelectionDialogController.DialogIsOpen;

    void Open(int perks = 5, List<string>? rows = null)
    {
        game.Boot();
        if (rows != null) App.levelsContainer.oldAllLevels.allLevels[4] = rows;
        (Profile.LevelsCompleted, Profile.Perks) = (4, perks);
        game.StartLevel(5, untilBuilt: false);
        game.RunUntil(() => IsOpen);
        game.Run(0.3f);
    }

    [Fact]
    public void The_rotators_stop_on_their_offers_and_the_chosen_one_alone_helps_for_one_level()
    {
        Open();
        int perks = Profile.Perks;
        var rotators = Stage.All<PerksRotatorController>().ToList();
        game.Tap(rotators[0].Owner.Need<Rect>().ScreenPosition);
        Assert.NotEqual(1, Stage.Find("SelectPerkButton")!.Scale); // the way to a perk draws the eye
        game.Click("SelectPerkButton");
        game.Run(0.5f);
        game.Tap(rotators[0].Owner.Need<Rect>().ScreenPosition); // too early
        game.RunUntil(() => rotators.TrueForAll(it => it.AnimationComplete));
        game.Run(0.4f);
        foreach (var rotator in rotators)
        {
            var shown = Assert.Single(rotator.Owner.GetAllBelow<PerkContainerImageController>(), icon => MathF.Abs(icon.Y) < 100);
            Assert.Equal((0, App.Sprites.GetPerkIcon(rotator.targetPerk)), (shown.Y, shown.Owner.Need<Picture>("PerkIconImage").Sprite));
        }

        game.Click("InfoButton");
        game.Run(1);
        Assert.True(SimpleUIMessageController.Active);
        game.Press(Key.Escape);
        game.Run(1);
        Assert.False(Gameplay.gameplayUIController.WeaponSelectButton.Enabled);

        game.Tap(rotators[1].Owner.Need<Rect>().ScreenPosition);
        game.Tap(rotators[2].Owner.Need<Rect>().ScreenPosition); // too late
        game.RunUntil(() => !IsOpen, atMost: 0.7f);
        Assert.Equal([rotators[1].targetPerk], Enum.GetValues<PerksState.PerkType>().Where(GameplayCommons.PerksState!.IsPerkActive));
        Assert.Equal(perks - 1, Profile.Perks);
        Assert.NotNull(Stage.First<FightSign>());
        Assert.Null(Stage.First<CurrentTargetDisplayController>());
        game.Run(1.1f);
        Assert.NotNull(Stage.First<CurrentTargetDisplayController>());
        Assert.True(Gameplay.gameplayUIController.WeaponsSelectEnabled);

        game.StartLevel(5);
        Assert.DoesNotContain(Enum.GetValues<PerksState.PerkType>(), PerksState.HasPerk);
    }

    [Fact]
    public void Enemies_wait_until_a_perk_is_chosen()
    {
        Open(rows: ["999999999", "900000009", "904000509", "900000009", "999999999"]);
        var enemies = Gameplay.enemiesTracker.AllEnemies;
        enemies[0].ApplyDamage(1e6f, DamageTypes.bulletDamage);
        int count = enemies.Count;
        game.Run(20);
        Assert.Equal((count, 1), (enemies.Count, Player.HPPercentage));
        game.SkipPerks();
        game.RunUntil(() => enemies.Count > count && Player.HPPercentage < 1, atMost: 20);
    }

    [Theory]
    [InlineData(true, true, 5)]
    [InlineData(false, false, 5)] // the first skipped ad is forgiven
    [InlineData(false, true, 0)]
    public void Who_has_no_perks_gets_some_for_an_ad(bool watched, bool warnedBefore, int perks)
    {
        Open(perks: 0);
        Profile.RewardedAdSkipWarningShown = warnedBefore;
        game.Click("WatchAdButton");
        game.Read("RewadNotAvailable");
        game.WaitForAd();
        game.Click("WatchAdButton");
        game.Run(1);
        if (!watched) game.Click("CloseButton");
        Assert.StartsWith(Localized(watched ? "ThankYouText" : "RewadDoNotSkip"), game.ReadMessage());

        Assert.Equal((perks, true), (Profile.Perks, Profile.RewardedAdSkipWarningShown));
        game.Click(perks > 0 ? "SelectPerkButton" : "WatchAdButton");
        Assert.Equal(Math.Max(perks - 1, 0), Profile.Perks);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Keys_and_mouse_rest_until_the_dialog_is_gone_also_those_held_before(bool touchScreen)
    {
        Device.HasTouchScreen = touchScreen;
        Open();
        game.StartLevel(5, untilBuilt: false); // left in the middle of the choice
        Assert.False(IsOpen);
        Controls.SetKey(Key.W, down: true);
        Controls.SetKey(Key.I, down: true);
        Controls.SetPointer(Screen.Size * 0.8f, down: true);
        game.RunUntil(() => IsOpen);
        game.Run(2);
        var place = Player.TankBase.Position2D;
        game.Run(0.5f);
        Assert.Equal(0, Vector2.Distance(place, Player.TankBase.Position2D), 0.01f);
        Assert.Equal(default, Gameplay.touchesController.MovementVector);
        Assert.Empty(Stage.All<SimpleBullet>());

        int perks = Profile.Perks;
        game.Press(Key.Escape);
        game.RunUntil(() => Stage.All<SimpleBullet>().Any() && Gameplay.touchesController.MovementVector != default, atMost: 2);
        Assert.Equal((false, false, perks), (IsOpen, Gameplay.GamePaused, Profile.Perks));
    }
}
