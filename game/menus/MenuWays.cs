namespace Bravura.Game;

/// <summary>How the menus lead to other screens and open dialogs. What is not built yet says so.</summary>
static class MenuWays
{
    // Modes without rules of their own so far
    static readonly GlobalCommons.GameplayMode[] closedModes = [GlobalCommons.GameplayMode.ArenaLevel, GlobalCommons.GameplayMode.SurvivalLevel];

    static SceneObject Root => GlobalCommons.Instance.CanvasBoundsController.UIRectTransform;

    /// <summary>From now on no button answers, not even one pressed in this very frame.</summary>
    public static void GoTo(string scene)
    {
        FadeOutLockerController.AddLocker(Root);
        GlobalCommons.Instance.StateFaderController.ChangeSceneTo(scene);
    }

    /// <summary>Lets a button of a screen act, and returns it.</summary>
    public static SceneObject Bind(this SceneObject screen, string button, Action clicked)
    {
        var found = screen.Need(button);
        found.Need<Button>().Clicked += clicked;
        return found;
    }

    public static void Open(TemplateInfo dialog)
    {
        if (Blueprints.Knows(dialog.TemplatePath)) dialog.Spawn(Root);
        else TellClosed();
    }

    public static bool Exists(GlobalCommons.GameplayMode mode) => !closedModes.Contains(mode);

    /// <summary>If it is not, the player is told.</summary>
    public static bool IsOpen(string scene) => IsOpen(Blueprints.KnowsScene(scene));
    public static bool IsOpen(GlobalCommons.GameplayMode mode) => IsOpen(Exists(mode));

    static bool IsOpen(bool open)
    {
        if (open) return true;
        SoundManager.instance.PlayButtonClickSound();
        TellClosed();
        return false;
    }

    /// <summary>A tool for those who work on the game, at the right edge of the screen.</summary>
    public static void AddDebugButton(string name, float y, string icon, Action clicked) =>
        Stage.Spawn(Looks.Round(name, new("R", -24, y, 40), "red", icon), Root).Need<Button>().Clicked += clicked;

    public static void TellClosed() => Tell("TimporarilyDisabled");

    public static void Tell(string key) => GlobalCommons.Instance.MessagesController.ShowSimpleMessage(LocalizationManager.Instance.GetLocalizedText(key));
}
