namespace Bravura.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>One finger, or the left mouse button. Pixels from the lower left corner, y up.</summary>
public struct Touch
{
    public int Id;
    public Vector2 Position, Delta;
    public TouchPhase Phase;
}

/// <summary>What fingers, mouse and keys do in this frame. The window fills it, tests press it.</summary>
public static class Controls
{
    /// <summary>All fingers of this frame, those that ended in it included.</summary>
    public static List<Touch> Touches { get; } = [];
    /// <summary>Where the mouse points.</summary>
    public static Vector2 Pointer { get; set; }
    public static bool PointerDown { get; set; }
    public static float Wheel { get; set; }
    /// <summary>Text typed in this frame.</summary>
    public static string Typed { get; set; } = "";

    public static bool Held(Key key) => false;
    /// <summary>Went down in this frame.</summary>
    public static bool Pressed(Key key) => false;
    public static bool Released(Key key) => false;
    /// <summary>Escape, which plays the phone's back key.</summary>
    public static bool BackPressed => Pressed(Key.Escape);
}

public enum Key
{
    None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Space, Enter, Escape, Tab, Backspace, Delete, Home, End, Left, Right, Up, Down, Shift, Control, Alt,
}
