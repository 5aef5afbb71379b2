using System.Runtime.InteropServices;
using static Bravura.Desktop.Xlib;

namespace Bravura.Desktop;

/// <summary>Counts the presses of the mouse buttons in X11 itself. The window library only compares what is down between two looks,
/// and so misses a click that begins and ends while a frame is drawn.</summary>
static unsafe class QuickClicks
{
    const int AllMice = 1, GenericEvent = 35, RawPress = 15, LeftButton = 1, RightButton = 3;

    static readonly bool listening = Listen();

    [StructLayout(LayoutKind.Sequential)]
    struct Selection
    {
        public int Device, Length;
        public byte* Mask;
    }

    [StructLayout(LayoutKind.Sequential, Size = 192)] // as large as the largest event
    struct Event
    {
        public int Type;
        public nint Serial;
        public int Sent;
        public nint Display;
        public int Extension, Kind;
        public uint Cookie;
        public RawButton* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct RawButton
    {
        [FieldOffset(56)] public int Button;
    }

    /// <summary>How often each button went down since the last call, anywhere on the desktop.</summary>
    public static (int Left, int Right) Count()
    {
        if (OperatingSystem.IsWindows()) return WindowsClicks.Count();
        int left = 0, right = 0;
        while (listening && XPending(Display) > 0)
        {
            Event it;
            XNextEvent(Display, &it);
            if (it.Type != GenericEvent || XGetEventData(Display, &it) == 0) continue;
            if (it.Kind == RawPress && it.Data->Button == LeftButton) left++;
            if (it.Kind == RawPress && it.Data->Button == RightButton) right++;
            XFreeEventData(Display, &it);
        }
        return (left, right);
    }

    static bool Listen()
    {
        try
        {
            int major = 2, minor = 2; // older ones hear nothing while another program holds the mouse
            if (Display == 0 || XIQueryVersion(Display, &major, &minor) != 0) return false;
            byte* mask = stackalloc byte[4] { 0, 1 << (RawPress - 8), 0, 0 };
            var selection = new Selection { Device = AllMice, Length = 4, Mask = mask };
            XISelectEvents(Display, Root, &selection, 1);
            XFlush(Display);
            return true;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            return false; // then quick clicks get lost, but only on slow machines
        }
    }

    [DllImport("libXi.so.6")] static extern int XIQueryVersion(nint display, int* major, int* minor);
    [DllImport("libXi.so.6")] static extern int XISelectEvents(nint display, nint window, Selection* selections, int count);
}
