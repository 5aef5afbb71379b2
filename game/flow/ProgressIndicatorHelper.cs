namespace Bravura.Game;

/// <summary>Makes the game easier for who loses and harder for who wins.</summary>
public static class ProgressIndicatorHelper
{
    public static float GetDamageMultiplier(bool noLogs = false) => 1;
}
