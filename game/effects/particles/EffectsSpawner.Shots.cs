namespace Bravura.Game;

// Shots and what they hit
public partial class EffectsSpawner
{
    ParticleSystem shotFlareParticleSystem = null!, BulletHitSparksEffectParticleSystem = null!, hitEffectParticleSystem = null!;
    ParticleSystem bulletDisappearParticleSystem = null!, railgunEffectParticleSystem = null!, torchFlameParticleSystem = null!, fireHitParticleSystem = null!;
    ParticleSystem bulletSleevesMachinegunParticleSystem = null!, bulletSleevesMinigunParticleSystem = null!, bulletSleevesShotgunParticleSystem = null!;
    ParticleSystem bulletSleevesCannonParticleSystem = null!, bulletSleevesBlasterParticleSystem = null!;

    public void CreateShotFlareEffect(Vector3 position) => Show(shotFlareParticleSystem, position, 1);

    /// <summary>A spent shell flies off to the right.</summary>
    public void SpawnProjectileSleevesEffect(SceneObject transform, SleeveType sleeveType)
    {
        if (DisableEffects) return;
        var (flat, tilted) = sleeveType switch
        {
            SleeveType.Machinegun => (bulletSleevesMachinegunParticleSystem, SleevesMachinegunPSEffect),
            SleeveType.Minigun => (bulletSleevesMinigunParticleSystem, SleevesMinigunPSEffect),
            SleeveType.Shotgun => (bulletSleevesShotgunParticleSystem, SleevesShotgunPSEffect),
            SleeveType.Cannon => (bulletSleevesCannonParticleSystem, SleevesCannonPSEffect),
            SleeveType.Blaster => (bulletSleevesBlasterParticleSystem, SleevesBlasterPSEffect),
            _ => throw new ArgumentException("unknown sleeve type"),
        };
        float right = transform.Rotation - 90;
        if (TiltedLook) tilted.Emit(transform.Position, 1, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, right * Angles.Radians));
        else
        {
            flat.Owner.Rotation = right;
            Emit(flat, transform.Position, 1);
        }
    }

    public void SpawnBulletHitSparksEffect(Vector3 coords) => Show(BulletHitSparksEffectParticleSystem, coords, Dice.Range(2, 5));

    public void CreateHitEffect(Vector3 coords) => Show(hitEffectParticleSystem, coords, 1);

    public void SpawnBulletDisappearEffect(Vector3 coords) => Show(bulletDisappearParticleSystem, coords, 1);

    public void CreateBeamSparkEffect(Vector3 coords, Color color)
    {
        if (DisableEffects) return;
        railgunEffectParticleSystem.StartTint = color;
        Emit(railgunEffectParticleSystem, coords, 1);
    }

    public void SpawnFireTorchEffect(Vector3 coords) => Show(torchFlameParticleSystem, coords, 1);

    public void SpawnFireHitEffect(Vector3 coords, int count = 1) => Show(fireHitParticleSystem, coords, 1);
}
