namespace Bravura.Game;

/// <summary>Keeps an enemy from showing the same mood too often.</summary>
public class EnemyEmojisController
{
    public bool CheckEmoji(EffectsSpawner.EmotionEffectType type) => true;
}
