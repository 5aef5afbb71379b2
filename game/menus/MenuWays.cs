namespace Bravura.Game;

/// <summary>How the menus lead to other screens and open dialogs. What is not built yet says so.</summary>
static class MenuWays
{
    // TODO: arena and survival have no rules of their own so far
    static readonly GameplayMode[] closedModes = [GameplayMode.ArenaLevel, GameplayMode.SurvivalLevel];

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

    public static bool Exists(GameplayMode mode) => !closedModes.Contains(mode);

    /// <summary>If it is not, the player is told.</summary>
    public static bool IsOpen(string scene) => IsOpen(Blueprints.KnowsScene(scene));
    public static bool IsOpen(GameplayMode mode) => IsOpen(Exists(mode));

    static bool IsOpen(bool open)
    {
        if (open) return true;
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
