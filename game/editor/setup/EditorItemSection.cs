using System.Globalization;
using static Bravura.Game.EditorLooks;

namespace Bravura.Game;

/// <summary>Some rows of the dialog that sets a thing up. They write straight into its record: nothing can be cancelled.</summary>
public abstract class EditorItemSection : Component
{
    protected const string Folder = "Templates/UI/Editor/";
    protected const float RowWidth = 400, RowHeight = 60, RowStep = 67.5f;

    Action? refresh;

    /// <summary>Gives the record the settings of this section if it has none, and shows them.</summary>
    public abstract void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item);

    // --- what the rows do ---

    protected void Checkbox(string button, Func<bool> isOn, Action<bool> set) =>
        Box(button, isOn, () => set(!isOn()), App.Sprites.CheckboxChecked, App.Sprites.CheckboxUnchecked);

    protected void Choices<T>(Func<T> chosen, Action<T> choose, params (string Button, T Value)[] choices) where T : Enum
    {
        foreach (var (button, value) in choices)
            Box(button, () => value.Equals(chosen()), () => choose(value), App.Sprites.RadioChecked, App.Sprites.RadioUnchecked);
    }

    void Box(string button, Func<bool> isOn, Action click, SpriteInfo on, SpriteInfo off)
    {
        var picture = Owner.Arm(button, () =>
        {
            click();
            refresh?.Invoke();
        }).Need<Picture>();
        refresh += () => picture.Sprite = (isOn() ? on : off)._Sprite;
        refresh();
    }

    /// <param name="shown">The number to display, if it is not the stored one.</param>
    protected void Slider(string name, float min, float max, int precision, float value, Action<float> set, Func<float>? shown = null)
    {
        var text = Owner.Need<Label>(name + "ValueText");
        void Show() => text.Text = MathF.Round(shown?.Invoke() ?? value, 5).ToString("G7", CultureInfo.InvariantCulture);
        Owner.Need<UISliderController>(name).Initialize(min, max, value, picked =>
        {
            set(value = picked);
            Show();
        }, precision);
        Show();
    }

    // --- what they look like ---

    /// <summary>Rows one below the other. Relative to the section's position, left is their left edge and top the middle of the first row.</summary>
    protected static SceneObject Section(string name, EditorItemSection controller, float left, float top, params SceneObject[] rows)
    {
        float height = RowHeight + (rows.Length - 1) * RowStep;
        for (int i = 0; i < rows.Length; i++) rows[i].Need<Rect>().Position = new(0, -i * RowStep);
        var place = new Rect("C", 0, 0, RowWidth, height) { Pivot = new(-left / RowWidth, 1 - (top + RowHeight / 2) / height) };
        return new SceneObject(name) { place, controller }.With(rows);
    }

    static SceneObject Row(params SceneObject[] parts) =>
        new SceneObject("Row") { new Rect("T/T", 0, 0, RowWidth, RowHeight), Looks.Slot() }.With(parts);

    /// <summary>The button is the box alone, so that only the box bounces when tapped; a tap anywhere on the row counts.</summary>
    static SceneObject BoxRow(string name, string box, string words, string picture) => Row(
        Looks.Text("Text", new("L/L", 68, 0, 268, 50), 24, words, TextWeight.Bold, alignX: -1),
        Looks.Decor("Icon", new("R", -34, 0, 42, 42), picture),
        Looks.PictureButton(name, new("L", 34, 0, 48, 48), box).With(Reach(new("C/L", -34, 0, RowWidth, RowHeight))));

    protected static SceneObject CheckRow(string name, string words, string picture) => BoxRow(name, "ui-check-off", words, picture);
    protected static SceneObject ChoiceRow(string name, string words, string picture) => BoxRow(name, "ui-radio-off", words, picture);

    protected static SceneObject SecondsRow(string name, string words) => Row(
        Looks.Text("Text", new("L/L", 16, 0, 108, 50), 22, words, TextWeight.Bold, alignX: -1),
        Looks.Slider(name, new("L/L", 132, 0, 186, RowHeight)),
        Looks.Text(name + "ValueText", new("R/R", -26, 0, 56, 40), 24, color: Looks.Gold, alignX: 1),
        new SceneObject("Seconds") { new Rect("R", -17, -2, 16, 30), new Label("s", 19, TextWeight.Bold) { Tint = Looks.Violet } });
}
