namespace Bravura.Game;

/// <summary>A few lines of small print under a heading.</summary>
public class NoticeController : Component
{
    protected override void Created() => Owner.Arm("OKButton", Owner.Destroy, Feel.Still);

    [Template("Templates/UI/PrivacyNotice", "PrivacyPolicy", "PrivacyText")]
    [Template("Templates/UI/MainMenu/FontLicense1", "CreditsFont1", "FontLicense1Text")]
    [Template("Templates/UI/MainMenu/FontLicense2", "CreditsFont2", "FontLicense2Text")]
    static SceneObject Notice(string heading, string words) => new("Notice")
    {
        new Rect("all"), new NoticeController(),
        Looks.Dim(alpha: 0.8f),
        new SceneObject("Panel") { new Rect("C", 0, 0, 700, 420), Looks.Panel() },
        OnlineLooks.Ribbon("Title", new("C", 0, 204, 400, 80), heading, 34),
        Looks.Text("MessageText", new("C", 0, -4, 610, 300), 25, words, TextWeight.Medium),
        EditorLooks.Ok(new("C", 0, -208)),
    };
}
