using System.Text.RegularExpressions;

namespace Bravura.Tests;

public partial class LanguageTests : IDisposable
{
    public void Dispose()
    {
        Device.Language = SystemLanguage.English;
        LocalizationManager.Reset();
        GameLoop.Reset();
    }

    static LocalizationManager Start(SystemLanguage device)
    {
        Device.Language = device;
        LocalizationManager.Reset();
        return LocalizationManager.Instance;
    }

    [Fact]
    public void All_languages_hold_the_same_texts_with_the_same_placeholders()
    {
        var english = LocalizationManager.LoadTexts(SystemLanguage.English);
        var faults = new List<string>();
        foreach (var language in LocalizationManager.Instance.GetAvailableLanguages())
        {
            var texts = LocalizationManager.LoadTexts(language);
            faults.AddRange(texts.Keys.Except(english.Keys).Select(key => $"{language}: {key} is unknown"));
            foreach (var (key, text) in english)
            {
                if (!texts.TryGetValue(key, out var translated) || translated == "") faults.Add($"{language} lacks {key}");
                else if (!Placeholders(text).SequenceEqual(Placeholders(translated))) faults.Add($"{language}: {key} has other placeholders");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults.Take(40)));
    }

    static IEnumerable<string> Placeholders(string text) => Placeholder().Matches(text).Select(match => match.Value).Order();

    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex Placeholder();

    [Theory]
    [InlineData(0, "CoinsPlu"), InlineData(1, "CoinsSingle"), InlineData(2, "CoinsGen"), InlineData(11, "CoinsPlu"), InlineData(12, "CoinsPlu")]
    [InlineData(21, "CoinsNom"), InlineData(22, "CoinsGen"), InlineData(111, "CoinsPlu"), InlineData(-21, "CoinsPlu")]
    public void The_russian_word_for_coins_takes_the_form_that_fits_their_number(int count, string key)
    {
        var russian = Start(SystemLanguage.Russian);
        Assert.Equal(russian.GetLocalizedText(key), russian.GetCoinsNumberEnding(count));
    }

    [Fact]
    public void An_unsupported_language_becomes_english_and_a_missing_text_becomes_dashes()
    {
        var texts = Start(SystemLanguage.Swedish);
        Assert.Equal(SystemLanguage.English, texts.CurrentLanguage);
        Assert.Equal("---", texts.GetLocalizedText("NoSuchKey", "-", "+"));
        Assert.Contains("{val}", texts.GetLocalizedText("PlayerJoined", "{val}", ""));
        Assert.Contains("Ann", texts.GetLocalizedText("PlayerJoined", "{val}", "Ann"));
    }

    [Fact]
    public void Arabic_letters_join_and_run_from_right_to_left()
    {
        // Lam and alef make one sign; a number keeps its order.
        Assert.Equal("12 \ufee1\ufefc\ufeb3", ArabicText.ForDisplay("سلام 12"));
        Assert.Equal("Tank 2", ArabicText.ForDisplay("Tank 2"));
    }

    [Fact]
    public void Every_line_of_a_wrapped_arabic_text_reads_from_its_right_end()
    {
        using var game = new HeadlessGame();
        var texts = Start(SystemLanguage.Arabic);
        const string long_ = "واحد اثنان ثلاثة اربعة خمسة ستة سبعة ثمانية تسعة عشرة";
        var label = game.Spawn(new SceneObject("Canvas") { new Canvas(), new SceneObject(
            "Text") { new Rect("C", 0, 0, 200, 300), new Label(ArabicText.ForDisplay(long_) + "\nواحد", 30) } }).Need<Label>("Text");
        LocalizedText.ApplyArabicFixToTextComponent(label.Owner);
        var lines = label.Text.Split('\n');
        Assert.True(lines.Length > 2, label.Text);
        Assert.EndsWith(ArabicText.ForDisplay("واحد"), lines[0]);
        Assert.StartsWith(ArabicText.ForDisplay("عشرة"), lines[^2]);
        Assert.Equal("واحد", lines[^1]);
    }
}
