using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Bravura.Engine;

/// <summary>The one JSON mapping: each record's own key names, no nulls, enumerations as integers,
/// missing members keep their defaults, lists are replaced.</summary>
public static class Json
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        NumberHandling = JsonNumberHandling.AllowReadingFromString | JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, // other alphabets stay readable
        Converters = { new WholeNumber() },
    };

    static readonly JsonSerializerOptions noNulls = new(options) { RespectNullableAnnotations = true };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, options);

    /// <summary>Throws <see cref="JsonException"/> on what is no such record.</summary>
    public static T? Read<T>(string text) => JsonSerializer.Deserialize<T>(text, options);

    /// <summary>The same for a record from outside: it also throws on a null in a list, or where the record allows none.</summary>
    public static T ReadWhole<T>(string text)
    {
        using var document = JsonDocument.Parse(text);
        return (HasGaps(document.RootElement) ? default : document.Deserialize<T>(noNulls)) ?? throw new JsonException("It holds a null");
    }

    /// <summary>Like <see cref="ReadWhole{T}"/>, but gives null instead of an exception.</summary>
    public static T? TryReadWhole<T>(string text) where T : class
    {
        try
        {
            return ReadWhole<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Prepares reading and writing this type, which would else happen at the first record.</summary>
    internal static void Study(Type record)
    {
        JsonSerializer.Serialize(value: null, record, options);
        JsonSerializer.Deserialize("null", record, noNulls);
    }

    static bool HasGaps(JsonElement it) => it.ValueKind switch
    {
        JsonValueKind.Array => it.EnumerateArray().Any(item => item.ValueKind == JsonValueKind.Null || HasGaps(item)),
        JsonValueKind.Object => it.EnumerateObject().Any(member => HasGaps(member.Value)),
        _ => false,
    };

    /// <summary>Takes 5, 5.0 and "5" alike; servers and old files hold all of them.</summary>
    sealed class WholeNumber : JsonConverter<int>
    {
        public override int Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.String && int.TryParse(reader.GetString(), CultureInfo.InvariantCulture, out int spelled)) return spelled;
            if (reader.TokenType != JsonTokenType.Number) throw new JsonException();
            if (reader.TryGetInt32(out int value)) return value;
            double broken = reader.GetDouble();
            return broken is >= int.MinValue and <= int.MaxValue ? (int)broken : throw new JsonException();
        }

        public override void Write(Utf8JsonWriter writer, int value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
    }
}
