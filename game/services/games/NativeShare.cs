namespace Bravura.Game;

/// <summary>Tells friends of the game, or of a level that the player has built.</summary>
public static class NativeShare
{
    /// <summary>Where friends find the game. The settings overwrite it; without one, texts have no link.</summary>
    public static string UniversalShareUrl = "";
    public static IShareSheet Sheet = new ClipboardShareSheet();

    public static bool IsCurrentPlatformSupported => true;

    public static void ShareGeneral()
    {
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.shared_game);
        Share($"{Text("ShareGeneral")} {UniversalShareUrl}".TrimEnd() + " #korvanta");
    }

    public static void ShareCustomLevel(string levelName, string leveId)
    {
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.shared_custom_level);
        List<string> lines = [Text("ShareLevelPrefix"), Text("ShareLevelName", "{levelname}", levelName), Text("ShareLevelId", "{levelId}", leveId)];
        if (UniversalShareUrl != "") lines.Add($"{Text("ShareLevelDownload")} {UniversalShareUrl}");
        Share(string.Join(Environment.NewLine, lines));
    }

    public static void Share(string shareText, string? imagePath = null, string? url = null, string subject = "") => Sheet.Share(shareText, subject);

    // Without the game's reordering of Arabic letters: the programs that receive the text do that themselves.
    static string Text(string key, string? placeholder = null, string? value = null) =>
        LocalizationManager.Instance.GetPlainText(key, placeholder, value);
}
