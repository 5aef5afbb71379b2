namespace Bravura.Game;

/// <summary>A small objective that runs on across levels: to collect or destroy so many things of one kind.</summary>
public record LittleTarget(LittleTarget.TargetTypes targetType, int valueNeeded)
{
    // Each has a row in LittleTargetsTracker, words in CurrentTargetDisplayController and, in this order, a picture in Sprites
    public enum TargetTypes { CollectCoins, DestroySpawners, DestroyTanks, DestroyCrates, DestroyBricks, ExplodeBarrels, DestroyTowers }
}
