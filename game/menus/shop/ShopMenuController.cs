using System.Globalization;

namespace Bravura.Game;

// TODO: the screen
/// <summary>The coin shop.</summary>
public class ShopMenuController : Component
{
    public static bool EnableNewShopMenu, EnableFlyingCash = true, UseNewItemTemplates;
    public static ShopPromos? ShopPromos;

    /// <summary>The store answers, and the player has come far enough for offers.</summary>
    public static bool IsOpen => Purchaser.Instance.IsInitialized && Profile.LevelsCompleted >= GlobalBalance.LEVELS_COMPLETED_NEEDED_FOR_OFFERS;

    static readonly NumberFormatInfo coins = new() { NumberGroupSizes = [3], NumberGroupSeparator = " " };

    /// <summary>With a blank between thousands, in all languages.</summary>
    public static string ConvertIntToCoinsString(int amount) => amount.ToString("N0", coins);
}
