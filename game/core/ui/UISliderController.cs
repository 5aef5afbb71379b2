namespace Bravura.Game;

/// <summary>Lets a finger pick a number, rounded to the given decimal places. <see cref="Looks.Slider"/> makes one.</summary>
public class UISliderController : Component
{
    const float Rim = 0.1f; // at each end of the click area, where the knob does not go
    const float GlideTime = 0.1f;

    float minValue, maxValue, currentValue;
    int precision;
    Action<float>? onValueChanged;
    int? holdingFinger; // it went down on this slider, and may slide beyond the ends
    int? earlierFinger; // it opened the dialog, and is ignored until it is lifted

    Rect Clickarea => field ??= Owner.Need<Rect>("Clickarea");
    Rect Indicator => field ??= Clickarea.Owner.Need<Rect>("Indicator");
    Picture? fill;

    /// <summary>The action is called in every frame in which a finger rests on it.</summary>
    public void Initialize(float minValue, float maxValue, float currentValue, Action<float> onValueChanged, int precision)
    {
        this.minValue = minValue;
        this.maxValue = maxValue;
        this.currentValue = currentValue;
        (this.onValueChanged, this.precision) = (onValueChanged, precision);
        earlierFinger = Controls.Touches.Count > 0 ? Controls.Touches[0].Id : null;
        fill = Owner.Find("Fill")?.Get<Picture>();
        PlaceIndicator();
    }

    protected override void Update()
    {
        if (onValueChanged == null) return;
        foreach (var touch in Controls.Touches)
        {
            bool onIt = Taps.Top(touch.Position)?.Owner == Clickarea.Owner;
            if (touch.Phase == TouchPhase.Began)
            {
                if (touch.Id == earlierFinger) earlierFinger = null;
                if (onIt) holdingFinger = touch.Id;
            }
            if (touch.Id != earlierFinger && (onIt || touch.Id == holdingFinger)) Follow(touch.Position);
            if (touch.IsOver && touch.Id == holdingFinger) holdingFinger = null;
        }
    }

    protected override void LateUpdate()
    {
        if (fill != null) (fill.FillFrom, fill.Fill) = (PictureFill.Left, (Indicator.Position.X / Clickarea.Size.X - Rim) / (1 - 2 * Rim));
    }

    void Follow(Vector2 screenPoint)
    {
        if (Clickarea.ToLocal(screenPoint) is not { } at) return;
        float share = Math.Clamp((at.X - Clickarea.Corner.X) / Clickarea.Size.X, 0, 1);
        float value = (float)Math.Round(minValue + (maxValue - minValue) * share, precision, MidpointRounding.ToEven);
        bool moved = value != currentValue;
        onValueChanged?.Invoke(currentValue = value);
        if (moved) PlaceIndicator();
    }

    void PlaceIndicator()
    {
        float share = Math.Clamp((currentValue - minValue) / (maxValue - minValue), 0, 1);
        Tween.KillAll(Indicator);
        Indicator.MoveXTo(Clickarea.Size.X * (Rim + (1 - 2 * Rim) * share), GlideTime).Unscaled();
    }
}
