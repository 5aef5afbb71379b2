namespace Bravura.Game;

/// <summary>When and where a flash began. No other begins so near so soon.</summary>
public readonly record struct LightSpawnTiming(float time, Vector2 position)
{
    public const float TIME_THRESHOLD = 0.15f, DISTANCE_THRESHOLD = 0.25f;
}
