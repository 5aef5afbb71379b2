namespace Bravura.Game;

// What it looks like
public partial class PromoDialogController
{
    /// <summary>Stands before each benefit. The typeface has no tick, so it is a picture.</summary>
    public const string CheckMark = "<sprite=ui-check-on> ";

    [Template("Templates/UI/Promo/PromoDialog")]
    static SceneObject Dialog()
    {
        var flag = Looks.Ribbon("TitleFlag", new("T", 0, -4, 520, 80), size: 34, label: "HeaderText");
        return new("PromoDialog")
        {
            new Rect("all"), new Group(), new PromoDialogController(),
            Looks.Dim(alpha: 0.8f),
            new SceneObject("PromoDialogContent")
            {
                new Rect("C", 0, 4, 660, 470), Looks.Panel(),
                new SceneObject("Display")
                {
                    new Rect("C", 0, 100, 580, 164), Looks.Sliced("ui-selected", 32),
                    Looks.Image("Bank", new("C", -186, -8, 156, 110), "coins-bank"),
                    Looks.Image("Badge", new("C", -250, 44, 66, 66), "ui-badge-2x"),
                    Looks.Image("Coins", new("C", -14, 0, 194, 136), "coins-4"),
                    Looks.Image("Ad", new("C", 134, -14, 88, 88), "icon-film"),
                    Looks.Image("Cross", new("C", 164, 22, 48, 52), "ui-button-round/red + icon-cross"),
                    Looks.Image("Editor", new("C", 234, -12, 84, 84), "icon-editor"),
                },
                new SceneObject("Text")
                {
                    new Rect("C", 8, -82, 560, 180), new RichLabel("", 28, TextWeight.Bold) { AlignX = -1, Wrap = false, TakesTaps = false },
                },
                flag,
                Looks.Button("BuyButtton", new("B", 0, 2, 290, 92), "green", words: "", size: 42, scale: 0.85f),
                Looks.Round("CloseButton", new("TR", -14, -16, 68), "violet", "cross"),
            },
        };
    }
}
