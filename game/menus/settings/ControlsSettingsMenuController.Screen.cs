namespace Bravura.Game;

// What it looks like
public partial class ControlsSettingsMenuController
{
    [Template("Templates/UI/MainMenu/ControlsSettingsMenu")]
    static SceneObject Menu() => new("ControlsSettingsMenu")
    {
        new Rect("all"), new Group(), new ControlsSettingsMenuController(),
        Looks.Dim(alpha: 0.88f),
        new SceneObject("Panel") { new Rect("C", 0, 15, 760, 530), Looks.Panel() },
        TwoWayChoice.Rim(new("C", -200, 148, 308, 218)),
        Card("DynamicControlsButton", -200, "ControlsFloating"),
        Card("StaticControlsButton", 200, "ControlsFixed").With(ThumbsOnly(new("B", 0, 31, 240, 22), color: Color.Cream)),
        Looks.PictureButton("ControlsSwitchButton", new("C", 0, 148, 80, 40), "ui-switch-left"),
        DemoPad("Dynamic", -200),
        DemoPad("Static", 200),

        Looks.Words("Words", new("C", -200, 14, 290, 32), 24, "ControlsSensitivity"),
        ThumbsOnly(new("C", -200, -13, 290, 22)),
        Looks.Image("ControlsSensitivityBar", new("C", -200, -54, 148, 20), "ui-sensitivity")
            .With(Looks.Image("ControlsSensitivityIndicator", new("C", 0, 4, 28, 42), "ui-knob")),
        // A larger coefficient makes the stick less sensitive. So the button named Plus shows a minus, and the other way round.
        Looks.Button("ControlsSensitivityPlusButton", new("C", -318, -54, 56, 54), "orange", "minus", scale: 0.5f),
        Looks.Button("ControlsSensitivityMinusButton", new("C", -82, -54, 56, 54), "orange", "plus", scale: 0.5f),
        Looks.Button("SetupStaticControlsCentersButton", new("C", -238, -128, 216, 66), "orange", "target", "ControlsPlaceFixed", 21),
        ThumbsOnly(new("C", -238, -175, 216, 22)),
        Looks.Button("ResetButton", new("C", -88, -128, 68, 66), "violet", "reset"),

        Looks.Check("AutoAimButton", new("C", 85, 2), "ControlsAutoaim"),
        Looks.Text("AutoAimDescription", new("C/L", 124, -26, 230, 24), 18, "SettingsAutoaimOffCoinsPercentage",
            TextWeight.Medium, Looks.Gold, alignX: -1),
        Looks.Check("ShowGamepadsButton", new("C", 85, -70), "ControlsShowSticks"),
        ThumbsOnly(new("C/L", 124, -99, 230, 22), alignX: -1),
        Looks.Check("LockCenterButton", new("C", 85, -134), "ControlsHoldCentre"),
        ThumbsOnly(new("C/L", 124, -163, 230, 22), alignX: -1),
        Looks.Ok(new("C", 0, -248)),
    };

    /// <summary>With room for a note below its name.</summary>
    static SceneObject Card(string name, float x, string words)
    {
        var card = TwoWayChoice.Card(name, new("C", x, 148, 280, 190), words, 24);
        card.Need<Rect>("Text").Position += new Vector2(0, 24);
        return card;
    }

    /// <summary>Scaled down, so that the stick stays on its card wherever it wanders.</summary>
    static SceneObject DemoPad(string kind, float x)
    {
        var pad = new SceneObject($"{kind}Pad")
        {
            new Rect("C", x, 178, 0, 0),
            Looks.Decor($"{kind}PadCenter", new("C", 0, 0, 160, 160), "pad-base"),
            Looks.Decor($"{kind}PadTop", new("C", 0, 0, 80, 84), "pad-stick"),
        };
        pad.Scale = 0.55f;
        return pad;
    }

    /// <summary>A note for players with a keyboard: the setting beside it is for touch screens only.</summary>
    static SceneObject ThumbsOnly(Rect place, int alignX = 0, Color? color = null)
    {
        var note = Looks.Text("ThumbsOnly", place, 16, "ControlsThumbsOnly", TextWeight.Medium, color ?? Looks.Violet, alignX);
        note.Active = Device.HasKeyboard;
        return note;
    }
}
