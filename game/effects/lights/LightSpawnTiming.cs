namespace Bravura.Game;

/// <summary>When and where a flash began. For TIME_THRESHOLD seconds no other may begin within DISTANCE_THRESHOLD of it.</summary>
public readonly record struct LightSpawnTiming(float time, Vector2 position)
{
    public const float TIME_THRESHOLD = 0.15f, DISTANCE_THRESHOLD = 0.25f;
}
