using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Bravura.Desktop;

/// <summary>The window: shows the game 60 times a second and tells it what mouse and keys do.</summary>
sealed class GameWindow : IDisposable
{
    const int MostFramesToCatchUp = 4; // a slower machine slows the game down
    const int MostInMatch = 15; // where the others do not wait for it: drawing is slow there, the game's own frames are quick
    const double LongestCatchUp = 0.05; // seconds, for those beyond the usual ones
    static readonly TimeSpan longestGap = TimeSpan.FromSeconds(3); // between two frames, unless the machine slept

    public readonly Gpu Gpu;
    readonly ManualResetEventSlim closed = new(); // and everything saved
    bool focused = true, minimised, closing;
    DateTime lastFrame;

    public GameWindow(StartOptions options)
    {
        KeepMemory();
        var icon = Task.Run(() => Sprite.Need("mascot-face").ToBitmap(128)); // slow, as is opening the window: both at once
        unsafe { Raylib.SetTraceLogCallback(&Hear); }
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.VSyncHint | ConfigFlags.HiddenWindow);
        Raylib.InitWindow((int)Screen.Width, (int)Screen.Height, "Bravura Tanks");
        Raylib.ClearWindowState(ConfigFlags.VSyncHint); // asked for above, or this would not switch it off: the pace is our own
        Raylib.SetExitKey(KeyboardKey.Null);
        using (var picture = icon.Result) SetIcon(picture);
        WindowShape.Show(options.IsPlayed ? options.Size : Screen.Size);
        if (options.FullScreen) WindowShape.ToggleFullScreen();
        Raylib.PollInputEvents();
        TellSize();
        Gpu = new();
        SoundDevice.Open();
        Controls.CopyToClipboard = Raylib.SetClipboardText;
        Game.Device.OpenAddress = SystemOpener.Open;
    }

    static unsafe void SetIcon(SKBitmap picture)
    {
        Raylib.SetWindowIcon(new()
        {
            Data = (void*)picture.GetPixels(), Width = picture.Width,
            Height = picture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8
        });
    }

    public void Dispose()
    {
        SoundDevice.Close();
        Raylib.CloseWindow();
    }

    /// <summary>Runs the game until the window is closed, or until the pictures asked for are taken.</summary>
    public void Run(Shooting? shooting)
    {
        using PosixSignalRegistration? interrupt = shooting == null ? CloseAt(PosixSignal.SIGINT) : null,
            terminate = shooting == null ? CloseAt(PosixSignal.SIGTERM) : null,
            hangUp = shooting == null ? CloseAt(PosixSignal.SIGHUP) : null;
        if (shooting == null && Xlib.Display != 0) unsafe { Xlib.XSetIOErrorHandler(&CloseWithoutDisplay); }
        lastFrame = DateTime.UtcNow;
        var clock = Stopwatch.StartNew();
        double due = 0; // seconds on that clock
        while (!closing && !GameLoop.Quitting && shooting is not { Complete: true })
        {
            TellState(watched: shooting == null);
            if (shooting == null) TellSleep();
            bool keep = false;
            double now = clock.Elapsed.TotalSeconds;
            for (int i = 0; due <= now && !keep && MayCatchUp(i, clock.Elapsed.TotalSeconds - now); i++, due += Clock.FrameLength)
            {
                GameLoop.Frame();
                keep = shooting?.Due() ?? false;
            }
            if (due <= now) due = now + Clock.FrameLength;

            if (!minimised)
            {
                Gpu.Draw(Drawing.Record());
                if (keep) shooting!.Keep(Desktop.Gpu.Capture());
            }
            Raylib.EndDrawing(); // shows it and asks for input
            Heed();
            WaitUntil(clock, GameLoop.TargetFrameRate < 60 ? now + 1.0 / GameLoop.TargetFrameRate : due);
        }
        GameLoop.TellClosing();
        closed.Set();
    }

    /// <summary>At a logout, the display may be the first to end. X11 ends the program as soon as this returns.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int CloseWithoutDisplay(nint display)
    {
        GameLoop.TellClosing();
        return 0;
    }

    static bool MayCatchUp(int frames, double seconds) =>
        frames < MostFramesToCatchUp || Netplay.InRoom && frames < MostInMatch && seconds < LongestCatchUp;

    /// <summary>
    /// Ctrl+C, a shutdown and a closed terminal close the window as its cross does, to keep unsaved work. A second Ctrl+C ends it at once;
    /// the others need not be impatience: a terminal that closes, or a logout, sends two signals in a row.
    /// </summary>
    PosixSignalRegistration CloseAt(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = signal != PosixSignal.SIGINT || !GameLoop.Quitting;
        GameLoop.Quit();
        if (OperatingSystem.IsWindows() && signal != PosixSignal.SIGINT) closed.Wait(); // Windows ends the program as soon as this returns
    });

    /// <summary>To be called after each look for input: the next look forgets what this one has found.</summary>
    void Heed()
    {
        closing |= Raylib.WindowShouldClose();
        WindowInput.Tell();
    }

    /// <summary>Pictures are made as if somebody looked, even while another window has the focus.</summary>
    void TellState(bool watched)
    {
        if (Controls.Pressed(Key.F11)) WindowShape.ToggleFullScreen();
        bool now = Raylib.IsWindowMinimized();
        if (now != minimised) GameLoop.TellPaused(minimised = now);
        now = Raylib.IsWindowFocused();
        if (now != focused && watched)
        {
            focused = now;
            GameLoop.TellFocused(focused);
        }
        if (!minimised) TellSize();
    }

    /// <summary>A machine that wakes up may still show its lock screen, so a fight waits as after a lost focus.</summary>
    void TellSleep()
    {
        var (now, before) = (DateTime.UtcNow, lastFrame); // a stopwatch may stand still meanwhile
        lastFrame = now;
        if (now - before < longestGap || !focused) return;
        GameLoop.TellFocused(false);
        GameLoop.TellFocused(true);
    }

    static void TellSize()
    {
        if (WindowShape.Pixels is { X: > 0, Y: > 0 } size) Screen.Size = size;
    }

    /// <summary>Goes on listening meanwhile: a quick click can begin and end between two frames.</summary>
    void WaitUntil(Stopwatch clock, double due)
    {
        for (double left; (left = due - clock.Elapsed.TotalSeconds) > 0.0025;) // a sleep may last a little longer
        {
            Thread.Sleep(left > 0.006 ? 4 : 1);
            Raylib.PollInputEvents();
            Heed();
        }
        while (clock.Elapsed.TotalSeconds < due)
        {
            if (minimised) Thread.Sleep(1); // nobody sees an uneven pace, and a battery lasts longer
            else Thread.SpinWait(20);
        }
    }

    /// <summary>Without a graphics card everything is drawn in memory, which the system should not take back after each frame: twice as fast.</summary>
    static void KeepMemory()
    {
        const int trimThreshold = -1, topPad = -2, mapThreshold = -3; // the C library's numbers for its settings, all in bytes
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            mallopt(trimThreshold, 1 << 30);
            mallopt(topPad, 64 << 20);
            mallopt(mapThreshold, 1 << 30);
        }
        catch (EntryPointNotFoundException) { } // another C library
    }

    [DllImport("libc")]
    static extern int mallopt(int setting, int value);

    // GLFW's numbers: not ready, no platform; no OpenGL, not this version, not these colours
    static readonly string[] displayErrors = ["65537", "65550", "Failed to initialize GLFW"], openGlErrors = ["65542", "65543", "65545"];

    /// <summary>Without a display or OpenGL the window library would crash the program, so it ends here with a reason.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static unsafe void Hear(int level, sbyte* text, sbyte* arguments)
    {
        if (level < (int)TraceLogLevel.Warning) return;
        string line = Logging.GetLogMessage((nint)text, (nint)arguments);
        bool noDisplay = Array.Exists(displayErrors, line.Contains), noOpenGl = Array.Exists(openGlErrors, line.Contains);
        if ((noDisplay || noOpenGl) && !Raylib.IsWindowReady()) // later, one of these numbers only means an empty clipboard
        {
            string reason = noDisplay ? "There is no display to open a window on" : "There is no OpenGL 3.3 here to draw with";
            Refusal.Tell(reason + ". Pictures can be made without: ./play --headless --shot picture.png");
            Environment.Exit(3);
        }
        if (level >= (int)TraceLogLevel.Error) Log.Error(line);
    }
}
