namespace Bravura.Game;

/// <summary>Sprays fire for as long as it is told to.</summary>
public class FlamethrowerController(EnemyTankController? etc = null) : GunController(etc)
{
    public override WeaponTypes WeaponType => WeaponTypes.flamethrower;

    protected override float Interval => 0.05f;
    protected override float PlayersDamage => PlayerBalance.FlamethrowerDamageValues[UpgradeLevel];
    protected override bool NeedsWindup => !Profile.AutoAimEnabled; // the setting itself: UseAutoAim is always true in matches

    public override bool ActuallyPerformShot()
    {
        shooter.Recoil(); // in each frame, not only when a flame leaves
        if (IntervalPassed(lastTimeShot, 2 * CurrentInterval)) Sound.PlayFlamethrowerStartSound();
        Sound.onFireLoopingSoundController.Ping();
        return base.ActuallyPerformShot();
    }

    protected override void Fire(Vector3 barrel, float damage)
    {
        foreach (var direction in WeaponPerks.Directions(shooter.IsPlayer))
            Gameplay.objectPools.InitializeFlamethrowerProjectile(barrel, 5, 0.04f, shooter.Enemy, damage, direction);
    }

    protected override void Released()
    {
        if (shooter.IsPlayer) Effects.SpawnSmoke(shooter.GetBarrelPoint(), 1, 0);
    }
}
