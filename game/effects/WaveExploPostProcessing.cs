namespace Bravura.Game;

/// <summary>The wave that a great blast sends over the whole picture: one at a time in the app, for 0.6 seconds of real time.</summary>
public class WaveExploPostProcessing : Component
{
    const float GrowthPerSecond = 0.25f, LargestRadius = 0.15f, StartAmplitude = 0.05f, LossPerSecond = 0.083333f; // in screen heights

    static int effectsCount;

    Vector2 WorldCenter;

    /// <summary>Dropped while another wave runs, while effects are off, and if the player does not like it.</summary>
    public static void ShowEffectAt(float x, float y)
    {
        if (effectsCount > 0 || EffectsSpawner.disableEffects || !Profile.FancyExplosionsEffectEnabled) return;
        Camera.Main!.Owner.Add(new WaveExploPostProcessing()).StartIt(new(x, y));
        effectsCount++;
    }

    /// <summary>For each new scene: a wave that was still running has gone with the old camera.</summary>
    public static void ResetEffectsCount() => effectsCount = 0;

    void StartIt(Vector2 center)
    {
        WorldCenter = center;
        UpdateCenter();
        (ScreenWave.Radius, ScreenWave.Amplitude) = (0, StartAmplitude);
    }

    /// <summary>It stays on its place in the world while the camera moves.</summary>
    void UpdateCenter() => ScreenWave.Center = Camera.Main!.WorldToScreen(WorldCenter.AtZ(0)) / Screen.Size;

    protected override void Update()
    {
        UpdateCenter();
        ScreenWave.Radius += GrowthPerSecond * Clock.UnscaledDelta;
        ScreenWave.Amplitude = MathF.Max(0, ScreenWave.Amplitude - LossPerSecond * Clock.UnscaledDelta);
        if (ScreenWave.Radius < LargestRadius) return;
        effectsCount--;
        Remove();
    }

    protected override void Deactivated() => (ScreenWave.Radius, ScreenWave.Amplitude) = (0, 0);

    /// <summary>The other players of a match see it too.</summary>
    public static void ShowEffectForAll(Vector2 center)
    {
        ShowEffectAt(center.X, center.Y);
        Session?.RaiseWaveEffectEvent(center);
    }
}
