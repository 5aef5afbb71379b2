namespace Bravura.Engine;

/// <summary>Carries the widgets of a scene; stands before the main camera, so that every widget has a world position.</summary>
public sealed class Canvas : Component
{
    public const float Height = 600;
    public static Canvas? Main => Stage.First<Canvas>();
    /// <summary>Width and height in canvas units.</summary>
    public static Vector2 Size => new(Height * Screen.Aspect, Height);
    /// <summary>Pixels per canvas unit.</summary>
    public static float Scale => Screen.Height / Height;
}

public sealed class Picture : Widget
{
    public Picture() { }
    public Picture(string picture) => Sprite = Sprite.Load(picture);

    public Sprite? Sprite { get; set; }
    public SpriteFit Fit { get; set; }
    /// <summary>Border of a sliced picture in its own units, and the scale at which it is drawn.</summary>
    public float Border { get; set; }
    public float BorderScale { get; set; } = 1;
    /// <summary>Shows only this share: clockwise from the top, or from the left.</summary>
    public float Fill { get; set; } = 1;
    public PictureFill FillFrom { get; set; }
    public bool KeepShape { get; set; }
    /// <summary>Makes it as large as its picture.</summary>
    public void SetNativeSize() { }
}

public enum PictureFill { Radial, Left, Right, Bottom, Top }

public enum TextWeight { Medium, Bold, Heavy }

public class Label : Widget
{
    public Label() { }
    public Label(string text, float size, TextWeight weight = TextWeight.Heavy) => (Text, FontSize, Weight) = (text, size, weight);

    public virtual string Text { get; set; } = "";
    public float FontSize { get; set; } = 24;
    public TextWeight Weight { get; set; } = TextWeight.Heavy;
    /// <summary>Ink behind the letters; heavy texts have it.</summary>
    public bool Outline { get; set; }
    /// <summary>-1 left or bottom, 0 middle, 1 right or top.</summary>
    public int AlignX { get; set; }
    public int AlignY { get; set; }
    public bool Wrap { get; set; } = true;
    /// <summary>Makes letters smaller until the text fits its rectangle.</summary>
    public bool ShrinkToFit { get; set; } = true;
    public float PreferredWidth => 0;
    public float PreferredHeight => 0;
    /// <summary>Index of the first character of each laid-out line.</summary>
    public IReadOnlyList<int> LineStarts => [0];
}

/// <summary>A label whose text may hold &lt;color=#RRGGBB&gt;, &lt;b&gt;, &lt;size=N&gt; and &lt;sprite=NAME&gt;.</summary>
public sealed class RichLabel : Label;

/// <summary>Acts when a tap ends on it.</summary>
public sealed class Button : Component
{
    public Button() { }
    public Button(Action clicked) => Clicked += clicked;

    public bool Interactable { get; set; } = true;
    public event Action? Clicked;
    public void Click() => Clicked?.Invoke();
}

/// <summary>Fades all below it at once and may keep taps from it.</summary>
public sealed class Group : Component
{
    public float Alpha { get; set; } = 1;
    public bool Interactable { get; set; } = true;
    public bool BlocksTaps { get; set; } = true;
}

/// <summary>Clips all below it to its rectangle.</summary>
public sealed class Mask : Component;

/// <summary>Moves a child called "Content" (or the first one) under the finger; may snap to pages.</summary>
public sealed class ScrollView : Component
{
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    /// <summary>Snaps to the children of the content, one page each.</summary>
    public bool Pages { get; set; }
    public int Page { get; set; }
    public int PageCount => 0;
    public event Action<int>? PageChanged;
    public void GoToPage(int page, bool atOnce = false) => PageChanged?.Invoke(page);
}

public sealed class Slider : Component
{
    public float Least { get; set; }
    public float Most { get; set; } = 1;
    public float Value { get; set; }
    public event Action<float>? Changed;
    internal void Tell() => Changed?.Invoke(Value);
}

public sealed class TextInput : Component
{
    public string Text { get; set; } = "";
    public int MaxLength { get; set; }
    public bool Focused { get; set; }
    public event Action<string>? Changed, Ended;
    internal void Tell() { Changed?.Invoke(Text); Ended?.Invoke(Text); }
}

public static class Taps
{
    /// <summary>All widgets under a screen point, top first, into the caller's list.</summary>
    public static void At(Vector2 screenPoint, List<Widget> found) { }
}
