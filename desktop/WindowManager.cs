using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Bravura.Desktop.Xlib;

namespace Bravura.Desktop;

/// <summary>Asks X11's window manager for a full screen. The window library's own would also change the monitor's mode.</summary>
static unsafe class WindowManager
{
    const int ClientMessage = 33, ToManager = 3 << 19, Toggle = 2, FromApplication = 1;

    static nint window;

    [StructLayout(LayoutKind.Sequential, Size = 192)] // as large as the largest event
    struct Request
    {
        public int Type;
        public nint Serial;
        public int Sent;
        public nint Display, Window, Subject;
        public int Bits;
        public nint Action, State, SecondState, Source;
    }

    /// <summary>To be called while our window is new and hidden: once shown, it lies inside a frame, not directly on the desktop.</summary>
    public static void FindWindow()
    {
        if (Display == 0 || XQueryTree(Display, Root, out _, out _, out nint* windows, out int count) == 0) return;
        var usual = XSetErrorHandler(&Ignore); // the usual one ends the program if a window has just closed
        for (int i = count - 1; i >= 0 && window == 0; i--)
            if (ProcessOf(windows[i]) == Environment.ProcessId) window = windows[i];
        XSetErrorHandler(usual);
        XFree(windows);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Ignore(nint display, void* error) => 0;

    static nint ProcessOf(nint other)
    {
        int failed = XGetWindowProperty(Display, other, Atom("_NET_WM_PID"), 0, 1, false, 0, out _, out _, out nint count, out _, out nint* values);
        if (failed != 0) return 0;
        nint process = count > 0 ? values[0] : 0;
        XFree(values);
        return process;
    }

    /// <summary>False if there is no window manager to ask.</summary>
    public static bool ToggleFullScreen()
    {
        if (window == 0 || XGetSelectionOwner(Display, Atom("WM_S0")) == 0) return false;
        var request = new Request
        {
            Type = ClientMessage, Window = window, Subject = Atom("_NET_WM_STATE"), Bits = 32,
            Action = Toggle, State = Atom("_NET_WM_STATE_FULLSCREEN"), Source = FromApplication,
        };
        XSendEvent(Display, Root, propagate: false, ToManager, &request);
        XFlush(Display);
        return true;
    }
}
