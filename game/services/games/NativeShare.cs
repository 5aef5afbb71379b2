namespace Bravura.Game;

/// <summary>Tells friends of the game through the device. A window has no such way yet.</summary>
public static class NativeShare
{
    public static bool IsCurrentPlatformSupported => false;
    public static void ShareGeneral() { }
}
