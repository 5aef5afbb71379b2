namespace Bravura.Game;

/// <summary>A few lines of small print under a heading.</summary>
public class NoticeController : Component
{
    const string Libraries = """
        Aether.Physics2D (MS-PL), raylib, Raylib-cs (zlib), Skia (BSD)
        SkiaSharp, HarfBuzzSharp, LiteNetLib (MIT)
        Orleans, StackExchange.Redis (MIT), Dapper (Apache 2.0)
        Npgsql (PostgreSQL), Polly (BSD), SQLite (public domain)
        """;

    public static void ShowPrivacy() => Templates.PrivacyNotice.Spawn(Screens.Root);
    public static void ShowTypeface() => Templates.FontLicense1.Spawn(Screens.Root);
    public static void ShowLibraries() => Templates.FontLicense2.Spawn(Screens.Root);

    protected override void Created() => Owner.Arm("OKButton", Owner.Destroy, Feel.Still);

    [Template("Templates/UI/PrivacyNotice", "PrivacyPolicy", "PrivacyText")]
    [Template("Templates/UI/MainMenu/FontLicense1", "CreditsFont1", "FontLicense1Text")]
    static SceneObject Notice(string heading, string words) => Sheet(heading).With(Message(new("C", 0, -4, 610, 300), words));

    [Template("Templates/UI/MainMenu/FontLicense2")]
    static SceneObject Thanks() => Sheet("CreditsFont2").With(
        Message(new("C", 0, 76, 610, 140), "FontLicense2Text"),
        Looks.Text("Libraries", new("C", 0, -76, 630, 130), 20, weight: TextWeight.Medium, color: Looks.Gold).Saying(Libraries));

    static SceneObject Message(Rect place, string words) => Looks.Text("MessageText", place, 25, words, TextWeight.Medium);

    static SceneObject Sheet(string heading) => new("Notice")
    {
        new Rect("all"), new NoticeController(),
        Looks.Dim(alpha: 0.8f),
        new SceneObject("Panel") { new Rect("C", 0, 0, 700, 420), Looks.Panel() },
        Looks.Ribbon("Title", new("C", 0, 204, 400, 80), heading, 34),
        Looks.Ok(new("C", 0, -208)),
    };
}
