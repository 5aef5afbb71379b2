namespace Bravura.Game;

/// <summary>The device's way to pass a text on to friends.</summary>
public interface IShareSheet
{
    void Share(string text, string subject);
}

/// <summary>A computer has no such sheet: the text goes to the clipboard, and the player is told.</summary>
public class ClipboardShareSheet : IShareSheet
{
    public void Share(string text, string subject)
    {
        Controls.CopyToClipboard?.Invoke(text);
        Screens.Tell(Controls.CopyToClipboard == null ? "DeviceRefused" : "SharedToClipboard");
    }
}
