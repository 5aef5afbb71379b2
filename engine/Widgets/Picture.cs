namespace Bravura.Engine;

/// <summary>A picture, or a plain area in its tint.</summary>
public sealed class Picture : Widget
{
    public Picture() { }
    public Picture(string picture) => Sprite = Sprite.Load(picture);

    public Sprite? Sprite { get; set; }
    public SpriteFit Fit { get; set; }
    /// <summary>Border of a sliced picture in its own units, and the scale at which it is drawn.</summary>
    public float Border { get; set; }
    public float BorderScale { get; set; } = 1;
    /// <summary>Shows only this share: clockwise from the top, or from one side.</summary>
    public float Fill { get; set; } = 1;
    public PictureFill FillFrom { get; set; }
    /// <summary>Keeps the picture's proportions, in the middle of the rectangle.</summary>
    public bool KeepShape { get; set; }

    /// <summary>Makes it as large as its picture.</summary>
    public void SetNativeSize()
    {
        if (Sprite == null) return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeDelta = Sprite.Size;
    }
}

public enum PictureFill { Radial, Left, Right, Bottom, Top }
