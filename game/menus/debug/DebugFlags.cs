namespace Bravura.Game;

/// <summary>Switches for those who work on the game. They last until the program ends.</summary>
public static class DebugFlags
{
    public static bool disableEmojis;
    public static bool invisiblePlayer;
    public static bool invulnerablePlayer;  // has no effect: only its own button reads it
    public static bool disableVisionCovers; // works in developer mode only
    public static bool drawEnemiesPath;     // works in developer mode only
    /// <summary>Hides the display over a level, for clean pictures.</summary>
    public static bool assetCreationMode;
    public static bool hideAnalogPointers, hideAutoaimPointer;
    public static bool enableDebugButtons;
    /// <summary>Keeps the game in its flat look. The remote settings overwrite it.</summary>
    public static bool disable3D;

    public static void PrepareForAssetsCreationMode()
    {
        disableEmojis = assetCreationMode = hideAnalogPointers = hideAutoaimPointer = enableDebugButtons = true;
        Profile.EngineSoundEnabled = Profile.ScreenFlashesEnabled = Profile.ShowGamePads = false;
    }
}
