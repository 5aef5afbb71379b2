namespace Bravura.Game;

/// <summary>The sign of a slow connection in online matches. It pulses for a while after each call of ShowIndicator.</summary>
public class LagIndicatorImageController : Component
{
    const float LAG_INDICATOR_BLINK_SPEED = 2; // alpha a second
    const float ShownFor = 2;                  // seconds after the last call

    Picture image = null!;
    float displayCounter;
    bool goingUp = true;

    protected override void Created()
    {
        image = Owner.Need<Picture>();
        image.Enabled = false;
    }

    public void ShowIndicator() => displayCounter = ShownFor;

    protected override void Update()
    {
        float step = LAG_INDICATOR_BLINK_SPEED * Clock.UnscaledDelta;
        if (displayCounter > 0)
        {
            image.Enabled = true;
            displayCounter -= Clock.UnscaledDelta;
            if (goingUp ? image.Alpha >= 1 : image.Alpha <= 0.5f) goingUp = !goingUp;
            else image.Alpha = Math.Clamp(image.Alpha + (goingUp ? step : -step), 0, 1);
        }
        else if (image.Enabled)
        {
            image.Alpha = MathF.Max(image.Alpha - step, 0);
            if (image.Alpha == 0) (image.Enabled, goingUp) = (false, true);
        }
    }
}
