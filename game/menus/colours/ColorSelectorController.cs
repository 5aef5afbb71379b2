namespace Bravura.Game;

/// <summary>Picks one colour: from four pots of paint, or with a slider each for red, green and blue.</summary>
public class ColorSelectorController : Component
{
    static readonly string[] predefinedColors = ["#F35467", "#7EFE05", "#4FCFF3", "#FED202"];

    public Color CurrentColor { get; private set; }

    Action<Color>? ValueChangedCallback;

    ColorSliderController RedSelector => field ??= Owner.Need<ColorSliderController>("RedSelector");
    ColorSliderController GreenSelector => field ??= Owner.Need<ColorSliderController>("GreenSelector");
    ColorSliderController BlueSelector => field ??= Owner.Need<ColorSliderController>("BlueSelector");

    protected override void Created()
    {
        for (int i = 0; i < predefinedColors.Length; i++)
        {
            var pot = Owner.Need($"PredefinedColorButton{i + 1}");
            pot.Need<Picture>().Tint = Color.Parse(predefinedColors[i]);
            pot.Arm(() => ProcessPredefinedColorButtonTap(pot));
        }
    }

    public void Initialize(Action<Color> valueChanged, Color startColor)
    {
        ValueChangedCallback = valueChanged;
        SetSliders(startColor);
    }

    void SetSliders(Color color)
    {
        CurrentColor = color;
        RedSelector.Initialize(this, color.R);
        GreenSelector.Initialize(this, color.G);
        BlueSelector.Initialize(this, color.B);
    }

    public void ProcessPredefinedColorButtonTap(SceneObject pot)
    {
        SetSliders(pot.Need<Picture>().Tint);
        ProcessSliderValueChanged();
    }

    public void ProcessSliderValueChanged()
    {
        string text = $"#{Step(RedSelector):X2}{Step(GreenSelector):X2}{Step(BlueSelector):X2}";
        DebugHelper.Log($"Colorstring: {text}");
        CurrentColor = Color.Parse(text);
        ValueChangedCallback?.Invoke(CurrentColor);

        static int Step(ColorSliderController slider) => (int)(slider.CurrentValue * 255);
    }
}
