namespace Bravura.Game;

/// <summary>The wave that a blast sends over the screen.</summary>
public static class WaveExploPostProcessing
{
    public static void ShowEffectAt(float x, float y) { }
}
