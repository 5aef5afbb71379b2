using System.Text.Json;

namespace Bravura.Game;

/// <summary>What is bought for good can be restored. Name and picture are what the store's sheet shows.</summary>
public record StoreProduct(string Id, bool ForGood, string Picture, Func<string> Name);

public enum PurchaseFailureReason { PurchasingUnavailable, ProductUnavailable, ExistingPurchasePending, UserCancelled, Unknown }

/// <summary>
/// Stands where the phone's store would, and gives everything away. Like a real one it writes a purchase down before it hands it over,
/// and hands it over at each start until the game has taken it.
/// </summary>
public class LocalStore(Purchaser game, StoreProduct[] products)
{
    const string FileName = "store.json";
    const float HandOverDelay = 0.1f; // seconds
    const float LeftOversDelay = 1; // seconds. By then the settings have told what packs hold, for receipts that do not name their coins

    class Receipts
    {
        public List<string> Owned = [], NotCompleted = [];
        /// <summary>By product: the coins that it held when it was last taken. The packs change from day to day.</summary>
        public Dictionary<string, int> Coins = [];
    }

    Receipts receipts = new();
    bool sheetOpen;

    public static string Price => Localized("StoreFree");

    public void Initialize()
    {
        try
        {
            if (DataFolder.Exists(FileName))
            {
                if (DataFolder.ReadText(FileName) is not { } text)
                {
                    game.OnInitializeFailed(PurchaseFailureReason.PurchasingUnavailable, $"{FileName} cannot be read");
                    return;
                }
                receipts = Json.ReadWhole<Receipts>(text);
            }
        }
        catch (JsonException)
        {
            DataFolder.SetAside(FileName);
        }
        game.OnInitialized(this);
        foreach (var id in receipts.NotCompleted) HandOver(id, LeftOversDelay);
    }

    public StoreProduct? Find(string id) => Array.Find(products, product => product.Id == id);

    public void InitiatePurchase(StoreProduct product)
    {
        if (sheetOpen)
        {
            game.OnPurchaseFailed(product.Id, PurchaseFailureReason.ExistingPurchasePending);
            return;
        }
        sheetOpen = true;
        int coins = Purchaser.CoinsIn(product.Id);
        StoreSheet.Show(product, Price, taken =>
        {
            sheetOpen = false;
            if (!taken) game.OnPurchaseFailed(product.Id, PurchaseFailureReason.UserCancelled);
            else if (WriteDown(product, coins)) HandOver(product.Id, HandOverDelay);
            else game.OnPurchaseFailed(product.Id, PurchaseFailureReason.Unknown);
        });
    }

    /// <summary>Each product that was bought for good comes again, like a new purchase. False if there is none.</summary>
    public bool RestoreTransactions()
    {
        foreach (var id in receipts.Owned) game.After(HandOverDelay, () => game.ProcessPurchase(id), unscaled: true);
        return receipts.Owned.Count > 0;
    }

    bool WriteDown(StoreProduct product, int coins) => Keep(new()
    {
        Owned = product.ForGood ? [.. receipts.Owned.Union([product.Id])] : receipts.Owned,
        NotCompleted = [.. receipts.NotCompleted, product.Id],
        Coins = new(receipts.Coins) { [product.Id] = coins },
    });

    bool Keep(Receipts changed)
    {
        if (!DataFolder.Write(FileName, Json.Write(changed))) return false;
        receipts = changed;
        return true;
    }

    void HandOver(string id, float delay)
    {
        int? coins = receipts.Coins.TryGetValue(id, out int named) ? named : null;
        game.After(delay, () => game.ProcessPurchase(id, coins, completed: () =>
        {
            receipts.NotCompleted.Remove(id);
            Keep(receipts);
        }), unscaled: true);
    }
}
