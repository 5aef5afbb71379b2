namespace Bravura.Engine;

/// <summary>A value picked by a finger along its width. Moves a child "Knob" and fills a picture "Fill", if there are such.</summary>
public sealed class Slider : Component
{
    float value;

    public float Least { get; set; }
    public float Most { get; set; } = 1;
    public float Value
    {
        get => value;
        set
        {
            this.value = Math.Clamp(value, Least, Most);
            Show();
        }
    }
    /// <summary>A finger has changed the value.</summary>
    public event Action<float>? Changed;

    protected internal override void Created() => Show();

    void Show()
    {
        float share = Most > Least ? (value - Least) / (Most - Least) : 0;
        if (Owner?.Child("Knob")?.Get<Rect>() is { } knob) knob.AnchorMin = knob.AnchorMax = new(share, 0.5f);
        if (Owner?.Child("Fill")?.Get<Picture>() is { } fill) (fill.FillFrom, fill.Fill) = (PictureFill.Left, share);
    }

    internal void Follow(Vector2 screenPoint)
    {
        var rect = Owner.Need<Rect>();
        if (!Running || !Group.Lets(Owner) || rect.ToLocal(screenPoint) is not { } at) return;
        float before = value;
        Value = Least + (at.X - rect.Corner.X) / MathF.Max(rect.Size.X, 1) * (Most - Least);
        if (value != before) Changed?.Invoke(value);
    }
}
