namespace Bravura.Engine;

public enum TextWeight { Medium, Bold, Heavy }

/// <summary>A text. It wraps in its rectangle; along a side of length 0 it grows from the pivot.</summary>
public class Label : Widget
{
    bool? outline;

    public Label() { }
    public Label(string text, float size, TextWeight weight = TextWeight.Heavy) => (Text, FontSize, Weight) = (text, size, weight);

    public string Text { get; set; } = "";
    public float FontSize { get; set; } = 24;
    public TextWeight Weight { get; set; } = TextWeight.Heavy;
    /// <summary>Ink behind the letters; heavy texts have it if nothing else is said.</summary>
    public bool Outline { get => outline ?? Weight == TextWeight.Heavy; set => outline = value; }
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
