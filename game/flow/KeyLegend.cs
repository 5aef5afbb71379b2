namespace Bravura.Game;

/// <summary>Tells what mouse and keys do in this level.</summary>
static class KeyLegend
{
    const int Columns = 3;
    const float ColumnWidth = 252, RowHeight = 42, Margin = 10, KeyWidth = 72;

    /// <summary>Keys count by their place, and a French keyboard has other letters there. The window cannot ask which one it has.</summary>
    public static bool Azerty => LocalizationManager.Instance.CurrentLanguage == SystemLanguage.French;

    /// <summary>The legend at that place, as large as its entries need.</summary>
    public static SceneObject New(Rect place)
    {
        bool sticks = !Profile.UseSimpleControls, armed = Mode != GameplayMode.TutorialLevel;
        bool airstrike = armed && Mode is not (GameplayMode.CustomLevel or GameplayMode.EditorLevel);
        (bool Works, SceneObject Key, string Words)[] all =
        [
            (sticks, Cap(Azerty ? "ZQSD" : "WASD"), "KeysDrive"),
            (sticks, Mouse("touch-mouse"), "KeysShoot"),
            (sticks && Profile.UseAutoAim, Mouse("touch-mouse"), "KeysAutoaim"),
            (!sticks, Mouse("touch-mouse"), "NewTutorTapToMove"),
            (!sticks, Mouse("touch-mouse"), "NewTutorTapToShoot"),
            (armed, Mouse("touch-mouse-wheel"), "KeysNextWeapon"),
            (armed, Mouse("touch-mouse-right"), "KeysSlowTime"),
            (armed, Cap(Localized("KeysSpace")), "KeysWeapons"),
            (true, Cap("Shift"), "KeysLookAround"),
            (airstrike, Cap(Azerty ? "W" : "Z", width: 32), "KeysAirstrike"),
            (true, Cap("Esc", width: 46), "KeysPause"),
        ];
        var shown = Array.FindAll(all, entry => entry.Works);
        place.SizeDelta = new Vector2(Math.Min(shown.Length, Columns) * ColumnWidth, (shown.Length + Columns - 1) / Columns * RowHeight)
            + new Vector2(2 * Margin);
        var legend = new SceneObject("KeyLegend") { place, Looks.Plate() };
        foreach (var (i, (_, key, words)) in shown.Index())
            legend.Add(new SceneObject(words)
            {
                new Rect("TL/TL", Margin + i % Columns * ColumnWidth, -Margin - i / Columns * RowHeight, ColumnWidth, RowHeight), key,
                Looks.Text("Text", new("L/L", KeyWidth + 10, 0, ColumnWidth - KeyWidth - 12, RowHeight), 16, words, TextWeight.Bold, alignX: -1),
            });
        return legend;
    }

    static SceneObject Cap(string letters, float width = KeyWidth - 4) => new SceneObject("Key")
    {
        new Rect("L/R", KeyWidth + 2, 0, width, 32), Looks.Sliced("ui-key", 20, 0.5f),
        Looks.Text("Text", new("C", 0, 2, width - 10, 22), 15, weight: TextWeight.Bold, color: Color.Ink),
    }.Saying(letters);

    static SceneObject Mouse(string picture) => Looks.Image("Key", new("L/R", KeyWidth, 0, 28, 37), picture);
}
