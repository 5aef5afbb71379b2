using System.Text;
using Raylib_cs;

namespace Bravura.Desktop;

/// <summary>Tells the game what mouse and keys do. Touch screens arrive as the mouse.</summary>
static class WindowInput
{
    static readonly (KeyboardKey From, KeyboardKey OrFrom, Key To)[] keys =
    [
        .. Pairs().Select(static pair => (pair.From, pair.From, pair.To)),
        (KeyboardKey.Enter, KeyboardKey.KpEnter, Key.Enter),
        (KeyboardKey.LeftShift, KeyboardKey.RightShift, Key.Shift),
        (KeyboardKey.LeftAlt, KeyboardKey.RightAlt, Key.Alt),
        OperatingSystem.IsMacOS()
            ? (KeyboardKey.LeftSuper, KeyboardKey.RightSuper, Key.Control)
            : (KeyboardKey.LeftControl, KeyboardKey.RightControl, Key.Control),
    ];

    static int missedLeftClicks, missedRightClicks;

    static IEnumerable<(KeyboardKey From, Key To)> Pairs()
    {
        for (int i = 0; i < 26; i++) yield return (KeyboardKey.A + i, Key.A + i);
        for (int i = 0; i < 10; i++) yield return (KeyboardKey.Zero + i, Key.D0 + i);
        for (int i = 0; i < 12; i++) yield return (KeyboardKey.F1 + i, Key.F1 + i);
        yield return (KeyboardKey.Space, Key.Space);
        yield return (KeyboardKey.Escape, Key.Escape);
        yield return (KeyboardKey.Tab, Key.Tab);
        yield return (KeyboardKey.Backspace, Key.Backspace);
        yield return (KeyboardKey.Delete, Key.Delete);
        yield return (KeyboardKey.Home, Key.Home);
        yield return (KeyboardKey.End, Key.End);
        yield return (KeyboardKey.Left, Key.Left);
        yield return (KeyboardKey.Right, Key.Right);
        yield return (KeyboardKey.Up, Key.Up);
        yield return (KeyboardKey.Down, Key.Down);
    }

    public static void Tell()
    {
        TellPointer();
        var wheel = Raylib.GetMouseWheelMoveV();
        Controls.Wheel += wheel.Y;
        Controls.WheelSideways += wheel.X;

        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
            if (!InputMethod.Takes((KeyboardKey)key)) Press((KeyboardKey)key);
        foreach (var (from, orFrom, to) in keys)
        {
            if (Controls.Writing && Raylib.IsKeyPressedRepeat(from)) Controls.SetKey(to, false); // while the player writes, a held key repeats
            Controls.SetKey(to, IsDown(from) || IsDown(orFrom));
        }

        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
        {
            Controls.Typed += new Rune(letter);
            InputMethod.Hear(letter);
        }
        InputMethod.GoOn();
    }

    static bool IsDown(KeyboardKey key) => Raylib.IsKeyDown(key) && !InputMethod.Has(key);

    static void TellPointer()
    {
        var mouse = Raylib.GetMousePosition() * WindowShape.PixelsPerPoint;
        var at = new Vector2(mouse.X, Screen.Height - mouse.Y);
        Controls.PointerInWindow = Raylib.IsCursorOnScreen() || Raylib.IsMouseButtonDown(MouseButton.Left);
        if (Controls.PointerDrawn != Raylib.IsCursorHidden())
        {
            if (Controls.PointerDrawn) Raylib.HideCursor();
            else Raylib.ShowCursor();
        }
        var (left, right) = QuickClicks.Count();
        if (Raylib.IsMouseButtonPressed(MouseButton.Left)) missedLeftClicks--;
        if (Raylib.IsMouseButtonPressed(MouseButton.Right)) missedRightClicks--;
        // X11 counts the buttons as they lie on the mouse. If a left-hander has swapped them, one seems missed and the other pressed too often.
        bool sure = missedLeftClicks + left >= 0 && missedRightClicks + right >= 0 && Raylib.IsCursorOnScreen() && Raylib.IsWindowFocused();
        if (WasMissed(ref missedLeftClicks, left) && sure) Controls.SetPointer(at, down: true);
        Controls.SetPointer(at, Raylib.IsMouseButtonDown(MouseButton.Left));
        if (WasMissed(ref missedRightClicks, right) && sure) Controls.SetKey(Key.RightMouse, down: true);
        Controls.SetKey(Key.RightMouse, Raylib.IsMouseButtonDown(MouseButton.Right));
    }

    /// <summary>New clicks are judged at the next look, when the window library has certainly heard of them too.</summary>
    static bool WasMissed(ref int missed, int newClicks)
    {
        bool any = missed > 0;
        missed = Math.Clamp(missed, -1, 0) + newClicks;
        return any;
    }

    /// <summary>For a key that went down since the last look: it may be up again already.</summary>
    public static void Press(KeyboardKey key)
    {
        if (key == KeyboardKey.V && Controls.Commanding && Controls.Writing) Controls.Typed += Raylib.GetClipboardText_();
        foreach (var (from, orFrom, to) in keys)
        {
            if (key != from && key != orFrom) continue;
            Controls.SetKey(to, false);
            Controls.SetKey(to, true);
        }
    }
}
