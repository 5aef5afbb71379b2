namespace Bravura.Game;

/// <summary>The coin shop.</summary>
public class ShopMenuController : Component
{
    public static bool EnableNewShopMenu, EnableFlyingCash = true, UseNewItemTemplates;
    public static ShopPromos? ShopPromos;
}
