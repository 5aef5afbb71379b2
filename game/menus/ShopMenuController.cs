using System.Globalization;

namespace Bravura.Game;

/// <summary>The coin shop.</summary>
public class ShopMenuController : Component
{
    public static bool EnableNewShopMenu, EnableFlyingCash = true, UseNewItemTemplates;
    public static ShopPromos? ShopPromos;

    static readonly NumberFormatInfo coins = new() { NumberGroupSizes = [3], NumberGroupSeparator = " " };

    /// <summary>With a blank between thousands, in all languages.</summary>
    public static string ConvertIntToCoinsString(int amount) => amount.ToString("N0", coins);
}
