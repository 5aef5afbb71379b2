namespace Bravura.Game;

// TODO: products and buying
/// <summary>The store. None is connected yet: it has no prices, and nothing can be bought.</summary>
public class Purchaser : Component
{
    public static Purchaser Instance = null!;

    public bool IsInitialized => false;

    protected override void Created() => Instance = this;

    public string GetLocalizedPrice(string item) => "not initialized...";
    public void BuyProduct(string productId) => DebugHelper.Log("BuyProductID FAIL. Not initialized.");
    public void RestorePurchases() { }
}
