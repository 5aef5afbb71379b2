using System.ComponentModel;
using System.Diagnostics;

namespace Bravura.Desktop;

/// <summary>Lets the system's browser or mail program show an address. It is never put into the text of a command, so it cannot hide one.</summary>
static class SystemOpener
{
    public static bool Open(string address)
    {
        ProcessStartInfo start = OperatingSystem.IsWindows() ? new(address) { UseShellExecute = true } // the registered program, no interpreter
            : new(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]);
        try
        {
            Process.Start(start)?.Dispose();
            return true;
        }
        catch (Win32Exception e)
        {
            Log.Info($"Nothing here opens addresses: {e.Message}");
            return false;
        }
    }
}
