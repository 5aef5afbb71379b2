namespace Bravura.Game;

/// <summary>Asks whether ads may be chosen for the player, where the law wants that asked.</summary>
public class ConsentSheet : PhoneSheet
{
    public static void Show(Action<bool> answered)
    {
        var sheet = Open<ConsentSheet>(Templates.ConsentSheet, answered);
        sheet.Owner.Arm("AgreeButton", () => sheet.Answer(true), Feel.Still);
        sheet.Owner.Arm("RefuseButton", () => sheet.Answer(false), Feel.Still, backKey: true);
        Rise(sheet.Owner.Need("Sheet"));
    }

    [Template("Templates/UI/ConsentSheet")]
    static SceneObject Sheet() => new("ConsentSheet")
    {
        new Rect("all"), new ConsentSheet(),
        Looks.Dim(),
        new SceneObject("Sheet")
        {
            new Rect("B/B", 0, -40, 640, 390), Paper(),
            Looks.Words("QuestionText", new("T", 0, -78, 560, 90), 34, "ConsentQuestion", Color.Ink),
            Notice(-184, "icon-shield", "ConsentNotice"),
            Looks.Button("RefuseButton", new("T", -145, -288, 270, 80), "violet", "cross"),
            Looks.Button("AgreeButton", new("T", 145, -288, 270, 80), "green", "check"),
        },
    };
}
