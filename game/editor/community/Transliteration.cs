namespace Bravura.Game;

public enum TransliterationType { Gost, ISO }

/// <summary>Spells Cyrillic names in Latin letters, for players who do not read them.</summary>
public static class Transliteration
{
    public static List<string> CountriesWithoutTransliteration = ["RU", "BY", "UA", "KZ"];

    // Each letter is followed by its spelling; a letter without one is dropped. Back() replaces in this order.
    static readonly OrderedDictionary<char, string> gost = Table("""
        ЄEH ІI іi №# єeh
        АA БB ВV ГG ДD ЕE ЁJO ЖZH ЗZ ИI ЙJJ КK ЛL МM НN ОO ПP РR СS ТT УU ФF ХKH ЦC ЧCH ШSH ЩSHH Ъ' ЫY Ь ЭEH ЮYU ЯYA
        аa бb вv гg дd еe ёjo жzh зz иi йjj кk лl мm нn оo пp рr сs тt уu фf хkh цc чch шsh щshh ъ ыy ь эeh юyu яya
        « » —-
        """);
    static readonly OrderedDictionary<char, string> iso = Table("""
        ЄYE ІI ЃG іi №# єye ѓg
        АA БB ВV ГG ДD ЕE ЁYO ЖZH ЗZ ИI ЙJ КK ЛL МM НN ОO ПP РR СS ТT УU ФF ХX ЦC ЧCH ШSH ЩSHH Ъ' ЫY Ь ЭE ЮYU ЯYA
        аa бb вv гg дd еe ёyo жzh зz иi йj кk лl мm нn оo пp рr сs тt уu фf хx цc чch шsh щshh ъ ыy ь эe юyu яya
        « » —-
        """);

    static OrderedDictionary<char, string> Table(string pairs) =>
        new(pairs.Split([' ', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(pair => KeyValuePair.Create(pair[0], pair[1..])));

    public static IReadOnlyDictionary<char, string> GetDictionaryByType(TransliterationType type) => type == TransliterationType.ISO ? iso : gost;

    /// <summary>The player's country decides, and his language where the server tells none.</summary>
    static bool ReadsCyrillic => App.HandshakeResponse?.country_code is { Length: > 0 } country
        ? CountriesWithoutTransliteration.Contains(country)
        : LocalizationManager.Instance.CurrentLanguage == SystemLanguage.Russian;

    public static string Front(string text, TransliterationType type = TransliterationType.ISO)
    {
        if (string.IsNullOrEmpty(text) || ReadsCyrillic) return text;
        var table = GetDictionaryByType(type);
        return string.Concat(text.Select(letter => table.GetValueOrDefault(letter) ?? letter.ToString()));
    }

    /// <summary>From Latin to Cyrillic. What was dropped stays lost.</summary>
    public static string Back(string text, TransliterationType type) => GetDictionaryByType(type)
        .Where(pair => pair.Value != "").Aggregate(text, (turned, pair) => turned.Replace(pair.Value, pair.Key.ToString()));
}
