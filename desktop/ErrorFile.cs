namespace Bravura.Desktop;

/// <summary>Keeps the game's errors in the data folder: whoever starts it by a double-click sees no terminal.</summary>
static class ErrorFile
{
    const long Longest = 1_000_000; // bytes; at the next start a longer file makes way for a new one

    static string Place => DataFolder.In("errors.txt");

    public static void Begin()
    {
        Try(static () =>
        {
            if (new FileInfo(Place) is { Exists: true, Length: > Longest } old) old.Delete();
        });
        Log.Written += static (isError, text) =>
        {
            if (isError || !Game.GlobalCommons.IsDevMode) Add(text); // whatever a player's game says is trouble too, such as a damaged file
        };
        AppDomain.CurrentDomain.UnhandledException += static (_, end) => Add($"{end.ExceptionObject}");
    }

    static void Add(string text) => Try(() => File.AppendAllText(Place, $"{DateTime.Now:s} version {Game.Device.Version}: {text}\n"));

    /// <summary>An error that cannot be kept must not cause another one.</summary>
    static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }
}
