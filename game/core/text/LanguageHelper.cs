namespace Bravura.Game;

/// <summary>Two-letter codes of languages. Some are older forms that receivers still expect.</summary>
public static class LanguageHelper
{
    static readonly string[] codes =
    [
        "AF", "AR", "EU", "BY", "BG", "CA", "ZH", "CS", "DA", "NL", "EN", "ET", "FO", "FI", "FR", "DE", "EL", "IW", "HU", "IS",
        "IN", "IT", "JA", "KO", "LV", "LT", "NO", "PL", "PT", "RO", "RU", "SH", "SK", "SL", "ES", "SV", "TH", "TR", "UK", "VI",
    ];

    /// <summary>Code of the device's language; English for one without a code.</summary>
    public static string Get2LetterISOCodeFromSystemLanguage() => (int)Device.Language < codes.Length ? codes[(int)Device.Language] : "EN";

    public static SystemLanguage FromIsoCode(string code)
    {
        string listed = code.ToUpperInvariant() switch
        {
            "BE" => "BY",
            "HE" => "IW",
            "ID" => "IN",
            "SR" or "HR" or "BS" => "SH",
            "NB" or "NN" => "NO",
            var other => other,
        };
        int number = Array.IndexOf(codes, listed);
        return number >= 0 ? (SystemLanguage)number : SystemLanguage.Unknown;
    }
}
