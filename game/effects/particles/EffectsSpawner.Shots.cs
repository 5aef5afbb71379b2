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
        var sleeves = sleeveType switch
        {
            SleeveType.Machinegun => bulletSleevesMachinegunParticleSystem,
            SleeveType.Minigun => bulletSleevesMinigunParticleSystem,
            SleeveType.Shotgun => bulletSleevesShotgunParticleSystem,
            SleeveType.Cannon => bulletSleevesCannonParticleSystem,
            SleeveType.Blaster => bulletSleevesBlasterParticleSystem,
            _ => throw new ArgumentException("unknown sleeve type"),
        };
        sleeves.Owner.Rotation = transform.Rotation - 90;
        Emit(sleeves, transform.Position, 1);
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
