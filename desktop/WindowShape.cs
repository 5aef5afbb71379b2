using Raylib_cs;

namespace Bravura.Desktop;

/// <summary>The window's size and place. The game counts pixels; the window library counts points, which on a Mac may be two pixels each.</summary>
static class WindowShape
{
    const float ShareOfMonitor = 2 / 3f;
    const float Bars = 2 * 48; // points: the window's title above it, and the desktop's bar below
    static readonly Vector2 usual = new(1280, 720), least = new(480, 320);

    public static Vector2 Pixels => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    public static float PixelsPerPoint => Points.X > 0 ? Pixels.X / Points.X : 1;

    static Vector2 Points => new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    /// <summary>Shows the new window in the middle of its monitor, with so many pixels or as suits that monitor.</summary>
    public static void Show(Vector2? pixels)
    {
        WindowManager.FindWindow();
        int monitor = Raylib.GetCurrentMonitor();
        var room = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var points = pixels / PixelsPerPoint ?? Suiting(room);
        Raylib.SetWindowMinSize((int)(least.X / PixelsPerPoint), (int)(least.Y / PixelsPerPoint));
        if (points != Points)
        {
            var place = Raylib.GetMonitorPosition(monitor) + Vector2.Max(room - points, default) / 2;
            Raylib.SetWindowSize((int)points.X, (int)points.Y);
            Raylib.SetWindowPosition((int)place.X, (int)place.Y);
        }
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
    }

    /// <summary>Two thirds of a large monitor; smaller than usual only where the usual size does not fit.</summary>
    static Vector2 Suiting(Vector2 room)
    {
        float fits = Math.Min(room.X / usual.X, room.Y / usual.Y);
        float fitsBetweenBars = Math.Min(room.X / usual.X, (room.Y - Bars) / usual.Y);
        return Vector2.Round(usual * Math.Max(fits * ShareOfMonitor, Math.Min(fitsBetweenBars, 1)));
    }

    public static void ToggleFullScreen()
    {
        if (WindowManager.ToggleFullScreen()) return;
        Raylib.ToggleBorderlessWindowed();
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow); // or it would hide the window that Alt-Tab chooses
    }
}
