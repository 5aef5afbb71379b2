using System.Runtime.InteropServices;

namespace Bravura.Desktop;

/// <summary><see cref="QuickClicks"/> on Windows, which shows us each message of the mouse before the window library gets it.</summary>
static unsafe class WindowsClicks
{
    const int MouseHook = 7, Delivered = 0, LeftDown = 0x201, RightDown = 0x204;

    static nint hook;
    static (int Left, int Right) clicks;

    /// <summary>On the window's thread only.</summary>
    public static (int Left, int Right) Count()
    {
        if (hook == 0) hook = SetWindowsHookExW(MouseHook, &Hear, module: 0, GetCurrentThreadId());
        var counted = clicks;
        clicks = default;
        return counted;
    }

    [UnmanagedCallersOnly]
    static nint Hear(int occasion, nint message, nint details)
    {
        if (occasion == Delivered && message == LeftDown) clicks.Left++;
        if (occasion == Delivered && message == RightDown) clicks.Right++;
        return CallNextHookEx(hook, occasion, message, details);
    }

    [DllImport("kernel32")] static extern int GetCurrentThreadId();
    [DllImport("user32")] static extern nint SetWindowsHookExW(int kind, delegate* unmanaged<int, nint, nint, nint> hear, nint module, int thread);
    [DllImport("user32")] static extern nint CallNextHookEx(nint hook, int occasion, nint message, nint details);
}
