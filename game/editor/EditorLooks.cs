namespace Bravura.Game;

/// <summary>What the screens of the editor and of the community levels need beyond <see cref="Looks"/>.</summary>
public static class EditorLooks
{
    /// <summary>A patch of ground to lay things on: "summer", "desert" or "winter".</summary>
    public static Picture Mat(string season) => Looks.Sliced($"ui-mat-{season}", 20);

    /// <summary>An invisible child of a button: a tap anywhere in this rectangle counts as a tap on the button.</summary>
    public static SceneObject Reach(Rect place) => new("Reach") { place, new Picture { Alpha = 0 } };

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
