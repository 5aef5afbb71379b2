using System.Runtime.InteropServices;

namespace Bravura.Desktop;

/// <summary>Why the game does not start. On Windows, whoever has clicked it has no terminal and is told in a box.</summary>
static class Refusal
{
    const int ErrorIcon = 0x10;

    public static void Tell(string reason)
    {
        Log.Error(reason);
        if (OperatingSystem.IsWindows() && GetConsoleWindow() == 0) MessageBoxW(0, reason, "Bravura Tanks", ErrorIcon);
    }

    [DllImport("kernel32")] static extern nint GetConsoleWindow();
    [DllImport("user32", CharSet = CharSet.Unicode)] static extern int MessageBoxW(nint owner, string text, string title, int kind);
}
