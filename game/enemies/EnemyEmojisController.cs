namespace Bravura.Game;

/// <summary>Keeps one enemy from showing the same mood too often.</summary>
public class EnemyEmojisController
{
    const float EmoticonTimeout = 5; // seconds

    readonly Dictionary<EffectsSpawner.EmotionEffectType, float> _emoticonTimestamps = [];

    /// <summary>May it show this mood now? If so, that counts as shown.</summary>
    public bool CheckEmoji(EffectsSpawner.EmotionEffectType type)
    {
        if (_emoticonTimestamps.TryGetValue(type, out float last) && Clock.Time - last < EmoticonTimeout) return false;
        _emoticonTimestamps[type] = Clock.Time;
        return true;
    }
}
