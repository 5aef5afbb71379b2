namespace Bravura.Game;

// TODO: its own knob, its text and rounded values
/// <summary>Picks a value that has so many decimal places with a finger.</summary>
public class UISliderController : Component
{
    public void Initialize(float minValue, float maxValue, float currentValue, Action<float> onValueChanged, int precision)
    {
        var slider = Owner.Need<Slider>();
        (slider.Least, slider.Most, slider.Value) = (minValue, maxValue, currentValue);
        slider.Changed += value => onValueChanged(MathF.Round(value, precision));
    }
}
