namespace Bravura.Engine;

/// <summary>
/// What fingers, mouse and keys do in this frame. The window, or a test, tells what the devices do between frames,
/// as often as it likes: <see cref="SetPointer"/>, <see cref="SetTouch"/>, <see cref="SetKey"/>, <see cref="Typed"/>, <see cref="Wheel"/>.
/// </summary>
public static class Controls
{
    /// <summary>The finger that the left mouse button plays. Real fingers have higher numbers.</summary>
    public const int MouseFinger = 0;

    static readonly List<(int Id, Vector2 Position, bool Down)> waiting = [], due = [];
    static readonly bool[] held = new bool[Enum.GetValues<Key>().Length], pressed = new bool[held.Length], released = new bool[held.Length];

    /// <summary>All fingers of this frame, those that ended in it included.</summary>
    public static List<Touch> Touches { get; } = [];
    /// <summary>Where the mouse points, in pixels from the lower left corner.</summary>
    public static Vector2 Pointer { get; set; }
    /// <summary>There is a mouse, and it is over the window.</summary>
    public static bool PointerInWindow { get; set; }
    /// <summary>The game draws a pointer of its own: the window hides the system's.</summary>
    public static bool PointerDrawn { get; set; }
    /// <summary>Notches turned in this frame, up is positive.</summary>
    public static float Wheel { get; set; }
    /// <summary>The same to the side, by a touch pad or a wheel that tilts. Left is positive.</summary>
    public static float WheelSideways { get; set; }
    /// <summary>Text typed or pasted in this frame.</summary>
    public static string Typed { get; set; } = "";
    /// <summary>Set by the window; null where there is no clipboard.</summary>
    public static Action<string>? CopyToClipboard { get; set; }

    public static bool Held(Key key) => held[(int)key];
    /// <summary>Went down in this frame.</summary>
    public static bool Pressed(Key key) => pressed[(int)key];
    internal static bool AnyPressed => Array.IndexOf(pressed, true) >= 0;
    public static bool Released(Key key) => released[(int)key];
    /// <summary>Control (on a Mac, Command) makes this frame's keys a shortcut. Not together with Alt: that types letters such as @.</summary>
    public static bool Commanding => WasDown(Key.Control) && !WasDown(Key.Alt);
    static bool WasDown(Key key) => Held(key) || Released(key);
    /// <summary>Escape, in place of a phone's back key. While the player writes, Escape only ends the writing.</summary>
    public static bool BackPressed => Pressed(Key.Escape) && !Writing;
    /// <summary>The player writes into a text input, which then gets all keys.</summary>
    public static bool Writing => TextInput.Current != null;

    /// <summary>Where the mouse is, in the window or outside, and whether its left button is down.</summary>
    public static void SetPointer(Vector2 position, bool down)
    {
        Pointer = position;
        SetTouch(MouseFinger, position, down);
    }

    /// <summary>Where a finger is, and whether it still touches. Even the shortest press begins in one frame and ends in a later one.</summary>
    public static void SetTouch(int id, Vector2 position, bool down)
    {
        int index = Touches.Count - 1;
        while (index >= 0 && Touches[index].Id != id) index--;
        if (index < 0 && !down) return;
        if (index < 0)
        {
            Touches.Add(new() { Id = id, Position = position, Phase = TouchPhase.Began });
            return;
        }
        var touch = Touches[index];
        bool unseen = down ? touch.IsOver : touch.Phase == TouchPhase.Began;
        if (unseen || IsWaiting(id))
        {
            waiting.Add((id, position, down));
            return;
        }
        if (touch.IsOver) return;
        if (touch.Phase != TouchPhase.Began)
        {
            touch.Delta += position - touch.Position;
            touch.Phase = !down ? TouchPhase.Ended : touch.Delta != default ? TouchPhase.Moved : TouchPhase.Stationary;
        }
        touch.Position = position;
        Touches[index] = touch;
    }

    static bool IsWaiting(int id)
    {
        foreach (var later in waiting)
            if (later.Id == id) return true;
        return false;
    }

    public static void SetKey(Key key, bool down)
    {
        if (held[(int)key] == down) return;
        held[(int)key] = down;
        (down ? pressed : released)[(int)key] = true;
    }

    /// <summary>Ends every press, which then clicks nothing: the window lost the focus and may never hear of the real end.</summary>
    public static void ReleaseAll()
    {
        waiting.Clear();
        for (int i = 0; i < Touches.Count; i++)
            if (!Touches[i].IsOver) Touches[i] = Touches[i] with { Phase = TouchPhase.Canceled };
        for (int key = 0; key < held.Length; key++) SetKey((Key)key, down: false);
    }

    /// <summary>What happened in the frame that ends here is over; what is held stays held.</summary>
    internal static void NextFrame()
    {
        Touches.RemoveAll(static touch => touch.IsOver);
        for (int i = 0; i < Touches.Count; i++) Touches[i] = Touches[i] with { Phase = TouchPhase.Stationary, Delta = default };
        Array.Clear(pressed);
        Array.Clear(released);
        (Wheel, WheelSideways, Typed) = (0, 0, "");

        if (waiting.Count == 0) return;
        due.AddRange(waiting);
        waiting.Clear();
        foreach (var (id, position, down) in due) SetTouch(id, position, down);
        due.Clear();
    }

    internal static void Reset()
    {
        waiting.Clear();
        Touches.Clear();
        Array.Clear(held);
        Pointer = default;
        PointerInWindow = false;
        PointerDrawn = false;
        CopyToClipboard = null;
        NextFrame();
    }
}
