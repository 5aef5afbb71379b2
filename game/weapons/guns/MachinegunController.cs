namespace Bravura.Game;

/// <summary>The weapon that everybody begins with and that never runs dry.</summary>
public class MachinegunController(EnemyTankController? etc = null) : GunController(etc)
{
    public override WeaponTypes WeaponType => WeaponTypes.machinegun;
    public override bool BouncesCursor => true;

    protected override float Interval => shooter.IsPlayer ? PlayerBalance.MachinegunShootIntervals[UpgradeLevel] : 0.11f;
    protected override bool KeepsPace => shooter.IsPlayer;
    protected override float PlayersDamage => Mode == GameplayMode.SkirmishLevel
        ? PlayerBalance.MultiplayerGameBalance?.DamageFactor(WeaponType) ?? 1
        : 1;
    protected override float EnemysDamage => EnemiesBalance.GetEnemyDamage(WeaponType); // a boss's is no stronger
    protected override EffectsSpawner.SleeveType? Sleeve => EffectsSpawner.SleeveType.Machinegun;

    protected override void Fire(Vector3 barrel, float damage)
    {
        Effects.CreateShotFlareEffect(barrel);
        Sound.PlayMachinegunShotSound();
        Gameplay.objectPools.InitializeSimpleBullet(barrel, 10, 0.04f, shooter.Enemy, damage, BulletPathIndicatorController.BulletType.Machinegun);
    }

    protected override void Released() => CoolDown();
}
