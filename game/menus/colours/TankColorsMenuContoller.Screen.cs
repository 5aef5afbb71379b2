namespace Bravura.Game;

// What it looks like
public partial class TankColorsMenuContoller
{
    [Template("Templates/UI/UpgradesMenu/TankColorsMenu")]
    static SceneObject Menu() => new("TankColorsMenu")
    {
        new Rect("all"), new Group(), new TankColorsMenuContoller(),
        Looks.Dim(alpha: 0.88f),
        new SceneObject("Panel") { new Rect("C", 0, 2, 760, 510), Looks.Panel() },
        Looks.Ribbon("Title", new("C", 0, 252, 440, 76), "TankColorsHeader", 34),
        OnlineLooks.Preview("Desert", new("C", -190, 140, 180, 136), heading: 20),
        OnlineLooks.Preview("Summer", new("C", 0, 140, 180, 136), heading: 0),
        OnlineLooks.Preview("Winter", new("C", 190, 140, 180, 136), heading: -20),
        Picker("BodyColorSelector", -178, "player-hull-1/#d3d8ea", 46, "TankColorsBody"),
        Picker("TurretColorSelector", 178, "player-turret-machinegun/#d3d8ea", 66, "TankColorsTurret"),
        Looks.Button("ResetButton", new("C", -240, -248, 200, 64), "violet", "reset", "ResetButton", 22),
        Looks.Ok(new("C", 0, -248)),
    };

    static SceneObject Picker(string name, float x, string part, float side, string words)
    {
        var picker = new SceneObject(name)
        {
            new Rect("C", x, -70, 344, 262), Looks.Slot(), new ColorSelectorController(),
            new SceneObject("Part", rotation: -90) { new Rect("TL", 40, -28, side, side), new Picture(part) },
            Looks.Text("Text", new("TL/L", 82, -28, 240, 34), 26, words, alignX: -1),
            Channel("RedSelector", -10, "#f24c3d"),
            Channel("GreenSelector", -55, "#5ecb3e"),
            Channel("BlueSelector", -100, "#4a86f0"),
        };
        for (int i = 1; i <= 4; i++) // code tints the paint in the pots
            picker.Add(Looks.PictureButton($"PredefinedColorButton{i}", new("C", (i - 2.5f) * 76, 46, 62, 62), "colours-pot/player"));
        return picker;
    }

    /// <summary>Only the click area takes taps. Its pivot is at its left edge: taps and the indicator are measured from there.</summary>
    static SceneObject Channel(string name, float y, string color) => new(name)
    {
        new Rect("C", 0, y, 312, 34), Looks.BarSlot(), new ColorSliderController(),
        new SceneObject("Steps") { new Rect("C", 0, 0, 288, 22), new Picture("colours-steps") { Tint = Color.Parse(color) } },
        new SceneObject("Clickarea")
        {
            new Rect("C/L", -144, 0, 288, 44), new Picture { Alpha = 0 },
            new SceneObject("Indicator") { new Rect("L", 0, 0, 28, 42), new Picture("ui-knob") { TakesTaps = false } },
        },
    };
}
