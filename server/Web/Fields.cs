using System.Globalization;
using Microsoft.Extensions.Primitives;

namespace Bravura.Server;

/// <summary>The fields of a form or a query. One that is missing or out of its bounds ends the request with a refusal that names it.</summary>
sealed class Fields(IEnumerable<KeyValuePair<string, StringValues>> given)
{
    readonly Dictionary<string, string> fields = given.ToDictionary(field => field.Key, field => field.Value.ToString());

    public string Text(string key, int longest, int shortest = 1) =>
        fields.GetValueOrDefault(key, "") is var text && text.Length >= shortest && text.Length <= longest && !text.Contains('\0')
            ? text
            : throw new BadHttpRequestException($"{key} needs {shortest} to {longest} characters");

    public int Number(string key, int least = 1, int most = int.MaxValue) =>
        int.TryParse(fields.GetValueOrDefault(key), CultureInfo.InvariantCulture, out int number) && number >= least && number <= most
            ? number
            : throw new BadHttpRequestException($"{key} needs a number from {least} to {most}");

    public string PlayerId(string key) =>
        fields.GetValueOrDefault(key, "") is var id && Caller.IsId(id) ? id : throw new BadHttpRequestException($"{key} needs a player's id");
}
