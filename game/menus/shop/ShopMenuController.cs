using System.Globalization;

namespace Bravura.Game;

/// <summary>The coin shop: five packs of coins, and double coins for good. What is bought is granted by the <see cref="Purchaser"/>.</summary>
public partial class ShopMenuController : Component
{
    const int PacksCount = 5;
    const float ValueX = 15; // amounts stand right of the middle, to make room for the coin
    const float ShortestFlarePause = 1.6f, LongestFlarePause = 3.2f; // seconds

    public static bool EnableNewShopMenu, EnableFlyingCash = true, UseNewItemTemplates;
    public static ShopPromos? ShopPromos;
    /// <summary>Every pack pays twice.</summary>
    public static bool PromoMode;
    /// <summary>What is left of the flying cash in this run.</summary>
    public static int CashPacksToSpawn = 10;

    static readonly NumberFormatInfo coins = new() { NumberGroupSizes = [3], NumberGroupSeparator = " " };

    public required Label PlayerFundsText;
    public required MainMenuTanksController Battlefield;
    public EffectsSpawner effectsSpawner { get; private set; } = null!;

    readonly List<SceneObject> ShopButtons = [], flareSpawnPoints = [];
    SceneObject? thankYouMessage;
    int currentMoneyVal; // what the counter shows now
    float flareSpawnTimestamp;

    /// <summary>The store answers, and the player has come far enough for offers.</summary>
    public static bool IsOpen => Purchaser.Instance.IsInitialized && Profile.LevelsCompleted >= GlobalBalance.LEVELS_COMPLETED_NEEDED_FOR_OFFERS;

    /// <summary>With a blank between thousands, in all languages.</summary>
    public static string ConvertIntToCoinsString(int amount) => amount.ToString("N0", coins);

    static bool CashFlies => App.InappPromoEnabled && EnableFlyingCash;

    /// <summary>Runs before the battlefield starts: behind flying cash there are no tanks, and the camera stands still.</summary>
    protected override void Created()
    {
        if (CashFlies) (Battlefield.dragCameraAround, Battlefield.DisableTanks) = (false, true);
    }

    protected override void Started()
    {
        effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.RewardedVideoAndShopMenuAndPrizeScene);
        Owner.Arm("BackButton", BackButtonClick, Feel.Press, backKey: true);
        if (Profile.DoubleCoinsPurchased) Owner.Need("RestorePurchasesBtn").Destroy();
        else Owner.Arm("RestorePurchasesBtn", Purchaser.Instance.RestorePurchases);
        currentMoneyVal = Profile.Money;
        UpdatePlayerFundsText();
        Owner.Write("HeaderText", Localized(App.InappPromoEnabled ? "PromoHeader" : "ShopHeaderText"));
        for (int i = 0; CashFlies && i < CashPacksToSpawn; i++) FloatingCashController.Spawn(this);
        InitPricesAndValues();
        App.SaveGame();
        PlanFlare();
    }

    protected override void Update()
    {
        if (thankYouMessage.IsAlive()) return;
        effectsSpawner.Update();
        if (Clock.PhysicsTime > flareSpawnTimestamp)
        {
            PlanFlare();
            var item = Dice.Pick(flareSpawnPoints);
            effectsSpawner.SpawnOverUIFlare(item.Position + new Vector3(Dice.Range(-0.7f, 0.7f), Dice.Range(-0.3f, 0.3f), 0));
        }

        int gap = Profile.Money - currentMoneyVal;
        if (gap == 0) return;
        Sound.PlayCoinCountSound();
        effectsSpawner.SpawnOverUICoinFlyoffEffect(PlayerFundsText.Owner.Position, 1);
        currentMoneyVal += gap < 0 ? gap : Math.Max(1, gap / 6);
        UpdatePlayerFundsText();
    }

    void PlanFlare() => flareSpawnTimestamp = Clock.PhysicsTime + Dice.Range(ShortestFlarePause, LongestFlarePause);

    void UpdatePlayerFundsText() => PlayerFundsText.Text = ConvertIntToCoinsString(currentMoneyVal);

    void BackButtonClick()
    {
        FloatingCashController.GlobalSpeed = null;
        effectsSpawner.DisableAllParticles();
        MenuWays.GoTo(StateFaderController.PreviousSceneName is var scene and not "" ? scene : Scenes.SCENECODE_UPGRADES);
    }

    // --- the items ---

    void InitPricesAndValues()
    {
        AddDoubleCoins();
        for (int pack = PacksCount; pack >= 1; pack--) AddCoinPack(pack); // the last one first: a card's badge must lie above the next card
    }

    SceneObject AddItem(string name, int slot, string picture)
    {
        var item = (UseNewItemTemplates ? Templates.ShopItemBtnNew : Templates.ShopItemBtn).Spawn(Screens.Root);
        item.Name = name;
        item.Need<Rect>().Position = new((slot % 3 - 1) * 230, 100 - 200 * (slot / 3));
        var image = item.Need<Picture>("ItemImage");
        image.Sprite = Sprite.Need(picture);
        image.SetNativeSize();
        image.Owner.Scale = 0.65f;
        flareSpawnPoints.Add(image.Owner);
        return item;
    }

    void AddDoubleCoins()
    {
        var item = AddItem("PurchaseNoAdsButton", slot: 0, "coins-bank");
        item.Need<Picture>().Sprite = Sprite.Need("ui-shop-card-gold");
        if (Profile.DoubleCoinsPurchased) item.Write("CostText", Localized("Purchased"));
        else Sell(item, Purchaser.PRODUCT_DOUBLE_COINS);
        if (UseNewItemTemplates) item.Need<Rect>("ItemImage").Position -= new Vector2(0, 10);
        item.Write("ItemValue", UseNewItemTemplates ? "" : Localized("TankBankNameText"));
        item.Need<Rect>("ItemValue").Position += new Vector2(0, 4);
        item.Need<Picture>("CoinImage").Enabled = false;
        item.Write("BottomText", Localized("ShopDoubleCoinsText"));
    }

    void AddCoinPack(int pack)
    {
        var item = AddItem($"PurchasePack{pack}Button", slot: pack, $"coins-{pack}");
        item.Need("BottomText").Destroy();
        Sell(item, Purchaser.GetCoinsPackItemNameWithIndex(pack));
        ShowAmount(item, pack);
        ShopButtons.Insert(0, item);
    }

    static void Sell(SceneObject item, string product)
    {
        item.Write("CostText", Purchaser.Instance.GetLocalizedPrice(product));
        item.Arm(() =>
        {
            SetShopEnabled(false);
            Purchaser.Instance.BuyProduct(product);
        }, Feel.Still);
    }

    static void ShowAmount(SceneObject item, int pack)
    {
        item.Need<Picture>("2xBadgeImage").Enabled = App.AppliedShopPromos.Exists(promo => promo.CoinPackIndex == pack - 1);
        var value = item.Need<Label>("ItemValue");
        value.Text = ConvertIntToCoinsString(Purchaser.GetCoinPackAmountForIndex(pack));
        value.Rect.Position = value.Rect.Position with { X = ValueX };
        var coin = item.Need<Rect>("CoinImage");
        coin.Position = coin.Position with { X = ValueX - MathF.Min(value.PreferredWidth, value.Rect.Size.X) / 2 - 21 };
    }

    /// <summary>Shows the amounts anew, after the packs have changed.</summary>
    public void UpdatePacksTexts()
    {
        for (int i = 0; i < ShopButtons.Count; i++)
        {
            ShowAmount(ShopButtons[i], pack: i + 1);
            ControlsAnimator.BumpControl(ShopButtons[i].Need("ItemValue"));
        }
    }

    // --- how a purchase ends ---

    static void SetShopEnabled(bool enabled) => Canvas.Main!.TakesTaps = enabled;

    public void ProcessCoinsPurchase()
    {
        SetShopEnabled(true);
        if (!thankYouMessage.IsAlive()) thankYouMessage = SimpleMessageController.ShowThanks();
    }

    public void ProcessDoubleCoinsPurchase()
    {
        if (Stage.Find("PurchaseNoAdsButton") is { } item)
        {
            item.Write("CostText", Localized("Purchased"));
            item.Need<Button>().ClearClicks();
        }
        ProcessCoinsPurchase();
    }

    public void ProcessPurchaseFailed()
    {
        SetShopEnabled(true);
        SimpleMessageController.ShowPurchaseFailed();
    }
}
