using SkiaSharp;

namespace Bravura.Tests;

public class TextTests
{
    static readonly string[] languages =
    [
        "Destroy all spawners before time runs out! 250 coins",
        "¡Destruye los generadores! ¿Otra vez? Año, corazón",
        "Zerstöre alle Brutkästen! Übergröße, „Weiter“",
        "دمّر كل المولدات (3) قبل انتهاء الوقت! 250 عملة",
        "Vernietig alle tankfabrieken! Één munt, reünie",
        "Détruisez les générateurs ! Forêt, cœur, « Noël »",
        "Distruggi tutti i generatori! Perché no? Città",
        "時間切れになる前に生産装置をすべて破壊しよう！ 250コイン",
        "시간이 다 되기 전에 생성기를 모두 파괴하세요! 동전 250개",
        "Destrua todos os geradores! Ação, coração, três",
        "Уничтожьте все генераторы! Съешь ещё булок, №5",
        "Bütün üreteçleri yok et! Işık, İstanbul, çığlık",
        "Phá hủy tất cả các ổ địch! Nhiệm vụ, ẨN NẤP, đường",
    ];

    static SceneObject Canvas(HeadlessGame game)
    {
        game.Spawn(new SceneObject("Camera") { new Camera { Background = Color.Parse("#7d6fc0") } });
        return game.Spawn(new SceneObject("Canvas") { new Canvas() });
    }

    static Label Put(SceneObject canvas, Rect place, Label label)
    {
        Stage.Spawn(new SceneObject { place, label }, canvas);
        return label;
    }

    /// <summary>The picture stays in the folder "shots" beside the tests, to be looked at.</summary>
    [Fact]
    public void All_languages_can_be_written()
    {
        using var game = new HeadlessGame();
        Screen.Size = new(1280, 960);
        var canvas = Canvas(game);
        for (int i = 0; i < languages.Length; i++)
        {
            float y = -30 - i * 42;
            Put(canvas, new("TL", 20, y, 340, 36, "L"), new(languages[i], 14, TextWeight.Medium) { AlignX = -1, Wrap = false });
            Put(canvas, new("TL", 370, y, 410, 40, "L"), new(languages[i], 24) { AlignX = -1, Wrap = false });
        }
        Put(canvas, new("TL", 370, -576, 410, 40, "L"), new(ArabicText.ForDisplay(languages[3]), 24) { AlignX = -1, Wrap = false });
        using var shot = Painter.Shot();
        Painter.Save(shot, Path.Combine(AppContext.BaseDirectory, "shots", "languages.png"));

        var ground = shot.GetPixel(0, 0);
        for (int i = 0; i < languages.Length; i++)
        {
            int y = (int)((30 + i * 42) * 1.6f),
                written = Enumerable.Range(32, 500).Count(x => Enumerable.Range(y - 15, 30).Any(row => shot.GetPixel(x, row) != ground));
            Assert.True(written > 250, $"'{languages[i]}' is {written} pixels wide");
        }
    }

    [Fact]
    public void Arabic_is_joined_and_put_into_the_order_in_which_it_is_seen()
    {
        Assert.Equal("Bravura 123 \ufe8e\ufe92\ufea3\ufeae\ufee3", ArabicText.ForDisplay("مرحبا 123 Bravura"));
        Assert.Equal("Player #12 \ufe8e\ufe92\ufea3\ufeae\ufee3", ArabicText.ForDisplay("مرحبا Player #12"));
        Assert.Equal("(\ufefb) \ufeae\ufef4\ufea7", ArabicText.ForDisplay("خير (لا)"));
        Assert.Equal("\ufe8e\ufee3\u0651", ArabicText.ForDisplay("م\u0651ا")); // the mark stays with its letter
        Assert.Equal("Bravura 123", ArabicText.ForDisplay("Bravura 123"));
        string once = ArabicText.ForDisplay("مرحبا");
        Assert.Equal(once, ArabicText.ForDisplay(once));
    }

    [Theory]
    [InlineData("Hold your left thumb here and drag", "Hold your left |thumb here |and drag")]
    [InlineData("One\n\nTwo", "One\n|\n|Two")]
    [InlineData("装置をすべて破壊しよう。", "装置をすべて|破壊しよう。")] // no line begins with a full stop
    [InlineData("弾が3発で撃ち抜く。", "弾が3発で|撃ち抜く。")] // a compound verb stays whole
    [InlineData("いっしょにあそぼうよ、またあしたもここであおうねやくそくだよ", "いっしょにあそぼうよ、|またあしたもここであお|うねやくそくだよ")] // too long to be kept together as a word
    [InlineData("", "")]
    public void Lines_break_between_words_and_tell_where_they_start(string text, string lines)
    {
        using var game = new HeadlessGame();
        var label = Put(Canvas(game), new("C", 0, 0, 150, 200), new(text, 20));
        var starts = label.LineStarts.Append(text.Length).ToArray();
        Assert.Equal(lines, string.Join('|', starts.Zip(starts.Skip(1), (from, to) => text[from..to])));
    }

    /// <summary>A phone puts such signs around a name that it copies, and drawings made of letters are full of blank ones.</summary>
    [Theory, InlineData("\u2066Ann\u2069"), InlineData("\u061cAnn\u202b"), InlineData("Ann\u2800")]
    public void Letters_that_are_blank_on_purpose_show_no_box(string text)
    {
        using var game = new HeadlessGame();
        var layout = new TextLayout();
        layout.Read(text, TextWeight.Bold, outlined: false, rich: false, 20);
        layout.Arrange(default, 20, wrap: false, shrink: false, 0, 0);
        Assert.DoesNotContain(layout.Letters, it => it.Letter == OwnFace.Of(TextWeight.Bold).Get('□'));
    }

    [Fact]
    public void A_text_shrinks_until_it_fits_and_tells_the_room_that_it_wants()
    {
        using var game = new HeadlessGame();
        var canvas = Canvas(game);
        var label = Put(canvas, new("C", 0, 0, 100, 30), new("Restart", 30));
        Assert.InRange(label.PreferredWidth, 110, 160);
        float wide = RightEdge(label);
        Assert.InRange(wide, 45, 51);
        label.Text = "Go";
        Assert.InRange(RightEdge(label), 15, 30);

        var free = Put(canvas, new("C", 0, 0, 0, 0, "L"), new("Restart", 30)); // without a size it grows from its pivot
        Assert.Equal(free.PreferredWidth, RightEdge(free), 0.1f);
        Assert.Equal(new RichLabel("<color=#ffd548>Re</color>st<b>art", 30).PreferredWidth, free.PreferredWidth, 0.1f);
    }

    static float RightEdge(Label label) => label.CaretAt(label.Text.Length).X;

    [Fact]
    public void A_faded_text_does_not_show_its_outline_through_its_letters()
    {
        using var game = new HeadlessGame();
        var canvas = Canvas(game);
        canvas.Add(new Group { Alpha = 0.5f });
        Put(canvas, new("C", 0, 0, 400, 200), new("HHHHH", 120));
        using var shot = Painter.Shot();
        var ground = Color.Parse("#7d6fc0");
        Color[] allowed = [ground, Color.Lerp(ground, Color.Cream, 0.5f), Color.Lerp(ground, Color.Ink, 0.5f)];
        int mixed = 0;
        for (int x = 400; x < 880; x++)
            if (!allowed.Any(color => Like(color, shot.GetPixel(x, 380)))) mixed++;
        Assert.InRange(mixed, 0, 60); // edges
    }

    static bool Like(Color color, SKColor pixel) =>
        MathF.Abs(color.R * 255 - pixel.Red) + MathF.Abs(color.G * 255 - pixel.Green) + MathF.Abs(color.B * 255 - pixel.Blue) < 12;
}
