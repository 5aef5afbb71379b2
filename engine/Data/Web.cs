namespace Bravura.Engine;

public sealed record WebAnswer(bool Success, int Status, string Text, string Error);

/// <summary>Web requests. The answer always comes, on the main thread, between frames.</summary>
public static class Web
{
    public static void Get(string address, Action<WebAnswer> answer, float timeout = 10) { }
    public static void PostForm(string address, IReadOnlyDictionary<string, string> form, Action<WebAnswer> answer, float timeout = 10) { }
}
