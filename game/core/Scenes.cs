namespace Bravura.Game;

/// <summary>The names of all scenes.</summary>
public static class Scenes
{
    public const string SCENECODE_GAMELOADING = "GameLoadingScene"; // the first one
    public const string SCENECODE_GRAPHICSMODESELECTION = "GraphicsModeSelectionScene";
    public const string SCENECODE_MAINMENU = "MainMenu";
    public const string SCENECODE_LEVELSELECTION = "LevelSelection";
    public const string SCENECODE_LOADING = "LoadingScene";
    public const string SCENECODE_GAMEPLAY = "Gameplay";
    public const string SCENECODE_PLAYAD = "PlayAdScene";
    public const string SCENECODE_PLAYREWAD = "PlayRewardedAdScene";
    public const string SCENECODE_PRIZE = "PrizeScene";
    public const string SCENECODE_SHOP = "ShopScene";
    public const string SCENECODE_SHOP_OLD = "OldShopScene";
    public const string SCENECODE_ACHIEVEMENTS = "AchievementsMenu";
    public const string SCENECODE_ASKFORREVIEW = "AskForReviewScene";
    public const string SCENECODE_ALLLEVELSCOMPLETE = "AllLevelsCompleteScene";
    public const string SCENECODE_EDITOR = "LevelEditor";
    public const string SCENECODE_EDITORLEVELSELECTION = "EditorLevelSelection";
    public const string SCENECODE_USERLEVELS = "UserLevels";

    public static string SCENECODE_UPGRADES => App.WidescreenMode ? "UpgradesWide" : "Upgrades";
    public static string GetShopSceneName => ShopMenuController.EnableNewShopMenu ? SCENECODE_SHOP : SCENECODE_SHOP_OLD;
}
