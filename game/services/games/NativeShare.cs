namespace Bravura.Game;

// TODO: sharing
/// <summary>Tells friends of the game through the device. A window has no such way yet.</summary>
public static class NativeShare
{
    public static bool IsCurrentPlatformSupported => false;
    public static void ShareGeneral() { }
}
