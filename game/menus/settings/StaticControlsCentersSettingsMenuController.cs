namespace Bravura.Game;

/// <summary>Where the player puts the fixed sticks: a finger on either half of the screen drags the stick of that half.</summary>
public class StaticControlsCentersSettingsMenuController : Component
{
    public required Rect MovePadCenter, ShootPadCenter, OKButton, ResetButton;

    PadCenters centers;

    public static void Show() => Templates.StaticControlsCentersSettingsMenu.Spawn(Screens.Root);

    protected override void Created()
    {
        OKButton.Owner.Arm(OKButtonClick, Feel.Still);
        ResetButton.Owner.Arm(ProcessResetButtonClick);
        SetCentersToCurrentSettingsValues();
    }

    public void SetCentersToCurrentSettingsValues()
    {
        centers = PadCenters.Stored(Screen.Size);
        PlaceMarks();
    }

    protected override void Update()
    {
        foreach (var touch in Controls.Touches)
        {
            if (OKButton.Contains(touch.Position) || ResetButton.Contains(touch.Position)) continue;
            var at = Vector2.Clamp(touch.Position, default, Screen.Size);
            centers = centers.FittedTo(Screen.Size);
            centers = at.X < Screen.Width / 2 ? centers with { Move = at } : centers with { Shoot = at };
        }
        PlaceMarks(); // also without a touch: the window may have been resized
    }

    void PlaceMarks()
    {
        var (move, shoot, _) = centers.FittedTo(Screen.Size);
        (MovePadCenter.Position, ShootPadCenter.Position) = (ScreenToCanvas(move), ScreenToCanvas(shoot));
    }

    /// <summary>From pixels to canvas units, counted from the middle.</summary>
    public static Vector2 ScreenToCanvas(Vector2 pixel)
    {
        var (x, y, width, height) = Screen.SafeArea;
        return (pixel - new Vector2(x + width / 2, y + height / 2)) / Canvas.Scale;
    }

    void OKButtonClick()
    {
        centers.FittedTo(Screen.Size).Store();
        App.SaveGame();
        Owner.Destroy();
    }

    void ProcessResetButtonClick()
    {
        App.SetDefaultStaticControlsValues();
        SetCentersToCurrentSettingsValues();
    }

    [Template("Templates/UI/MainMenu/StaticControlsCentersSettingsMenu")]
    static SceneObject Menu()
    {
        SceneObject move = Pad("MovePadCenter", "PadDrive"), shoot = Pad("ShootPadCenter", "PadShoot");
        SceneObject ok = Looks.Ok(new("B", 0, 60)), reset = Looks.Button("ResetButton", new("B", 0, 146, 170, 64), "violet", "reset", "ResetButton", 22);
        return new("StaticControlsCentersSettingsMenu")
        {
            new Rect("all"),
            new StaticControlsCentersSettingsMenuController
            {
                MovePadCenter = move.Need<Rect>(), ShootPadCenter = shoot.Need<Rect>(), OKButton = ok.Need<Rect>(), ResetButton = reset.Need<Rect>(),
            },
            Looks.Dim(alpha: 1), // dark behind the hairline gaps between the ground's tiles
            Looks.Tiled("Ground", new("all"), "floor-void"),
            new SceneObject("Middle") { new Rect("C", 0, 50, 8, 300), new Picture { Tint = Looks.Violet.WithAlpha(0.5f) } },
            move, shoot,
            Looks.Text("HintText", new("T", 0, -58, 760, 44), 34, "PadCentersHint"),
            reset, ok,
        };
    }

    static SceneObject Pad(string name, string words) => Looks.Image(name, new("C", 0, 0, 220, 220), "pad-base").With(
        Looks.Image("Stick", new("C", 0, 0, 110, 115.5f), "pad-stick"),
        Looks.Text("Text", new("T", 0, 30, 240, 42), 32, words));
}
