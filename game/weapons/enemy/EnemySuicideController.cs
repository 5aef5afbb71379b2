namespace Bravura.Game;

/// <summary>Fires nothing: its tank drives into the player and blows up.</summary>
public class EnemySuicideController : WeaponController
{
    public override WeaponTypes WeaponType => WeaponTypes.suicide;
    public override float MinimumPlayerDistanceWhileChasing => 0;
    public override bool EligibleForDownwardsNoAmmoSelect => false;
    public override float EffectiveDistance => 100500;
    public override float Update(bool isShooting) => 0;
}
