namespace Bravura.Game;

/// <summary>The one door to the store: it starts purchases, grants what was bought, and tells the open screens how it went.</summary>
public class Purchaser : Component
{
    public const string PRODUCT_DOUBLE_COINS = "tankbank";
    /// <summary>Double coins, and the coin pack of the offer that is open.</summary>
    public const string PRODUCT_SPECIAL_OFFER_2E = "specialoffer2e", PRODUCT_SPECIAL_OFFER_3E = "specialoffer3e";
    public const string COINS_PREFIX = "coinpack";
    public const string PRODUCT_COINPACK_1 = "coinpack1", PRODUCT_COINPACK_2 = "coinpack2", PRODUCT_COINPACK_3 = "coinpack3",
        PRODUCT_COINPACK_4 = "coinpack4", PRODUCT_COINPACK_5 = "coinpack5";

    static readonly string[] coinPacks = [PRODUCT_COINPACK_1, PRODUCT_COINPACK_2, PRODUCT_COINPACK_3, PRODUCT_COINPACK_4, PRODUCT_COINPACK_5];

    public static Purchaser Instance = null!;

    LocalStore? store;

    public bool IsInitialized => store != null;

    protected override void Created() => Instance = this;

    protected override void Started() => new LocalStore(this,
    [
        new(PRODUCT_DOUBLE_COINS, ForGood: true, "coins-bank", () => Localized("TankBankNameText")),
        new(PRODUCT_SPECIAL_OFFER_2E, ForGood: true, "coins-bank", () => Localized("OfferHeader")),
        new(PRODUCT_SPECIAL_OFFER_3E, ForGood: true, "coins-bank", () => Localized("OfferHeader")),
        .. coinPacks.Select((id, i) => new StoreProduct(id, ForGood: false, $"coins-{i + 1}", () => DescribeCoinPack(i + 1))),
    ]).Initialize();

    /// <summary>Packs are counted from 1.</summary>
    public static int GetCoinPackAmountForIndex(int index) => GlobalBalance.GoldPacksAmounts[index - 1];
    public static string GetCoinsPackItemNameWithIndex(int index) => $"{COINS_PREFIX}{index}";
    public static string DescribeCoinPack(int index) =>
        LocalizedText.Join(ShopMenuController.ConvertIntToCoinsString(GetCoinPackAmountForIndex(index)), " ", Localized("CoinsPlu"));

    /// <summary>What a product holds at this moment. An offer holds coins only while its dialog names them.</summary>
    public static int CoinsIn(string productId)
    {
        int pack = productId is PRODUCT_SPECIAL_OFFER_2E or PRODUCT_SPECIAL_OFFER_3E
            ? Stage.First<PromoDialogController>()?.promoDialogOfferData?.CoinPackIndex ?? 0
            : Array.IndexOf(coinPacks, productId) + 1;
        return pack > 0 ? GetCoinPackAmountForIndex(pack) : 0;
    }

    public string GetLocalizedPrice(string item) => IsInitialized ? LocalStore.Price : "not initialized...";

    /// <summary>The open screens always hear how it ends, also if it cannot begin.</summary>
    public void BuyProduct(string productId)
    {
        if (store == null)
        {
            DebugHelper.Log("BuyProductID FAIL. Not initialized.");
            OnPurchaseFailed(productId, PurchaseFailureReason.PurchasingUnavailable);
        }
        else if (store.Find(productId) is { } product)
        {
            DebugHelper.Log($"Purchasing product asychronously: '{productId}'");
            store.InitiatePurchase(product);
        }
        else
        {
            DebugHelper.Log("BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase");
            OnPurchaseFailed(productId, PurchaseFailureReason.ProductUnavailable);
        }
    }

    public void RestorePurchases()
    {
        if (store == null)
        {
            DebugHelper.Log("RestorePurchases FAIL. Not initialized.");
            return;
        }
        DebugHelper.Log("RestorePurchases started ...");
        bool result = store.RestoreTransactions();
        DebugHelper.Log($"RestorePurchases continuing: {result}. If no further messages, no purchases available to restore.");
        if (!result) Screens.Tell("NothingToRestore");
    }

    /// <summary>Grants a product, bought or given away, saves, and tells the screen that waits for it.</summary>
    public void FinalizeItemPurchase(string itemId) => Grant(itemId, CoinsIn(itemId))?.Invoke();

    /// <summary>Returns what tells the screens, or null for an unknown product.</summary>
    static Action? Grant(string itemId, int coins)
    {
        MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.IsPayingPlayer, "Yup");
        var shop = Stage.First<ShopMenuController>();
        Action? tell;
        if (itemId is PRODUCT_SPECIAL_OFFER_2E or PRODUCT_SPECIAL_OFFER_3E)
        {
            Profile.DoubleCoinsPurchased = true;
            if (coins > 0) // none when it is restored
            {
                Profile.IncreaseMoney(coins);
                Profile.isPayingPlayer = true;
            }
            tell = Stage.First<PromoDialogController>() is { } dialog ? dialog.ProcessSuccessfulPurchase : () => shop?.ProcessDoubleCoinsPurchase();
        }
        else if (itemId == PRODUCT_DOUBLE_COINS)
        {
            if (!Profile.DoubleCoinsPurchased) Profile.DoubleCoinsPurchased = Profile.isPayingPlayer = true;
            tell = Stage.First<TankobankDialog>() is { } bank ? bank.ProcessDoubleCoinsPurchase : () => shop?.ProcessDoubleCoinsPurchase();
        }
        else if (coinPacks.Contains(itemId))
        {
            Profile.IncreaseMoney(coins * (ShopMenuController.PromoMode ? 2 : 1));
            Profile.isPayingPlayer = true;
            tell = () => shop?.ProcessCoinsPurchase();
        }
        else
        {
            DebugHelper.Log($"ProcessPurchase: FAIL. Unrecognized product: '{itemId}'");
            return null;
        }
        App.SaveGame();
        return tell;
    }

    // --- what the store tells ---

    public void OnInitialized(LocalStore ready) => store = ready;

    public void OnInitializeFailed(PurchaseFailureReason reason, string message) =>
        DebugHelper.Log($"OnInitializeFailed InitializationFailureReason:{reason} message: {message}");

    /// <summary>The store is told as soon as the game is saved, before any screen: nothing is lost, and nothing paid twice.</summary>
    /// <param name="coins">What the product held when it was taken, if the store knows.</param>
    public void ProcessPurchase(string productId, int? coins = null, Action? completed = null)
    {
        AsyncRestCaller.TrackItemPurchase(productId);
        Profile.LastPurchaseTimestamp = Clock.Now;
        var tellScreens = Grant(productId, coins ?? CoinsIn(productId));
        completed?.Invoke();
        tellScreens?.Invoke();
    }

    public void OnPurchaseFailed(string productId, PurchaseFailureReason reason)
    {
        DebugHelper.Log($"OnPurchaseFailed: FAIL. Product: '{productId}', PurchaseFailureReason: {reason}");
        Stage.First<TankobankDialog>()?.ProcessPurchaseFailed(reason);
        Stage.First<ShopMenuController>()?.ProcessPurchaseFailed();
        Stage.First<PromoDialogController>()?.ProcessFailedPurchase();
    }
}
