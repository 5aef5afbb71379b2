namespace Bravura.Game;

/// <summary>Makes pickups appear.</summary>
public static class BonusesSpawner
{
    public static void SpawnRandomBonus(Vector3 position, List<BonusController.BonusType>? typesList = null) { }
    public static void SpawnSpecificBonus(Vector3 position, BonusController.BonusType type) { }
    public static void SpawnCoinsBonus(Vector3 position, int moneyEquivalent, bool increaseCoinCount) { }
}
