namespace Bravura.Game;

/// <summary>How the menus lead to other screens and open dialogs. What is not built yet says so.</summary>
static class MenuWays
{
    /// <summary>From now on no button answers, not even one pressed in this very frame.</summary>
    public static void GoTo(string scene)
    {
        FadeOutLockerController.AddLocker(Screens.Root);
        App.StateFaderController.ChangeSceneTo(scene);
    }

    public static void Open(TemplateInfo dialog)
    {
        if (Blueprints.Knows(dialog.TemplatePath)) dialog.Spawn(Screens.Root);
        else TellClosed();
    }

    /// <summary>If it is not, the player is told.</summary>
    public static bool IsOpen(string scene)
    {
        if (Blueprints.KnowsScene(scene)) return true;
        Sound.PlayButtonClickSound();
        TellClosed();
        return false;
    }

    /// <summary>A tool for those who work on the game, at the right edge of the screen.</summary>
    public static void AddDebugButton(string name, float y, string icon, Action clicked) =>
        Stage.Spawn(Looks.Round(name, new("R", -24, y, 40), "red", icon), Screens.Root).Bind(clicked);

    // TODO: goes with the last screen that is missing
    public static void TellClosed() => Screens.Tell("TimporarilyDisabled");
}
