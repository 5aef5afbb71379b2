namespace Bravura.Engine;

/// <summary>A web request. Its answer goes to the callback, and can also be looked for here each frame.</summary>
public sealed class WebCall(string address, KeyValuePair<string, string>[]? form, Action<WebAnswer>? callback)
{
    public string Address => address;
    /// <summary>The fields in their order; none for a GET.</summary>
    public IReadOnlyList<KeyValuePair<string, string>>? Form => form;

    /// <summary>None until it has come, which is between frames.</summary>
    public WebAnswer? Answer { get; private set; }
    public bool IsDone => Answer != null;
    /// <summary>The server gives this answer only once, so the window does not close without it, if it comes soon.</summary>
    public bool ComesOnce { get; set; }

    internal void Complete(WebAnswer answer)
    {
        Answer = answer;
        callback?.Invoke(answer);
    }
}
