namespace Bravura.Game;

/// <summary>A small objective that runs on across levels: so many of one kind.</summary>
public record LittleTarget(LittleTarget.TargetTypes targetType, int valueNeeded)
{
    public enum TargetTypes { CollectCoins, DestroySpawners, DestroyTanks, DestroyCrates, DestroyBricks, ExplodeBarrels, DestroyTowers }
}
