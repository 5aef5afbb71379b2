using System.Runtime.InteropServices;

namespace Bravura.Desktop;

/// <summary>Counts the presses of the mouse buttons in X11 itself. The window library only compares what is down between two looks,
/// and so misses a click that begins and ends while a frame is drawn.</summary>
static unsafe class QuickClicks
{
    const int AllMice = 1, GenericEvent = 35, RawPress = 15, LeftButton = 1, RightButton = 3;

    static readonly nint display = Connect();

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
        int left = 0, right = 0;
        while (display != 0 && XPending(display) > 0)
        {
            Event it;
            XNextEvent(display, &it);
            if (it.Type != GenericEvent || XGetEventData(display, &it) == 0) continue;
            if (it.Kind == RawPress && it.Data->Button == LeftButton) left++;
            if (it.Kind == RawPress && it.Data->Button == RightButton) right++;
            XFreeEventData(display, &it);
        }
        return (left, right);
    }

    static nint Connect()
    {
        if (!OperatingSystem.IsLinux() || !Environment.Is64BitProcess) return 0;
        try
        {
            nint display = XOpenDisplay(null);
            int major = 2, minor = 2; // older ones hear nothing while another program holds the mouse
            if (display == 0 || XIQueryVersion(display, &major, &minor) != 0) return 0;
            byte* mask = stackalloc byte[4] { 0, 1 << (RawPress - 8), 0, 0 };
            var selection = new Selection { Device = AllMice, Length = 4, Mask = mask };
            XISelectEvents(display, XDefaultRootWindow(display), &selection, 1);
            XFlush(display);
            return display;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            return 0; // only slow machines miss it
        }
    }

    [DllImport("libX11.so.6")] static extern nint XOpenDisplay(byte* name);
    [DllImport("libX11.so.6")] static extern nint XDefaultRootWindow(nint display);
    [DllImport("libX11.so.6")] static extern int XFlush(nint display);
    [DllImport("libX11.so.6")] static extern int XPending(nint display);
    [DllImport("libX11.so.6")] static extern int XNextEvent(nint display, Event* it);
    [DllImport("libX11.so.6")] static extern int XGetEventData(nint display, Event* it);
    [DllImport("libX11.so.6")] static extern void XFreeEventData(nint display, Event* it);
    [DllImport("libXi.so.6")] static extern int XIQueryVersion(nint display, int* major, int* minor);
    [DllImport("libXi.so.6")] static extern int XISelectEvents(nint display, nint window, Selection* selections, int count);
}
