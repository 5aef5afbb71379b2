namespace Bravura.Game;

/// <summary>The golden tank's "weapon" does not shoot: the tank drops coins while the player is near and in sight.</summary>
public class GoldenTankWeaponController(EnemyTankController etc) : WeaponController
{
    const float coinsDispenseDistanceSquared = 16;
    const float secondsToDispense = 3;
    const int LeastCoins = 5; // at a time

    float coinsLeft = MoneyLootCounter.GetEnemyMoneyLoot(forSurvival: false) * 12;
    readonly float dispensePerSecond = MoneyLootCounter.GetEnemyMoneyLoot(forSurvival: false) * 12 / secondsToDispense;

    public override WeaponTypes WeaponType => WeaponTypes.gold;
    public override float MinimumPlayerDistanceWhileChasing => 22.5f; // it flees
    public override bool InstantlyForgetPlayerOnSightLoss => true;
    public override bool EligibleForDownwardsNoAmmoSelect => false;
    public override float EffectiveDistance => 100500;

    public override float Update(bool isShooting)
    {
        if (!etc.SeesPlayer || coinsLeft <= 0 || Clock.Scale == 0 || Gameplay.levelStateController.IsFreezeActive) return 0;
        var hull = etc.TankBase;
        if (Vector2.DistanceSquared(hull.Position2D, Player.TankBase.Position2D) > coinsDispenseDistanceSquared) return 0;
        int amount = Math.Max((int)MathF.Ceiling(Clock.Delta * dispensePerSecond), LeastCoins);
        BonusesSpawner.SpawnCoinsBonus(hull.Position, amount, increaseCoinCount: false);
        coinsLeft -= amount;
        return 0;
    }
}
