namespace Bravura.Game;

// What it looks like
public partial class LoadLevelMenu
{
    [Template("Templates/UI/LevelSelection/LoadLevelMenu")]
    static SceneObject Menu() => new("LoadLevelMenu")
    {
        new Rect("all"), new Group(), new LoadLevelMenu(),
        new SceneObject("ScaledBG")
        {
            new Rect("all"), new Group(), new Picture("shop-wall") { Fit = SpriteFit.Tiled },
            new SceneObject("Panel") { new Rect("C", 0, -4, 690, 520), Looks.Panel() },
        },
        new SceneObject("ScrollView")
        {
            new Rect("C", 0, 0, 660, ViewHeight), new ScrollView(),
            new SceneObject("Viewport") { new Rect("all"), new Mask(), Details() },
        },
        new SceneObject("LevelIdText") { new Rect("C", 0, 266, 200, 44), Looks.Plate(), new Label("", 22) { Tint = Looks.Gold } },
        Looks.PictureButton("UpButton", new("BR", -46, 48, 70, 76), "ui-button-round + icon-up"),
        Looks.PictureButton("CancelButton", new("BL", 46, 48, 70, 76), "ui-button-round/violet + icon-back").OnKey(Key.Escape),
    };

    /// <summary>All about the level lies in the upper 250 units; the comments follow.</summary>
    static SceneObject Details() => new("Content")
    {
        new Rect("top", height: ViewHeight),
        Looks.Ribbon("Ribbon", new("T", 0, -42, 620, 72), size: 34, label: "LevelNameText"),
        Fact("NicknameText", -98, "icon-editor", 26, TextWeight.Heavy, Looks.Gold),
        Fact("GameplayCountText", -131, "icon-players"),
        Fact("LikeCountText", -161, "icon-like"),
        Fact("SuccessfulPercentageText", -191, "icon-trophy", lines: 2), // a level never played has a sentence here, and no counts
        Fact("PlayerUpgradesAllowedText", -221, "icon-armor"),
        Looks.Text("ByText", new("T", 0, -250, 580, 110), 30, weight: TextWeight.Bold),
        Looks.Wide("PlayButton", new("T", 186, -126, 244, 84), "green", "play", "PlayButton", 42),
        Looks.PictureButton("EditButton", new("T", 104, -206, 62, 67), "ui-button-round/violet + icon-editor"),
        Looks.PictureButton("AddRemoveFavoritesButton", new("T", 186, -206, 62, 67), "Sprites/UI/FavoriteButton"),
        Looks.PictureButton("CommentButton", new("T", 268, -206, 62, 67), "ui-button-round + icon-comment"),
        Looks.Text("NoCommentsText", new("T", 0, -390, 560, 70), 24, "", TextWeight.Bold, Looks.Violet).With(
            Looks.Decor("Icon", new("T", 0, 30, 64, 64), "icon-comment")),
    };

    /// <summary>A line with an icon. A second line grows upwards.</summary>
    static SceneObject Fact(string name, float y, string picture, float size = 21, TextWeight weight = TextWeight.Bold, Color? color = null,
        int lines = 1)
    {
        var text = Looks.Text(name, new("T/BL", -262, y - size * 0.64f, 314, size * 1.4f * lines), size, "", weight, color, alignX: -1);
        text.Need<Label>().AlignY = -1;
        text.Add(Looks.Decor("Icon", new("BL", -24, size * 0.64f, 29, 29), picture));
        return text;
    }
}
