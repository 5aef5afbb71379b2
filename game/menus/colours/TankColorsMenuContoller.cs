namespace Bravura.Game;

/// <summary>Where the player paints body and turret. Every change goes into the profile at once; closing saves.</summary>
public partial class TankColorsMenuContoller : Component
{
    const float FadeDuration = 0.25f;
    const float LeastLightness = 0.4f; // a darker tank could hide in shadows

    static readonly string[] previews = ["TankDisplayBlockSummer", "TankDisplayBlockWinter", "TankDisplayBlockDesert"];

    Action? OnCloseAction;

    public static void ShowMenu(Action? onClose = null) => Templates.TankColorsMenu.Open<TankColorsMenuContoller>().Init(onClose);

    void Init(Action? onClose)
    {
        OnCloseAction = onClose;
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.entered_tank_color_menu);
        Owner.Appear(FadeDuration);
        Owner.Arm("OKButton", ProcessBackClick, Feel.Still);
        Owner.Arm("ResetButton", ProcessResetClick);
        ShowStoredColors();
    }

    /// <summary>Shows the colours of the profile and stores them anew, which makes one that is too dark lighter.</summary>
    void ShowStoredColors()
    {
        Color body = PlayersTankController.ColorOf(Profile.PlayersTankBodyColor);
        Color turret = PlayersTankController.ColorOf(Profile.PlayersTankTurretColor);
        Owner.Need<ColorSelectorController>("BodyColorSelector").Initialize(ProcessBodyColorChange, body);
        Owner.Need<ColorSelectorController>("TurretColorSelector").Initialize(ProcessTurretColorChange, turret);
        ProcessTurretColorChange(turret);
        ProcessBodyColorChange(body);
    }

    public void ProcessBodyColorChange(Color color)
    {
        Profile.PlayersTankBodyColor = TextOf(ProcessLightnessCheck(color));
        PaintPreviews("TankBottom", color);
    }

    public void ProcessTurretColorChange(Color color)
    {
        Profile.PlayersTankTurretColor = TextOf(ProcessLightnessCheck(color));
        PaintPreviews("TankUpper", color);
    }

    /// <summary>Shows the colour as it was picked, even if a lighter one is stored.</summary>
    void PaintPreviews(string part, Color color)
    {
        foreach (var preview in previews) Owner.Need(preview).Need<Picture>(part).Tint = color;
    }

    /// <summary>If all channels are dark, raises each by the same amount, until the darkest is light enough.</summary>
    public static Color ProcessLightnessCheck(Color color)
    {
        var (red, green, blue, alpha) = color;
        if (red >= LeastLightness || green >= LeastLightness || blue >= LeastLightness) return color;
        float lift = LeastLightness - Math.Min(red, Math.Min(green, blue));
        return new(red + lift, green + lift, blue + lift, alpha);
    }

    static string TextOf(Color color)
    {
        return $"#{Byte(color.R):X2}{Byte(color.G):X2}{Byte(color.B):X2}";

        static int Byte(float channel) => Math.Clamp((int)MathF.Round(channel * 255), 0, 255);
    }

    void ProcessResetClick()
    {
        Profile.ResetTankColors();
        ShowStoredColors();
    }

    /// <summary>The window is being minimised or closed, or has come back.</summary>
    protected override void AppPaused(bool paused)
    {
        if (paused) App.SaveGame();
    }

    void ProcessBackClick()
    {
        App.SaveGame();
        OnCloseAction?.Invoke();
        Owner.Vanish(FadeDuration, () =>
        {
            if (Stage.First<UpgradesMenuController>() is { } upgrades) upgrades.TankColorMenuActive = false;
        });
    }
}
