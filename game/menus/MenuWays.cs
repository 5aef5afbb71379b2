namespace Bravura.Game;

/// <summary>How the menus lead to other screens, and to the tools of developers.</summary>
static class MenuWays
{
    /// <summary>Changes the scene. From now on no button works, not even one that is clicked in this same frame.</summary>
    public static void GoTo(string scene)
    {
        FadeOutLockerController.AddLocker(Screens.Root);
        App.StateFaderController.ChangeSceneTo(scene);
    }

    /// <summary>Adds a button for developers at the right edge of the screen.</summary>
    public static void AddDebugButton(string name, float y, string icon, Action clicked) =>
        Stage.Spawn(Looks.Round(name, new("R", -24, y, 40), "red", icon), Screens.Root).Bind(clicked);
}
