namespace Bravura.Engine;

/// <summary>What the game has to say while it runs. Errors are those a player should never cause: tests fail on them.</summary>
public static class Log
{
    /// <summary>Called for each line: is it an error, and its text.</summary>
    public static event Action<bool, string>? Written;

    public static void Info(string text)
    {
        Console.WriteLine(text);
        Written?.Invoke(false, text);
    }

    public static void Error(string text)
    {
        Console.Error.WriteLine(text);
        Written?.Invoke(true, text);
    }

    public static void Error(string where, Exception e) => Error($"{where}: {e}");
}
