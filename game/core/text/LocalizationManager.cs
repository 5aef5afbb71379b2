using System.Text.Json;

namespace Bravura.Game;

/// <summary>All texts that the player reads, by key, in his language.</summary>
public class LocalizationManager
{
    const string FailedKey = "---";

    // In the order of the language menu: its file in assets/texts, and its own name
    static readonly OrderedDictionary<SystemLanguage, (string File, string NativeName)> languages = new()
    {
        [SystemLanguage.English] = ("english", "English"),
        [SystemLanguage.Spanish] = ("spanish", "Español"),
        [SystemLanguage.German] = ("german", "Deutsch"),
        [SystemLanguage.Arabic] = ("arab", ArabicText.ForDisplay("العربية")),
        [SystemLanguage.Dutch] = ("dutch", "Nederlands"),
        [SystemLanguage.French] = ("french", "Français"),
        [SystemLanguage.Italian] = ("italian", "Italiano"),
        [SystemLanguage.Japanese] = ("japanese", "日本語"),
        [SystemLanguage.Korean] = ("korean", "한국어"),
        [SystemLanguage.Portuguese] = ("portuguese", "Português"),
        [SystemLanguage.Russian] = ("russian", "Русский"),
        [SystemLanguage.Turkish] = ("turkish", "Türkçe"),
        [SystemLanguage.Vietnamese] = ("vietnamese", "Tiếng Việt"),
    };

    static LocalizationManager? instance;
    public static LocalizationManager Instance => instance ??= new();

    Dictionary<string, string> texts;

    public SystemLanguage CurrentLanguage { get; private set; }
    /// <summary>True in Arabic, which runs from right to left. Screens that lay out texts themselves check this.</summary>
    public bool ApplyArabicFix => CurrentLanguage == SystemLanguage.Arabic;

    static SystemLanguage DeviceLanguage => languages.ContainsKey(Device.Language) ? Device.Language : SystemLanguage.English;

    LocalizationManager()
    {
        CurrentLanguage = DeviceLanguage;
        texts = LoadTexts(CurrentLanguage);
    }

    internal static Dictionary<string, string> LoadTexts(SystemLanguage language)
    {
        string file = languages[language].File;
        try
        {
            string text = Assets.ReadText($"texts/{file}.json") ?? throw new FileNotFoundException("there is no such file");
            return JsonSerializer.Deserialize<Dictionary<string, string>>(text)!;
        }
        catch (Exception e)
        {
            throw new InvalidDataException($"JSON DESER OF {file} FAILED. ERROR MESSAGE IS: {e.Message}", e);
        }
    }

    /// <summary>The text of a key, with up to two placeholders replaced, one after the other; "---" if there is none.</summary>
    public string GetLocalizedText(string key, string? replaceWhat = null, string? replaceWith = null, string? replaceWhat2 = null, string? replaceWith2 = null)
    {
        string text = GetPlainText(key, replaceWhat, replaceWith, replaceWhat2, replaceWith2);
        return ApplyArabicFix ? ArabicText.ForDisplay(text) : text;
    }

    /// <summary>The same for other programs: Arabic in the order in which it is written, not in that in which this game draws it.</summary>
    public string GetPlainText(string key, string? replaceWhat = null, string? replaceWith = null, string? replaceWhat2 = null, string? replaceWith2 = null)
    {
        if (!texts.TryGetValue(key, out var text))
        {
            DebugHelper.Log($"FAILED TO FIND LOC FOR KEY: {key}");
            return FailedKey;
        }
        if (string.IsNullOrEmpty(text)) text = FailedKey;
        if (!string.IsNullOrEmpty(replaceWhat) && !string.IsNullOrEmpty(replaceWith)) text = text.Replace(replaceWhat, replaceWith);
        if (!string.IsNullOrEmpty(replaceWhat2) && !string.IsNullOrEmpty(replaceWith2)) text = text.Replace(replaceWhat2, replaceWith2);
        return text;
    }

    public string GetYouGotCoinsText(int amount)
    {
        string text = GetLocalizedText("YouHaveReceivedCoins");
        return ApplyArabicFix ? $"{amount} {text}" : $"{text} {amount}";
    }

    public string GetCoinsNumberEnding(int number) => GetLocalizedText("Coins" + PluralForm(number));
    public string GetGameplaysNumberEnding(int number) => GetLocalizedText("Gameplays" + PluralForm(number));
    public string GetLikesNumberEnding(int number) => GetLocalizedText("Likes" + PluralForm(number));

    /// <summary>One rule for all languages; simpler ones have the same text under several forms.</summary>
    static string PluralForm(int number) => (number % 10, number % 100) switch
    {
        _ when number == 1 => "Single",
        (1, not 11) => "Nom",
        (2 or 3 or 4, < 10 or > 19) => "Gen",
        _ => "Plu",
    };

    public List<SystemLanguage> GetAvailableLanguages() => [.. languages.Keys];

    public string GetNativeLanguageStringForLanguage(SystemLanguage language) =>
        languages.TryGetValue(language, out var found)
            ? found.NativeName
            : throw new ArgumentException($"UNKNOWN NATIVE LANGUAGE STRING FOR LANGUAGE: {language}");

    /// <summary>The player's choice, by its place in <see cref="GetAvailableLanguages"/>. The profile keeps it.</summary>
    public void SetCurrentLanguage(int selectedLangIndex)
    {
        Switch(languages.GetAt(selectedLangIndex).Key);
        Profile.CustomSelectedLanguage = (int)CurrentLanguage;
    }

    /// <summary>Brings back an earlier choice.</summary>
    public void SetCurrentLanguage(SystemLanguage language)
    {
        if (languages.ContainsKey(language) && language != CurrentLanguage) Switch(language);
    }

    /// <summary>The choice of a game that has just been loaded; without one, the device's language.</summary>
    public void FollowProfile()
    {
        if (!TankGame.LanguageIsGiven) SetCurrentLanguage((SystemLanguage?)Profile.CustomSelectedLanguage ?? DeviceLanguage);
    }

    void Switch(SystemLanguage language)
    {
        texts = LoadTexts(language); // first: if it fails, the old language stays whole
        CurrentLanguage = language;
    }

    /// <summary>Forgets the language, as at a new start.</summary>
    internal static void Reset() => instance = null;
}
