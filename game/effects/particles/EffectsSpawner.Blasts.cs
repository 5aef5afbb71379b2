namespace Bravura.Game;

// Blasts, wreckage and smoke
public partial class EffectsSpawner
{
    const float SmokeShift = 0.25f, SmallestScatter = 0.01f;

    ParticleSystem ExplosionEffect_DarkSmokeParticleSystem = null!, ExplosionEffect_FlashParticleSystem = null!, ExplosionEffect_SparksParticleSystem = null!;
    ParticleSystem enemyExplosion1ParticleSystem = null!, explodedSpawnerParticleSystem = null!;
    ParticleSystem wallShardParticleSystem = null!, harderWallShardParticleSystem = null!,
        specialWallShardParticleSystem = null!, crateShardParticleSystem = null!;
    ParticleSystem smokeEffectParticleSystem = null!, darkSmokeParticleSystem = null!,
        MissileLaunchSmokeParticleSystem = null!, tracksDirtParticleSystem = null!;
    ParticleSystemWrapper explosionRoundFireParticleSystem = null!, smokeExplosionWhiteParticleSystem = null!,
        smokeBurstWhiteParticleSystem = null!;

    /// <summary>Silent too while effects are off.</summary>
    public void CreateExplosionEffect(Vector3 coords, float radius, bool playSound, bool spawnDarkSmoke, float explosionSoundVolume)
    {
        if (DisableEffects) return;
        if (Richer) explosionRoundFireParticleSystem.Play(ModifyCoordsForPerspectiveMode(coords));
        else
        {
            if (spawnDarkSmoke) Emit(ExplosionEffect_DarkSmokeParticleSystem, coords, 6);
            Emit(ExplosionEffect_FlashParticleSystem, coords, 1);
            Emit(ExplosionEffect_SparksParticleSystem, coords, 10);
        }
        LightBlast(coords);
        if (playSound) Sound.PlayExplosionSound(explosionSoundVolume);
    }

    static void LightBlast(Vector3 coords) => GameplayCommons.instance?.objectPools.InitializeBlastLight(coords);

    public void CreateTankExplodedEffect(Vector3 coords) => Show(enemyExplosion1ParticleSystem, coords, Dice.Range(2, 5));

    /// <param name="count">5 if none is told.</param>
    public void CreateSpawnerExplodedEffect(Vector3 coords, int count = 0) => Show(explodedSpawnerParticleSystem, coords, count > 0 ? count : 5);

    public void ProcessDestructableObstacleDestructionEffect(Vector3 position)
    {
        if (Richer)
        {
            smokeExplosionWhiteParticleSystem.Play(ModifyCoordsForPerspectiveMode(position));
            return;
        }
        SpawnSmoke(position, 2, 0.3f);
        CreateDarkSmokeEffect(position, 3, 0.3f);
        CreateSpawnerSpawnEffect(position);
    }

    public void SpawnWallShards(Vector3 coords) => SpawnShards(wallShardParticleSystem, coords);
    public void SpawnHarderWallShards(Vector3 coords) => SpawnShards(harderWallShardParticleSystem, coords);
    public void SpawnSpecialWallShards(Vector3 coords) => SpawnShards(specialWallShardParticleSystem, coords);
    public void SpawnCrateShards(Vector3 coords) => SpawnShards(crateShardParticleSystem, coords);

    void SpawnShards(ParticleSystem shards, Vector3 coords) => Show(shards, coords, 5);

    /// <summary>Scorched ground; the newest mark covers the older ones.</summary>
    public void SpawnExplosionDecal(Vector3 coords)
    {
        if (!DisableEffects) Templates.explosionDecalTemplate.Spawn(coords.AtZ(0)).Scale = Dice.Range(0.75f, 1f);
    }

    // --- smoke ---

    public void SpawnSmoke(Vector3 coords, int count, float scatterRadius)
    {
        if (DisableEffects) return;
        coords += new Vector3(Dice.Range(-SmokeShift, SmokeShift), Dice.Range(-SmokeShift, SmokeShift), 0);
        if (TiltedLook) Smoke3DWhiteEffect.Emit(ModifyCoordsForPerspectiveMode(coords), 1);
        else EmitScattered(smokeEffectParticleSystem, coords, count, scatterRadius);
    }

    public void CreateDarkSmokeEffect(Vector3 coords, int count, float scatterRadius)
    {
        if (!DisableEffects) EmitScattered(darkSmokeParticleSystem, coords, count, scatterRadius);
    }

    static void EmitScattered(ParticleSystem smoke, Vector3 coords, int count, float scatterRadius)
    {
        smoke.Radius = Math.Max(scatterRadius, SmallestScatter);
        Emit(smoke, coords, count);
    }

    /// <summary>Also while effects are off.</summary>
    public void PlaySmokeBurstWhiteParticleSystem(Vector3 position, Quaternion rotation) => smokeBurstWhiteParticleSystem.Play(position, rotation);

    /// <summary>Smoke leaves against the direction in which the rotation looks up: out of the back of a rocket.</summary>
    public void SpawnMissileLaunchSmokeParticles(Vector3 coords, Quaternion rotation)
    {
        if (DisableEffects) return;
        MissileLaunchSmokeParticleSystem.Owner.Orientation = rotation;
        Emit(MissileLaunchSmokeParticleSystem, coords, 5);
    }

    public void CreateTracksDirtEffect(Vector3 coords)
    {
        if (DisableEffects) return;
        if (TiltedLook) TracksSmoke3DWhiteEffect.Emit(coords, 1);
        else Emit(tracksDirtParticleSystem, coords, 1);
    }

    /// <summary>Of a hull that turns, from the two corners that grind most: those behind or, in a sharp turn, one behind and one in front.</summary>
    /// <param name="turn">Degrees that are left to turn.</param>
    /// <param name="reach">From the middle of the hull to its corners.</param>
    public void SpawnTracksDirt(SceneObject hull, float turn, float reach = 0.5f)
    {
        if (MathF.Abs(turn) <= 0.001f) return;
        var (one, other) = MathF.Abs(turn) <= 90 ? (-135, -45) : turn < 0 ? (-135, 45) : (135, -45);
        CreateTracksDirtEffect(hull.Position + (hull.Right.Rotate(one) * reach).AtZ(0));
        CreateTracksDirtEffect(hull.Position + (hull.Right.Rotate(other) * reach).AtZ(0));
    }
}
