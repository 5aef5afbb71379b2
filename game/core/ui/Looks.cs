namespace Bravura.Game;

/// <summary>What all screens are made of: faces to put into an object's initialiser, and whole widgets. Words are keys of assets/texts.</summary>
public static class Looks
{
    public static readonly Color Gold = Color.Parse("#ffd548"), Violet = Color.Parse("#b5a9ee"), Green = Color.Parse("#b6f08a");
    /// <summary>On cream: for words of less weight, and for those in a field that is still empty.</summary>
    public static readonly Color Faint = Color.Parse("#6a6088"), Unwritten = Color.Parse("#a79bb4");

    // --- faces: one picture whose corners keep their size ---

    public static Picture Sliced(string picture, float border, float scale = 1) =>
        new(picture) { Fit = SpriteFit.Sliced, Border = border, BorderScale = scale };
    public static Picture Panel(float scale = 1.1f) => Sliced("ui-panel", 32, scale);
    public static Picture Plate() => Sliced("ui-plate", 20, 0.8f);
    public static Picture Slot() => Sliced("ui-slot", 20);
    public static Picture BarSlot() => Sliced("ui-bar-slot", 14, 0.75f);
    public static Picture BarSegment(string picture = "ui-bar-segment") => Sliced(picture, 9, 0.5f);
    public static Picture RibbonFace(float height) => Sliced("ui-ribbon", 60, height / 96);
    /// <summary>Cream paper: only what can be written on looks like this.</summary>
    public static Picture FieldFace() => Sliced("ui-field", 22, 0.8f);
    /// <summary>"top", "middle" or "bottom".</summary>
    public static Picture Row(string place) => Sliced($"ui-row-{place}", 30);
    /// <summary>"orange" for the main action, "green" to go on, "violet" for the rest, "faded" when it does not work.</summary>
    public static Picture ButtonFace(string paint, float scale = 0.72f) => Sliced($"ui-button-level/{paint}", 36, scale);

    // --- whole widgets ---

    /// <summary>A button with an icon, with words, or with both. It fades as a whole.</summary>
    public static SceneObject Button(string name, Rect place, string paint, string? icon = null, string? words = null, float size = 38, float scale = 0.72f)
    {
        float width = place.SizeDelta.X, height = place.SizeDelta.Y, lip = height * 0.05f;
        var button = new SceneObject(name) { place, new Group(), ButtonFace(paint, scale), new Button() };
        if (icon != null)
        {
            float side = height * (words == null ? 0.66f : 0.62f);
            button.Add(new SceneObject("Icon") { new Rect(words == null ? "C" : "L", words == null ? 0 : 34, lip, side, side), new Picture($"icon-{icon}") });
        }
        float room = Math.Max(height * 0.72f, size * 1.5f); // two lines shrink, to stay within the rim
        if (words != null) button.Add(Text("Text", new("C", icon == null ? 0 : 24, lip, width - (icon == null ? 30 : 84), room), size, words));
        return button;
    }

    /// <summary>A high button with an icon and words: the icon keeps clear of the rim.</summary>
    public static SceneObject Wide(string name, Rect place, string paint, string icon, string words, float size)
    {
        var (width, height) = (place.SizeDelta.X, place.SizeDelta.Y);
        return Button(name, place, paint, scale: height / 105).With(
            Decor("Icon", new("L", height * 0.56f, height * 0.05f, height * 0.58f, height * 0.58f), $"icon-{icon}"),
            Text("Text", new("L/L", height * 0.94f, height * 0.05f, width - height * 1.2f, size * 1.3f), size, words));
    }

    /// <summary>The lone green tick that closes a dialog. Enter and Escape press it.</summary>
    public static SceneObject Ok(Rect place, string name = "OKButton")
    {
        place.SizeDelta = new(190, 84);
        return Button(name, place, "green", "check", scale: 0.8f).OnKey(Key.Enter, Key.Escape);
    }

    /// <summary>A round button with an icon. Its height follows from its width.</summary>
    public static SceneObject Round(string name, Rect place, string paint, string icon)
    {
        float width = place.SizeDelta.X;
        place.SizeDelta = new(width, width * 1.083f);
        return new(name)
        {
            place, new Group(), new Picture($"ui-button-round/{paint}"), new Button(),
            new SceneObject("Icon") { new Rect("C", 0, width * 0.05f, width * 0.6f, width * 0.6f), new Picture($"icon-{icon}") },
        };
    }

    /// <summary>The large green button that leads on. Enter presses it.</summary>
    public static SceneObject PlayButton(Rect place) => new("PlayButton")
    {
        place, new Group(), ButtonFace("green", 1), new Button { Keys = { Key.Enter } },
        Image("Icon", new("C", -84, 6, 72, 72), "icon-play"),
        Text("HeaderText", new("C", 42, 6, 170, 56), 56, "PlayButton"),
    };

    /// <summary>The player's tank in its colours. Angles are counter-clockwise; at 0 it heads up.</summary>
    public static SceneObject PlayersTank(Rect place, float heading = 0, float turretTurn = 0)
    {
        var hull = Sprite.Need("player-hull-1/player");
        float scale = place.SizeDelta.Y / hull.Size.Y;
        SceneObject Part(string name, Sprite sprite, string color, float y, float turn) => new(name, rotation: heading + turn)
        {
            new Rect("C", 0, y, sprite.Size.X * scale, sprite.Size.Y * scale),
            color == "" ? new Picture { Sprite = sprite, Tint = Color.Ink.WithAlpha(0.3f), Flash = 1 } : new Picture
            {
                Sprite = sprite, Tint = PlayersTankController.ColorOf(color),
            },
        };
        return new("Tank")
        {
            place,
            Part("Shadow", hull, "", -14 * scale, 0),
            Part("Hull", hull, Profile.PlayersTankBodyColor, 0, 0),
            Part("Turret", Sprite.Need("player-turret-machinegun/player"), Profile.PlayersTankTurretColor, 0, turretTurn),
        };
    }

    /// <summary>A banner with a heading. Long words shrink: two lines would hang over its edges.</summary>
    public static SceneObject Ribbon(string name, Rect place, string words = "", float size = 38, string label = "Text")
    {
        var text = Text(label, new("all", 0, 4, -110, 0), size, words);
        text.Need<Label>().Wrap = false;
        return new(name) { place, RibbonFace(place.SizeDelta.Y), text };
    }

    /// <summary>A box to tick with its words to the right; a tap on them counts.</summary>
    public static SceneObject Check(string name, Rect place, string words, bool on = false)
    {
        place.SizeDelta = new(50, 50);
        var text = Text("Text", new("R/L", 14, 0, 230, 50), 24, words, TextWeight.Bold, alignX: -1);
        text.Need<Label>().TakesTaps = true;
        return new(name) { place, new Picture(on ? "ui-check-on" : "ui-check-off"), new Button(), text };
    }

    public static SceneObject Field(string name, Rect place, int maxLength, string placeholder = "", float size = 26,
        bool multiline = false, int alignX = -1) => new(name)
    {
        place, FieldFace(), new TextInput { MaxLength = maxLength, Multiline = multiline },
        Words("Text", new("all", 0, -2, -36, -14), size, color: Color.Ink, alignX: alignX),
        Words("Placeholder", new("all", 0, -2, -36, -14), size, placeholder, Unwritten, alignX),
    };

    /// <summary>A knob on a bar, for a <see cref="UISliderController"/>. All of the place takes fingers; the bar lies along its middle.</summary>
    public static SceneObject Slider(string name, Rect place) => new(name)
    {
        place, new UISliderController(),
        new SceneObject("Clickarea")
        {
            new Rect("all", pivot: "L"), new Picture { Alpha = 0 },
            new SceneObject("Bar")
            {
                new Rect("C", 0, 0, 10, 24) { AnchorMin = new(0.1f, 0.5f), AnchorMax = new(0.9f, 0.5f) }, Untouched(BarSlot()),
                new SceneObject("Fill") { new Rect("all", 0, 0, -10, -10), Untouched(BarSegment("ui-bar-segment/gold")) },
            },
            new SceneObject("Indicator") { new Rect("L", 0, 2, 28, 42), Untouched(new Picture("ui-knob")) },
        },
    };

    static Picture Untouched(Picture picture)
    {
        picture.TakesTaps = false;
        return picture;
    }

    /// <summary>Small heavy words on the lower edge of a tile. Long ones shrink, so that they do not reach the next tile.</summary>
    public static SceneObject Tag(string words, float size = 20, string name = "Tag") => Text(name, new("bottom/C", 0, 3, 16, size * 1.3f), size, words);

    public static SceneObject Image(string name, Rect place, string picture) => new(name) { place, new Picture(picture) };

    /// <summary>A picture that lets taps through.</summary>
    public static SceneObject Decor(string name, Rect place, string picture, float rotation = 0) =>
        new(name, rotation: rotation) { place, new Picture(picture) { TakesTaps = false, KeepShape = true } };

    public static SceneObject Tiled(string name, Rect place, string picture, float scale = 1) =>
        new(name) { place, new Picture(picture) { Fit = SpriteFit.Tiled, BorderScale = scale } };

    public static SceneObject Spinner(string name, Rect place) => new(name) { place, new Picture("ui-spinner"), new SimpleWaitSpinnerRotator() };

    /// <summary>Pennants along the whole upper edge.</summary>
    public static SceneObject Pennants() => new("Pennants")
    {
        new Rect("T/T", 0, 8, 256 * 8, 70.4f), new Picture("lobby-pennants") { Fit = SpriteFit.Tiled, BorderScale = 0.8f }, new GrowToWindow(),
    };

    /// <summary>Rays that fill the window, from a point that lies y above its middle.</summary>
    public static SceneObject Rays(float y, Component? motion = null)
    {
        var rays = new SceneObject("Rays") { new Rect("C", 0, y, 1800, 1800), new Picture("rays"), new GrowToWindow { Turns = true } };
        if (motion != null) rays.Add(motion);
        return rays;
    }

    /// <summary>A button that is one picture, so that one alpha fades its icon too: "ui-button-round/violet + icon-pause".</summary>
    public static SceneObject PictureButton(string name, Rect place, string picture) => new(name) { place, new Picture(picture), new Button() };

    public static SceneObject UnseenButton(string name, Rect place) => new(name) { place, new Picture { Alpha = 0 }, new Button() };

    /// <summary>Darkens all below it and takes its taps.</summary>
    public static SceneObject Dim(string name = "Dim", float alpha = 0.62f) => new(name) { new Rect("all"), new Picture { Tint = Color.Ink.WithAlpha(alpha) } };

    /// <summary>Without a key, code writes the text.</summary>
    public static SceneObject Text(string name, Rect place, float size, string key = "",
        TextWeight weight = TextWeight.Heavy, Color? color = null, int alignX = 0)
    {
        var text = new SceneObject(name) { place, new Label("", size, weight) { Tint = color ?? Color.Cream, AlignX = alignX, TakesTaps = false } };
        if (key != "") text.Add(new LocalizedText(key));
        return text;
    }

    /// <summary>Bold text without an outline.</summary>
    public static SceneObject Words(string name, Rect place, float size, string key = "", Color? color = null, int alignX = 0) =>
        Text(name, place, size, key, TextWeight.Bold, color, alignX);
}
