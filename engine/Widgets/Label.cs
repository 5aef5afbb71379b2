namespace Bravura.Engine;

public enum TextWeight { Medium, Bold, Heavy }

/// <summary>A text. It wraps in its rectangle; along a side of length 0 it grows from the pivot.</summary>
public class Label : Widget
{
    TextLayout layout = new();
    PaintedText? painted;
    bool? outline;

    public Label() => Tint = Color.Cream;
    public Label(string text, float size, TextWeight weight = TextWeight.Heavy) : this() => (Text, FontSize, Weight) = (text, size, weight);

    public string Text { get; set; } = "";
    public float FontSize { get; set; } = 24;
    public TextWeight Weight { get; set; } = TextWeight.Heavy;
    /// <summary>Ink behind the letters; heavy texts have it if nothing else is said.</summary>
    public bool Outline { get => outline ?? Weight == TextWeight.Heavy; set => outline = value; }
    /// <summary>Width of the ink, as a share of the usual.</summary>
    public float OutlineShare { get; set; } = 1;
    public Color OutlineTint { get; set; } = Color.Ink;
    /// <summary>-1 left or bottom, 0 middle, 1 right or top.</summary>
    public int AlignX { get; set; }
    public int AlignY { get; set; }
    public bool Wrap { get; set; } = true;
    /// <summary>Makes letters smaller until the text fits its rectangle.</summary>
    public bool ShrinkToFit { get; set; } = true;

    /// <summary>Its width if nothing wraps or shrinks.</summary>
    public float PreferredWidth => Read().NaturalWidth * FontSize;
    /// <summary>Its height at its rectangle's width, if nothing shrinks.</summary>
    public float PreferredHeight => Read().HeightAt(Rect.Size.X, FontSize, Wrap);
    /// <summary>Index of the first character of each laid-out line.</summary>
    public IReadOnlyList<int> LineStarts => Arrange().LineStarts;

    private protected virtual bool Rich => false;

    internal override void Copied() => (layout, painted) = (new(), null);

    internal override (Vector2 Corner, Vector2 Size) Area
    {
        get
        {
            var size = Rect.Size;
            if (size.X <= 0) size.X = PreferredWidth;
            if (size.Y <= 0) size.Y = PreferredHeight;
            return (-Rect.Pivot * size, size);
        }
    }

    TextLayout Read()
    {
        layout.Read(Text, Weight, Outline, Rich, FontSize);
        return layout;
    }

    TextLayout Arrange()
    {
        Read().Arrange(Rect.Size, FontSize, Wrap, ShrinkToFit, AlignX, AlignY);
        return layout;
    }

    /// <summary>Where the caret stands before a character, in the object's space.</summary>
    internal Vector2 CaretAt(int index) => Area.Corner + Arrange().CaretAt(index);
    internal int LineAt(int index) => Arrange().LineAt(index);
    internal int RoomForLines => Read().LinesIn(Rect.Size.Y, FontSize);

    internal override void Record(Pass pass, in Matrix4x4 world, Look look, Canvas canvas)
    {
        if (Text.Length == 0) return;
        var corner = Area.Corner;
        Arrange();
        painted ??= new(layout);
        painted.Record(pass, world, look, corner, canvas.Owner.LocalScale.Y * pass.PixelsPerUnit, !canvas.InWorld,
            Outline ? OutlineTint : null, OutlineShare);
    }
}

/// <summary>A label whose text may hold &lt;color=#RRGGBB&gt;, &lt;b&gt;, &lt;size=N&gt; and &lt;sprite=NAME&gt;.</summary>
public sealed class RichLabel : Label
{
    public RichLabel() { }
    public RichLabel(string text, float size, TextWeight weight = TextWeight.Heavy) : base(text, size, weight) { }

    private protected override bool Rich => true;
}
