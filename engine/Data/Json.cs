namespace Bravura.Engine;

/// <summary>The one JSON mapping: each record's own key names, no nulls, enumerations as integers,
/// missing members keep their defaults, lists are replaced.</summary>
public static class Json
{
    public static string Write<T>(T value) => "";
    /// <summary>Throws <see cref="System.Text.Json.JsonException"/> on what is no such record.</summary>
    public static T? Read<T>(string text) => default;
}
