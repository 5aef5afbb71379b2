namespace Bravura.Game;

// The richer set (GlobalCommons.newParticleEffectsEnabled), which the tilted look always has. What only it shows comes also while
// effects are off.
public partial class EffectsSpawner
{
    const float FlatDepth = 10;

    static bool Richer => GlobalCommons.newParticleEffectsEnabled;

    // Every scene has these
    readonly ParticleSystemWrapper SwordHitMagicYellow, GoldCoinBlast, HealOnce, RicochetBounceEffect;
    readonly ParticleSystemWrapper NewSpawnerExplosionEffect, NewSpawnerSpawnEffect, BossDeathEffect;
    readonly ParticleSystemWrapper Smoke3DWhiteEffect, TracksSmoke3DWhiteEffect, CoinFountainEffect;
    readonly ParticleSystemWrapper SleevesBlasterPSEffect, SleevesCannonPSEffect, SleevesMachinegunPSEffect;
    readonly ParticleSystemWrapper SleevesMinigunPSEffect, SleevesShotgunPSEffect;

    EffectsSpawner()
    {
        SwordHitMagicYellow = Wrap(Templates.SwordHitMagicYellow);
        GoldCoinBlast = Wrap(Templates.GoldCoinBlast, scale: 8, speed: 0.5f);
        HealOnce = Wrap(Templates.HealOnce, scale: 2);
        RicochetBounceEffect = Wrap(Templates.RicochetBounceEffect);
        NewSpawnerExplosionEffect = Wrap(Templates.NewSpawnerExplosionEffect);
        NewSpawnerSpawnEffect = Wrap(Templates.NewSpawnerSpawnEffect, scale: 0.75f);
        BossDeathEffect = Wrap(Templates.BossDeathEffect, speed: 0.5f);
        Smoke3DWhiteEffect = Wrap(Templates.Smoke3DWhitePS);
        TracksSmoke3DWhiteEffect = Wrap(Templates.TracksSmoke3DWhitePS);
        CoinFountainEffect = Wrap(Templates.CoinFountainPS);
        SleevesBlasterPSEffect = Wrap(Templates.SleevesBlasterPS);
        SleevesCannonPSEffect = Wrap(Templates.SleevesCannonPS);
        SleevesMachinegunPSEffect = Wrap(Templates.SleevesMachinegunPS);
        SleevesMinigunPSEffect = Wrap(Templates.SleevesMinigunPS);
        SleevesShotgunPSEffect = Wrap(Templates.SleevesShotgunPS);
    }

    ParticleSystemWrapper Wrap(TemplateInfo template, float scale = 1, float speed = 1, bool byEmission = false, bool doNotQueue = false)
    {
        var wrapper = new ParticleSystemWrapper(template.Spawn().Need<ParticleSystem>(), byEmission, doNotQueue);
        wrapper.SetScale(scale);
        wrapper.SetParticleSystemsSimulationSpeed(speed);
        allParticleSystemWrappers.Add(wrapper);
        return wrapper;
    }

    /// <summary>
    /// In the tilted look, raises a point to the height at which shots fly, or so many times that. For pictures this only decides which
    /// covers which: they are drawn at the height of their layer.
    /// </summary>
    public static Vector3 ModifyCoordsForPerspectiveMode(Vector3 coords, float times = 1) => TiltedLook ? coords.AtZ(Tilt.Air * times) : coords;

    static void PlayIfRicher(ParticleSystemWrapper effect, Vector3 position, float lift = 1)
    {
        if (Richer) effect.Play(ModifyCoordsForPerspectiveMode(position.AtZ(FlatDepth), lift));
    }

    public void CreateNewSpawnerExplosionEffect(Vector3 position)
    {
        PlayIfRicher(NewSpawnerExplosionEffect, position);
        if (Richer) LightBlast(position);
    }

    public void CreateBossDeathEffect(Vector3 position) => PlayIfRicher(BossDeathEffect, position);
    public void CreateRicochetBounceEffect(Vector3 position) => PlayIfRicher(RicochetBounceEffect, position);
    public void CreateHealEffect(Vector3 position) => PlayIfRicher(HealOnce, position, lift: 2);

    public void CreateCoinsExplosionEffect(Vector3 point)
    {
        if (Richer) GoldCoinBlast.Play(point.AtZ(FlatDepth));
    }

    /// <param name="point">In pixels of the screen.</param>
    public void CreateUIClickEffect(Vector2 point)
    {
        if (Richer) SwordHitMagicYellow.Play(Camera.Main!.ScreenToFlat(point));
    }
}
