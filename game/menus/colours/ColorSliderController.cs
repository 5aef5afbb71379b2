namespace Bravura.Game;

/// <summary>One channel of a colour. A finger that went down on the slider moves it until it is lifted, even outside.</summary>
public class ColorSliderController : Component
{
    const float GlideTime = 0.1f;

    /// <summary>0 to 1.</summary>
    public float CurrentValue { get; private set; }

    ColorSelectorController? picker;

    Picture Clickarea => field ??= Owner.Need<Picture>("Clickarea");
    Rect Indicator => field ??= Owner.Need<Rect>("Indicator");

    public void Initialize(ColorSelectorController owner, float startValue)
    {
        (picker, CurrentValue) = (owner, startValue);
        UpdateIndicator();
    }

    public void UpdateIndicator()
    {
        Tween.KillAll(Indicator);
        Indicator.MoveXTo(Clickarea.Rect.Size.X * CurrentValue, GlideTime).Unscaled();
    }

    protected override void Update()
    {
        foreach (var touch in Controls.Touches)
        {
            var held = Taps.BeganOn(touch.Id)?.Owner.GetAbove<ColorSliderController>();
            if (held == this) Follow(touch.Position);
            else if (held == null) CheckRaycast(touch.Position);
        }
    }

    public void CheckRaycast(Vector2 screenPoint)
    {
        if (Taps.Top(screenPoint) == Clickarea) Follow(screenPoint);
    }

    void Follow(Vector2 screenPoint)
    {
        if (picker == null || Clickarea.Rect.ToLocal(screenPoint) is not { } at) return;
        float value = Math.Clamp(at.X / Clickarea.Rect.Size.X, 0, 1);
        if (value == CurrentValue) return;
        CurrentValue = value;
        DebugHelper.Log($"CURRENT VALUE: {value}");
        UpdateIndicator();
        picker.ProcessSliderValueChanged();
    }
}
