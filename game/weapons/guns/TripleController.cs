namespace Bravura.Game;

/// <summary>Three shots at a time, spread like a fan.</summary>
public class TripleController(EnemyTankController? etc = null) : GunController(etc)
{
    public override WeaponTypes WeaponType => WeaponTypes.triple;

    protected override float Interval => 0.05f;
    protected override float PlayersDamage => PlayerBalance.TripleDamageValues[UpgradeLevel];
    protected override EffectsSpawner.SleeveType? Sleeve => EffectsSpawner.SleeveType.Blaster;

    protected override void Fire(Vector3 barrel, float damage)
    {
        if (shooter.IsPlayer) Effects.CreateShotFlareEffect(barrel);
        Sound.PlayBlasterShotSound();
        shooter.SpinBarrels();
        foreach (var direction in WeaponPerks.Directions(shooter.IsPlayer))
            for (int i = 0; i < 3; i++) Gameplay.objectPools.InitializeTripleBullet(barrel, 5, 0.04f, shooter.Enemy, damage, direction);
    }

    protected override void Released()
    {
        Sound.PlaySleeveFallSound();
        if (shooter.IsPlayer) Effects.SpawnSmoke(shooter.GetBarrelPoint(), 1, 0);
    }
}
