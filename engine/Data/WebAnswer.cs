namespace Bravura.Engine;

/// <summary>Status is 0 and Error tells why if no server answered. A refusal (404) has both its text and an error.</summary>
public sealed record WebAnswer(bool Success, int Status, string Text, string Error)
{
    /// <summary>Its text as a record, or a list of them; none after a failure, or if it is something else.</summary>
    public T? Read<T>() where T : class
    {
        try
        {
            return Success ? Json.Read<T>(Text) : null;
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
    }
}
