namespace Bravura.Game;

/// <summary>What the screens of the editor and of the community levels need beyond <see cref="Looks"/>.</summary>
public static class EditorLooks
{
    /// <summary>A patch of ground to lay things on: "summer", "desert" or "winter".</summary>
    public static Picture Mat(string season) => Looks.Sliced($"ui-mat-{season}", 20);

    /// <summary>Makes all of a rectangle count for the button above it.</summary>
    public static SceneObject Reach(Rect place) => new("Reach") { place, new Picture { Alpha = 0 } };

    /// <summary>A banner whose words are called "HeaderText". They follow its width.</summary>
    public static SceneObject Header(Rect place, string words = "", float size = 36, string name = "HeaderText") => new("Ribbon")
    {
        place, Looks.RibbonFace(place.SizeDelta.Y),
        Looks.Text(name, new("all", 0, place.SizeDelta.Y * 0.08f, -place.SizeDelta.Y * 1.1f, -place.SizeDelta.Y * 0.36f), size, words),
    };

    /// <summary>A button with a large icon and small words on its lower edge.</summary>
    public static SceneObject Tile(string name, Rect place, string paint, string picture, string words, float size = 17)
    {
        float side = place.SizeDelta.Y * 0.62f;
        var button = Looks.Button(name, place, paint, scale: 0.6f);
        button.Add(Looks.Decor("Icon", new("C", 0, side * 0.17f, side, side), picture));
        button.Add(Looks.Text("Tag", new("bottom/C", 0, 5, 4, size * 1.3f), size, words));
        return button;
    }

    /// <summary>The open tab is orange, the others are violet.</summary>
    public static void PaintTab(SceneObject tab, bool open) =>
        tab.Need<Picture>().Sprite = Sprite.Need(open ? "ui-button-level" : "ui-button-level/violet");
}
