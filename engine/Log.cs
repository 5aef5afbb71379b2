namespace Bravura.Engine;

/// <summary>What the game has to say while it runs. Errors are those a player should never cause: tests fail on them.</summary>
public static class Log
{
    const int MostTold = 200;

    static readonly HashSet<string> told = []; // errors of this run

    /// <summary>Called for each line: is it an error, and its text.</summary>
    public static event Action<bool, string>? Written;

    public static void Info(string text) => Write(Console.Out, isError: false, text);

    /// <summary>Told only the first time: what fails in one frame usually fails in each.</summary>
    public static void Error(string text)
    {
        lock (told)
            if (told.Count == MostTold || !told.Add(text)) return;
        Write(Console.Error, isError: true, text);
    }

    public static void Error(string where, Exception e) => Error($"{where}: {e}");

    static void Write(TextWriter terminal, bool isError, string text)
    {
        try
        {
            terminal.WriteLine(text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // no terminal, or a closed one
        Written?.Invoke(isError, text);
    }

    internal static void Reset()
    {
        lock (told) told.Clear();
    }
}
