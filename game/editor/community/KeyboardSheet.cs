namespace Bravura.Game;

/// <summary>Stands in for a phone's keyboard, and lies where that would: along the lower edge. Enter finishes, Escape cancels.</summary>
public class KeyboardSheet : Component
{
    TextInput Input => field ??= Owner.Need<TextInput>("Input");

    /// <summary>If the player cancels, done is not called.</summary>
    public static KeyboardSheet Show(string text, Action<string> done)
    {
        var sheet = Templates.KeyboardSheet.Open<KeyboardSheet>();
        var input = sheet.Input;
        void Finish(string written)
        {
            sheet.Close();
            done(written);
        }

        (input.Text, input.Focused) = (text, true);
        input.Done += Finish;
        input.Cancelled += sheet.Close;
        sheet.Owner.Arm("DoneButton", () => Finish(input.Text), Feel.Still);
        sheet.Owner.Arm("CancelButton", sheet.Close, Feel.Still);
        ControlsAnimator.FadeInControl(sheet.Owner.Need("Panel"), new(0, -170), 1, 0.2f, withAlpha: false);
        return sheet;
    }

    /// <summary>The field stays focused, wherever the player taps.</summary>
    protected override void Update() => Input.Focused = true;

    public void Close()
    {
        Input.Focused = false;
        Owner.Destroy();
    }

    [Template("Templates/UI/KeyboardSheet")]
    static SceneObject Sheet()
    {
        // High enough for three lines
        var field = Looks.Field("Input", new("TL/TL", 28, -26, 580, 130), Wire.LongestComment, "KeyboardPlaceholder", 25, multiline: true);
        foreach (var label in field.GetAllBelow<Label>()) (label.AlignY, label.Rect.SizeDelta) = (1, new(-40, -32));
        return new("KeyboardSheet")
        {
            new Rect("all"), new KeyboardSheet(),
            Looks.Dim(alpha: 0.4f), // what is being answered can still be read
            new SceneObject("Panel")
            {
                new Rect("B/B", 0, -40, 790, 212), Looks.Panel(),
                field,
                KeyButton("DoneButton", -26, 72, "green", "check", "Enter"),
                KeyButton("CancelButton", -102, 54, "violet", "cross", "Esc"),
            },
        };
    }

    /// <summary>A button that names the key which does the same.</summary>
    static SceneObject KeyButton(string name, float y, float height, string paint, string icon, string key) =>
        Looks.Button(name, new("TR/TR", -26, y, 146, height), paint, scale: 0.55f).With(
            Looks.Decor("Icon", new("L", 34, 3, height * 0.56f, height * 0.56f), $"icon-{icon}"),
            Looks.Text("Key", new("R", -48, 3, 76, 30), 22).Saying(key));
}
