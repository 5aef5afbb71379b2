namespace Bravura.Game;

/// <summary>Web pages and mails, which other programs show.</summary>
public static class Addresses
{
    /// <summary>Where players write to. The settings overwrite it; without one, the mail buttons are hidden.</summary>
    public static string SupportMail = "";

    /// <summary>Hands an http, https or mailto address to the system. All else is refused, since addresses come from settings and
    /// servers. If nothing opens, the player is told.</summary>
    public static bool Open(string address)
    {
        bool opened = Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" or "mailto"
            && Device.OpenAddress?.Invoke(uri.AbsoluteUri) == true;
        if (!opened) Screens.Tell("DeviceRefused");
        return opened;
    }

    /// <summary>The page that the settings name, or else our own few words.</summary>
    public static void OpenPrivacyPolicy()
    {
        if (GlobalCommons.PrivacyPolicyURL != "") Open(GlobalCommons.PrivacyPolicyURL);
        else NoticeController.ShowPrivacy();
    }
}
