namespace Bravura.Game;

public class MinigunController(EnemyTankController? etc = null) : GunController(etc)
{
    public override WeaponTypes WeaponType => WeaponTypes.minigun;

    protected override float Interval => 0.05f;
    protected override bool KeepsPace => shooter.IsPlayer;
    protected override float PlayersDamage => PlayerBalance.MinigunDamageValues[UpgradeLevel];
    protected override EffectsSpawner.SleeveType? Sleeve => EffectsSpawner.SleeveType.Minigun;

    protected override void Fire(Vector3 barrel, float damage)
    {
        if (shooter.IsPlayer) Effects.CreateShotFlareEffect(barrel);
        Sound.PlayMinigunShotSound();
        shooter.SpinBarrels();
        Gameplay.objectPools.InitializeSimpleBullet(barrel, 10, 0.04f, shooter.Enemy, damage, BulletPathIndicatorController.BulletType.Minigun);
    }

    protected override void Released() => CoolDown();
}
