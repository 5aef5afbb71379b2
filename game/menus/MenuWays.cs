namespace Bravura.Game;

/// <summary>How the menus lead to other screens, and to the tools of developers.</summary>
static class MenuWays
{
    /// <summary>From now on no button answers, not even one pressed in this very frame.</summary>
    public static void GoTo(string scene)
    {
        FadeOutLockerController.AddLocker(Screens.Root);
        App.StateFaderController.ChangeSceneTo(scene);
    }

    /// <summary>A tool for those who work on the game, at the right edge of the screen.</summary>
    public static void AddDebugButton(string name, float y, string icon, Action clicked) =>
        Stage.Spawn(Looks.Round(name, new("R", -24, y, 40), "red", icon), Screens.Root).Bind(clicked);
}
