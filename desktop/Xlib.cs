using System.Runtime.InteropServices;

namespace Bravura.Desktop;

/// <summary>A connection of our own to X11, for the few things that the window library does not offer.</summary>
static unsafe class Xlib
{
    const string Library = "libX11.so.6";

    /// <summary>0 where there is no X11.</summary>
    public static readonly nint Display = OperatingSystem.IsLinux() && Environment.Is64BitProcess ? XOpenDisplay(null) : 0;

    public static nint Root => XDefaultRootWindow(Display);

    /// <summary>The number that stands for a name.</summary>
    public static nint Atom(string name) => XInternAtom(Display, name, onlyIfKnown: false);

    [DllImport(Library)] static extern nint XOpenDisplay(byte* name);
    [DllImport(Library)] static extern nint XDefaultRootWindow(nint display);
    [DllImport(Library)] static extern nint XInternAtom(nint display, string name, bool onlyIfKnown);
    [DllImport(Library)] public static extern int XFlush(nint display);
    [DllImport(Library)] public static extern int XFree(void* data);
    [DllImport(Library)] public static extern int XPending(nint display);
    [DllImport(Library)] public static extern int XNextEvent(nint display, void* it);
    [DllImport(Library)] public static extern int XGetEventData(nint display, void* it);
    [DllImport(Library)] public static extern void XFreeEventData(nint display, void* it);
    [DllImport(Library)] public static extern int XSendEvent(nint display, nint window, bool propagate, nint mask, void* it);
    [DllImport(Library)] public static extern nint XGetSelectionOwner(nint display, nint selection);
    [DllImport(Library)] public static extern int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out int count);

    [DllImport(Library)]
    public static extern int XGetWindowProperty(nint display, nint window, nint property, nint offset, nint length, bool delete, nint wantedType,
        out nint type, out int format, out nint count, out nint bytesLeft, out nint* values);

    [DllImport(Library)]
    public static extern delegate* unmanaged[Cdecl]<nint, void*, int> XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, void*, int> handler);

    [DllImport(Library)]
    public static extern delegate* unmanaged[Cdecl]<nint, int> XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
