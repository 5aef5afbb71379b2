namespace Bravura.Game;

// What it looks like
public partial class GamesCloudMenuController
{
    [Template("Templates/UI/MainMenu/ICloudMenu")]
    static SceneObject Menu() => new("ICloudMenu")
    {
        new Rect("all"), new GamesCloudMenuController(),
        Looks.Dim(),
        new SceneObject("Panel") { new Rect("C", 0, 2, 770, 480), Looks.Panel() },
        Looks.Ribbon("Title", new("C", 0, 238, 480, 80)),
        Looks.Text("HeaderText", new("C", 0, 242, 370, 52), 36),
        Copy("Local", -232, "cloud-phone", "CloudThisGame"),
        Copy("iCloud", 232, "cloud-big", "CloudInTheCloud"),
        Way("SaveButton", 106, "green", "icon-onward", "CloudSave"),
        Way("RestoreButton", -26, "orange", "icon-back", "CloudRestore"),
        Looks.Ok(new("C", 0, -236)),
        new SceneObject("WaitCover")
        {
            new Rect("all"), new Picture { Tint = Color.Ink.WithAlpha(0.62f) },
            Looks.Spinner("SpinnerImage", new("C", 0, 40, 128, 128)),
        },
        new SceneObject("AutosaveButton") // above the wait cover, so that it works at all times
        {
            new Rect("C", 0, -152, 420, 54), new Picture { Alpha = 0 }, new Button(),
            Looks.Image("AutosaveImage", new("L", 56, 0, 50, 50), "ui-check-off"),
            Looks.Words("Text", new("L/L", 94, 0, 400, 40), 24, "CloudAutosave", alignX: -1),
        },
    };

    static SceneObject Copy(string prefix, float x, string picture, string words) => new(prefix + "Card")
    {
        new Rect("C", x, 38, 244, 300), Looks.Slot(),
        Looks.Image("Picture", new("C", 0, 92, 140, 100), picture),
        Looks.Text("Text", new("C", 0, 20, 220, 32), 24, words),
        Looks.Image("Levels", new("C", -72, -26, 42, 42), "icon-flag"),
        Looks.Text(prefix + "LevelsCompletedText", new("C/L", -42, -26, 150, 36), 28, alignX: -1),
        Looks.Image("Coin", new("C", -74, -72, 40, 43), "coin"),
        Looks.Text(prefix + "CoinsText", new("C/L", -42, -72, 150, 36), 28, color: Looks.Gold, alignX: -1),
        Looks.Words(prefix + "DateText", new("C", 0, -120, 220, 26), 19, color: Looks.Violet),
    };

    /// <summary>A button that copies the game; its arrow shows in which direction.</summary>
    static SceneObject Way(string name, float y, string paint, string arrow, string words)
    {
        var button = Looks.Button(name, new("C", 0, y, 190, 116), paint, scale: 0.8f);
        button.Add(Looks.Image("Icon", new("C", 0, 20, 56, 56), arrow));
        button.Add(Looks.Text("Text", new("C", 0, -24, 160, 32), 25, words));
        return button;
    }
}
