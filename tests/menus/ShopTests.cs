namespace Bravura.Tests;

public class ShopTests
{
    static readonly DateTime firstDay = new(2026, 3, 10, 23, 0, 0); // a Tuesday

    static string Text(string item, string label) => Stage.Find(item)!.Need<Label>(label).Text;

    static HeadlessGame InShop(Action? prepare = null)
    {
        var game = new HeadlessGame();
        game.Boot();
        Profile.LevelsCompleted = 5;
        prepare?.Invoke();
        game.VisitUpgrades();
        game.Click("ShopButton");
        game.WaitForScene(Scenes.SCENECODE_SHOP);
        return game;
    }

    static void Buy(HeadlessGame game, string button, string answer = "TakeButton")
    {
        game.Click(button);
        game.Run(0.3f);
        game.Click(answer);
        game.Run(0.3f);
    }

    static void SetDay(int day) => (Profile.DateStartedPlaying, App.CurrentSessionServerDateTime) = (firstDay, firstDay.Date.AddDays(day).AddHours(1));

    [Fact]
    public void Every_end_of_a_purchase_leaves_the_shop_usable()
    {
        using var game = InShop();
        Buy(game, "PurchasePack2Button", "CancelButton");
        game.Click("OKButton");

        Directory.CreateDirectory(DataFolder.In("store.json")); // the store cannot write
        Buy(game, "PurchasePack2Button");
        Assert.NotNull(Stage.Find("PurchaseFailedMessage"));
        game.Click("OKButton");
        Directory.Delete(DataFolder.In("store.json"));
        Assert.Equal((0, false), (Profile.Money, Profile.IsPayingPlayer));

        game.Click("PurchasePack2Button");
        game.Run(0.3f);
        game.Press(Key.Enter);
        game.Run(0.3f);
        game.Click("OKButton");
        game.Run(2);
        Assert.Equal(("400 000", true), (Text("CoinPlate", "PlayerFundsText"), Profile.isPayingPlayer));
        game.Press(Key.Escape);
        game.WaitForScene(Scenes.SCENECODE_UPGRADES);
    }

    [Fact]
    public void A_store_that_is_not_ready_gives_the_taps_back()
    {
        using var game = InShop();
        var notStarted = Stage.Spawn(new SceneObject("Store", active: false)).Add(new Purchaser());
        Purchaser.Instance = notStarted;
        game.Click("PurchasePack1Button");
        game.Click("OKButton");
        game.Click("BackButton");
    }

    [Theory, InlineData("PurchasePack1Button", 360000), InlineData("BuyButtton", 900000)]
    public void A_purchase_just_before_the_program_ends_pays_its_coins_once_at_the_next_start(string button, int coins)
    {
        using var game = InShop(() =>
        {
            App.InappPromoEnabled = true; // in this run only
            App.CheckForcedPromoDays();
        });
        if (button == "BuyButtton")
        {
            SetDay(3);
            game.VisitUpgrades();
        }
        game.Click(button);
        game.Run(0.3f);
        game.Click("TakeButton");
        Assert.Equal(0, Profile.Money);
        for (int start = 0; start < 2; start++)
        {
            game.Restart();
            game.Run(2);
            Assert.Equal(coins, Profile.Money);
        }
    }

    [Theory]
    [InlineData(Purchaser.PRODUCT_COINPACK_1, true), InlineData(Purchaser.PRODUCT_SPECIAL_OFFER_2E, true), InlineData(Purchaser.PRODUCT_DOUBLE_COINS, false)]
    public void The_store_warns_of_what_holds_a_heap_of_coins(string product, bool warns)
    {
        using var game = InShop();
        Purchaser.Instance.BuyProduct(product);
        game.Run(0.3f);
        Assert.Equal(warns, Stage.All<Label>().Any(label => label.Text == Localized("StoreShortCut")));
    }

    [Theory, InlineData(Purchaser.PRODUCT_DOUBLE_COINS), InlineData(Purchaser.PRODUCT_SPECIAL_OFFER_3E)]
    public void What_was_bought_for_good_can_be_restored(string product)
    {
        using var game = InShop();
        game.Click("RestorePurchasesBtn");
        game.Read("NothingToRestore");
        Purchaser.Instance.BuyProduct(product);
        game.Run(0.3f);
        game.Click("TakeButton");
        game.Run(0.3f);
        game.Restart();
        Assert.True(Profile.DoubleCoinsPurchased);

        Profile.DoubleCoinsPurchased = false;
        game.Load(Scenes.SCENECODE_SHOP);
        game.WaitForScene(Scenes.SCENECODE_SHOP);
        game.Run(0.3f);
        game.Click("RestorePurchasesBtn");
        game.Run(0.3f);
        Assert.Equal((true, 0, Localized("Purchased")), (Profile.DoubleCoinsPurchased, Profile.Money, Text("PurchaseNoAdsButton", "CostText")));
    }

    [Theory]
    [InlineData(2, true, "2 000 000"), InlineData(2, false, "2 000 000"), InlineData(0.4f, true, "1 000 000"), InlineData(1, true, "1 000 000")]
    public void A_promotion_counts_once_whether_the_settings_or_the_server_answer_first(float multiplier, bool handshakeFirst, string amount)
    {
        using var game = new HeadlessGame();
        DataFolder.Write("settings.json", Json.Write(new
        {
            SHOP_PROMOS_DATA = new ShopPromos { PromoItems = [new() { CoinPackIndex = 2, Multiplier = multiplier, DaysPlaying = [0] }] },
        }));
        var greeting = new WebAnswer(true, 200, $$"""{ "current_ts": "{{(firstDay - DateTime.UnixEpoch).TotalSeconds}}" }""", "");
        game.Load(Scenes.SCENECODE_GAMELOADING);
        if (handshakeFirst) App.ProcessHandshakeResults(greeting);
        App.RemoteConfigProvider.ProcessFailsafeLoad();
        game.WaitForScene(Scenes.SCENECODE_MAINMENU);
        App.ProcessHandshakeResults(greeting);

        game.Load(Scenes.SCENECODE_SHOP);
        Assert.Equal((amount, "400 000"), (Text("PurchasePack3Button", "ItemValue"), Text("PurchasePack2Button", "ItemValue")));
        Assert.Equal(multiplier > 1, Stage.Find("PurchasePack3Button")!.Need<Picture>("2xBadgeImage").Enabled);
    }

    [Theory]
    [InlineData(1, 5, "2 000 000"), InlineData(9, 5, "2 000 000")] // its day, and a Thursday
    [InlineData(8, 5, "1 000 000"), InlineData(1, 6, "1 000 000")]
    [InlineData(2, 6, "2 250 000"), InlineData(3, 6, "2 250 000")] // all packs are larger on day 2 and on Fridays
    public void A_promotion_needs_one_of_its_days_and_its_levels(int day, int levelsRequired, string amount)
    {
        using var game = InShop();
        ShopMenuController.ShopPromos = new()
        {
            PromoItems = [new() { CoinPackIndex = 2, Multiplier = 2, DaysPlaying = [1], Weekdays = [4], LevelsCompletedRequired = levelsRequired }],
        };
        SetDay(day);
        App.CheckForcedPromoDays();
        Assert.Equal(amount, Text("PurchasePack3Button", "ItemValue"));
    }

    [Fact]
    public void Badge_and_amount_agree_whenever_a_promotion_opens()
    {
        using var game = InShop(() =>
        {
            ShopMenuController.ShopPromos = new() { PromoItems = [new() { CoinPackIndex = 2, Multiplier = 2, DaysPlaying = [0] }] };
            SetDay(0); // after the packs were worked out
        });
        Assert.Equal(("1 000 000", false), Pack());
        App.CheckForcedPromoDays(); // as when the server answers late
        Assert.Equal(("2 000 000", true), Pack());

        static (string, bool) Pack() =>
            (Text("PurchasePack3Button", "ItemValue"), Stage.Find("PurchasePack3Button")!.Need<Picture>("2xBadgeImage").Enabled);
    }

    [Fact]
    public void Caught_cash_makes_the_packs_larger()
    {
        using var game = InShop(() => App.InappPromoEnabled = true);
        Assert.Empty(Stage.First<MainMenuTanksController>()!.tanks);
        Stage.First<FloatingCashController>()!.Get<Button>()!.Click();
        Assert.Equal("168 000", Text("PurchasePack1Button", "ItemValue"));
        Assert.Equal((9, 9), (ShopMenuController.CashPacksToSpawn, Stage.All<FloatingCashController>().Count));

        App.CheckForcedPromoDays(); // the server answers late
        Assert.Equal(378000, Purchaser.GetCoinPackAmountForIndex(1));
    }

    // --- offers ---

    [Theory]
    [InlineData(2, 3, 1, true)]
    [InlineData(null, 3, 1, false)]
    [InlineData(1, 3, 1, false)]
    [InlineData(2, 2, 1, false)]
    [InlineData(2, 9, 1, false)]
    [InlineData(2, 3, 0, false)]
    [InlineData(2, 3, 6, false)]
    public void An_offer_needs_its_day_its_levels_and_a_pack(int? day, int levels, int pack, bool active)
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.PrizeTutorialShown = Profile.ArmorUpgradeTutorialShown = true;
        Profile.LevelsCompleted = levels;
        if (day != null) SetDay(day.Value);
        Assert.Equal(active, new PromoDialogOfferData { DaysPlaying = [2], LevelsCompletedMax = 9, CoinPackIndex = pack }.GetIsActive(true));
    }

    [Fact]
    public void The_offer_opens_by_itself_once_and_is_gone_when_bought()
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.LevelsCompleted = 5;
        SetDay(3);
        game.VisitUpgrades();
        Buy(game, "BuyButtton", "CancelButton");
        game.Click("OKButton");
        game.Click("CloseButton");

        game.VisitUpgrades();
        game.Click("PromoButton");
        game.Run(0.4f);
        Buy(game, "BuyButtton");
        game.Click("OKButton");
        game.Run(0.3f);
        Assert.Equal((400000, true, null), (Profile.Money, Profile.DoubleCoinsPurchased, Stage.Find("PromoButton")));
        game.Click("PlayButton");
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_results_offer_an_ad_or_the_tank_bank(bool ad)
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.LevelsCompleted = 5;
        game.WaitForAd();
        game.StartLevel();
        LevelResultsController.tankobankChance = ad ? 0 : 1;
        if (!ad) GlobalBalance.AFTER_LEVEL_AND_PRIZE_REWAD_MULTIPLIER = 1;
        Gameplay.levelStateController.currentGameStats.PickupMoney(500, showUIText: false);
        Gameplay.levelStateController.ShowLevelResultsPanel();
        game.Run(3);
        int earned = Profile.Money;
        if (ad)
        {
            game.Click("RewardedAdButton");
            game.Watch(AdDisplayResult.Finished);
            Assert.Equal(3 * earned, Profile.Money);
            return;
        }
        game.Click("TankobankButton");
        game.Run(0.3f);
        Buy(game, "ConfirmPurchaseButton", "CancelButton");
        Buy(game, "ConfirmPurchaseButton");
        game.Click("OKButton");
        Assert.Equal((true, false), (Profile.DoubleCoinsPurchased, Stage.Find<Picture>("TankobankButton")!.Enabled));
        game.Click("ContinueButton");
    }

    // --- the lessons of the upgrades screen ---

    [Fact]
    public void The_upgrades_teach_one_thing_a_visit()
    {
        using var game = new HeadlessGame();
        game.Boot();
        (Profile.LevelsCompleted, Profile.Money) = (2, 1);
        Visit("UpgradeMachinegunTutorialCover");
        Assert.Equal(PlayerBalance.WeaponsUpgradesCost[0][1], Profile.Money);
        Confirm("UpgradeMachinegunButton");
        Assert.Equal((0, 2), (Profile.Money, Profile.WeaponsLevels[0]));
        Assert.Equal("WeaponsScrollContent", Stage.Find("UpgradeMachinegunButton")!.Parent!.Name);

        Profile.Money = PlayerBalance.armorUpgradeCost[0];
        Visit("PrizeTutorialCover");
        game.Click("PrizeButton");
        game.WaitForScene(Scenes.SCENECODE_PRIZE);

        Visit("UpgradeArmorTutorialCover");
        Assert.Null(Stage.Find("purchaseIndicator"));
        Confirm("UpgradeArmorTutorialButton");
        Assert.Equal(1, Profile.TankArmorLevel);
        Visit();

        void Visit(params string[] covers)
        {
            game.Load(Scenes.SCENECODE_UPGRADES);
            game.Run(0.3f);
            Assert.Equal(covers, Stage.All<Picture>().Select(picture => picture.Owner.Name).Where(name => name.EndsWith("TutorialCover")));
            Assert.Equal(covers.Length > 0, Stage.Find("PlayButton")!.IsCovered());
        }

        void Confirm(string card)
        {
            game.Click(card);
            game.Run(0.3f);
            game.Click("ConfirmPurchaseButton");
            game.Run(0.5f);
            Assert.False(Stage.Find("PlayButton")!.IsCovered());
        }
    }

    /// <summary>The lesson about the machinegun, or about armour: its button stays in the window, and then all cards are in their places.</summary>
    [Theory]
    [InlineData(true, 2560, 1080, 1280, 720), InlineData(true, 1280, 720, 1920, 1000), InlineData(true, 1920, 1040, 960, 1040)]
    [InlineData(false, 1920, 1040, 960, 1040)]
    public void A_lesson_goes_on_in_a_window_of_another_shape(bool ofMachinegun, int width, int height, int newWidth, int newHeight)
    {
        using var game = new HeadlessGame();
        game.Boot();
        Screen.Size = new(width, height);
        (Profile.WeaponUpgradeMessagePending, Profile.Money) = (ofMachinegun, PlayerBalance.armorUpgradeCost[0]);
        game.Load(Scenes.SCENECODE_UPGRADES);
        Screen.Size = new(newWidth, newHeight);
        game.Run(1);
        string card = ofMachinegun ? "UpgradeMachinegunButton" : "UpgradeArmorTutorialButton";
        Assert.InRange(Stage.Find<Rect>(card)!.ScreenPosition.X, 0, newWidth);
        game.Click(card);
        game.Run(0.3f);
        game.Click("ConfirmPurchaseButton");
        game.Run(0.5f);
        Assert.Equal((ofMachinegun ? 2 : 1, ofMachinegun ? 0 : 1), (Profile.WeaponsLevels[0], Profile.TankArmorLevel));
        Assert.Equal(150, Stage.Find<Rect>("UpgradeShotgunButton")!.Position.X - Stage.Find<Rect>("UpgradeMachinegunButton")!.Position.X, 0.1);
    }
}
