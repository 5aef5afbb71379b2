namespace Bravura.Game;

/// <summary>What the screens of the editor and of the community levels need beyond <see cref="Looks"/>.</summary>
public static class EditorLooks
{
    /// <summary>A patch of ground to lay things on: "summer", "desert" or "winter".</summary>
    public static Picture Mat(string season) => Looks.Sliced($"ui-mat-{season}", 20);

    /// <summary>A picture that lets taps through.</summary>
    public static SceneObject Decor(string name, Rect place, string picture, float rotation = 0) =>
        new(name, rotation: rotation) { place, new Picture(picture) { TakesTaps = false, KeepShape = true } };

    public static SceneObject Tiled(string name, Rect place, string picture, float scale = 1) =>
        new(name) { place, new Picture(picture) { Fit = SpriteFit.Tiled, BorderScale = scale } };

    /// <summary>Makes all of a rectangle count for the button above it.</summary>
    public static SceneObject Reach(Rect place) => new("Reach") { place, new Picture { Alpha = 0 } };

    /// <summary>A banner whose words are called "HeaderText". They follow its width.</summary>
    public static SceneObject Header(Rect place, string words = "", float size = 36, string name = "HeaderText") => new("Ribbon")
    {
        place, new Picture("ui-ribbon") { Fit = SpriteFit.Sliced, Border = 60, BorderScale = place.SizeDelta.Y / 96 },
        Looks.Text(name, new("all", 0, place.SizeDelta.Y * 0.08f, -place.SizeDelta.Y * 1.1f, -place.SizeDelta.Y * 0.36f), size, words),
    };

    /// <summary>A button with a large icon and small words on its lower edge.</summary>
    public static SceneObject Tile(string name, Rect place, string paint, string picture, string words, float size = 17)
    {
        float side = place.SizeDelta.Y * 0.62f;
        var button = Looks.Button(name, place, paint, scale: 0.6f);
        button.Add(Decor("Icon", new("C", 0, side * 0.17f, side, side), picture));
        button.Add(Looks.Text("Tag", new("bottom/C", 0, 5, 4, size * 1.3f), size, words));
        return button;
    }

    /// <summary>A high button with an icon and words: the icon keeps clear of the rim.</summary>
    public static SceneObject Wide(string name, Rect place, string paint, string icon, string words, float size)
    {
        var (width, height) = (place.SizeDelta.X, place.SizeDelta.Y);
        return Looks.Button(name, place, paint, scale: height / 105).With(
            Decor("Icon", new("L", height * 0.56f, height * 0.05f, height * 0.58f, height * 0.58f), $"icon-{icon}"),
            Looks.Text("Text", new("L/L", height * 0.94f, height * 0.05f, width - height * 1.2f, size * 1.3f), size, words));
    }

    public static SceneObject Ok(Rect place, string name = "OKButton")
    {
        place.SizeDelta = new(190, 84);
        return Looks.Button(name, place, "green", "check", scale: 0.8f).OnKey(Key.Enter, Key.Escape);
    }

    /// <summary>Cream paper with ink on it: only what can be written on looks like this.</summary>
    public static SceneObject Field(string name, Rect place, int maxLength, string placeholder = "", float size = 26,
        bool multiline = false) => new(name)
    {
        place, Looks.Sliced("ui-field", 22, 0.8f), new TextInput { MaxLength = maxLength, Multiline = multiline },
        Looks.Text("Text", new("all", 0, -2, -36, -14), size, "", TextWeight.Bold, Color.Ink, alignX: -1),
        Looks.Text("Placeholder", new("all", 0, -2, -36, -14), size, placeholder, TextWeight.Bold, Color.Parse("#a79bb4"), alignX: -1),
    };

    /// <summary>The open tab is orange, the others are violet.</summary>
    public static void PaintTab(SceneObject tab, bool open) =>
        tab.Need<Picture>().Sprite = Sprite.Need(open ? "ui-button-level" : "ui-button-level/violet");

    public static SceneObject With(this SceneObject it, params SceneObject[] children)
    {
        foreach (var child in children) it.Add(child);
        return it;
    }
}
