using static Bravura.Game.EffectsSpawner;

namespace Bravura.Game;

/// <summary>
/// All effects of a level, a few rows every two seconds; along a row the same effect is older and older, so that one picture tells its
/// whole story: "./play --scene EffectsSheet --headless --seconds 1.2 --shot sheet.png", the next page after 3.2.
/// </summary>
sealed class EffectsSheet : Component
{
    const float PageLength = 2, Shown = 1.2f; // seconds
    const int Rows = 4;
    static readonly float[] ages = [0.035f, 0.085f, 0.15f, 0.25f, 0.4f, 0.65f, 1];
    static readonly string[] grounds = ["floor-summer", "floor-desert", "floor-winter"];

    static readonly Action<EffectsSpawner, Vector3>[] all =
    [
        (effects, at) =>
        {
            effects.SpawnExplosionDecal(at);
            effects.CreateExplosionEffect(at, 1, false, true, 1);
        },
        (effects, at) =>
        {
            effects.CreateExplosionEffect(at, 1, false, true, 1);
            effects.CreateTankExplodedEffect(at);
        },
        (effects, at) => effects.CreateExplosionEffect(at, 1, false, false, 1),
        (effects, at) =>
        {
            effects.CreateExplosionEffect(at, 1, false, true, 1);
            effects.CreateSpawnerExplodedEffect(at);
        },
        (effects, at) => effects.SpawnWallShards(at),
        (effects, at) => effects.SpawnHarderWallShards(at),
        (effects, at) => effects.SpawnSpecialWallShards(at),
        (effects, at) => effects.SpawnCrateShards(at),
        (effects, at) => effects.SpawnSmoke(at, 6, 0.4f),
        (effects, at) => effects.CreateDarkSmokeEffect(at, 3, 0.3f),
        (effects, at) => effects.SpawnMissileLaunchSmokeParticles(at, Quaternion.Identity),
        (effects, at) => effects.CreateTracksDirtEffect(at),
        (effects, at) => effects.CreateShotFlareEffect(at),
        (effects, at) => effects.CreateHitEffect(at),
        (effects, at) => effects.SpawnBulletHitSparksEffect(at),
        (effects, at) => effects.SpawnBulletDisappearEffect(at),
        (effects, at) => effects.SpawnFireTorchEffect(at),
        (effects, at) =>
        {
            for (int i = 0; i < 5; i++) effects.SpawnFireHitEffect(at);
        },
        (effects, at) =>
        {
            for (int i = 0; i < 10; i++) effects.CreateBeamSparkEffect(at + new Vector3(0, i * 0.1f - 0.5f, 0), Color.Parse("#4a86f0"));
        },
        (effects, at) => effects.CreateSpawnerSpawnEffect(at, ignoreChecks: true),
        (effects, at) => Sleeves(effects, at, SleeveType.Machinegun, SleeveType.Shotgun),
        (effects, at) => Sleeves(effects, at, SleeveType.Cannon, SleeveType.Blaster),
        (effects, at) => effects.CreateLeavesFallEffect(at, TileMap.TilesType.SummerTiles),
        (effects, at) => effects.SpawnCoinFlyoffEffect(at, BonusController.BonusType.goldenCoinBonus),
        (effects, at) => effects.CreateFlareEffect(at),
        (effects, at) => effects.SpawnOverUIFlare(at),
        (effects, at) => effects.SpawnOverUICoinFlyoffEffect(at, 0.3f),
        (effects, at) => effects.SpawnCoinFlyoffEffect(at, BonusController.BonusType.bronzeCoinBonus),
        (_, at) => Emit(at, 1, Templates.exclamationParticleSystemEffect),
        (_, at) => Emit(at, 1, Templates.questionParticleSystemEffect),
        (_, at) => Emit(at, 1, Templates.OverUIHPBarFlyoffParticleSystemEffect, Templates.OverUIAmmoBarFlyoffParticleSystemEffect),
        (_, at) => Emit(at, 4, Templates.PrizeCoinPickupParticleSystemEffect, Templates.UpgradeAvailableFalloffParticleSystemEffect),
        (_, at) => Emit(at, 100, Templates.LevelCompleteFireworks),
        (_, at) => Emit(at, 100, Templates.PurchaseParticleSystemEffect),
        (_, at) => Emit(at, 8, Templates.WireSparkParticleSystemEffect),
        (_, at) => Emit(at, 1, Templates.threedotsParticleSystemEffect),

        // The richer set, each under its plain form if it has one
        (effects, at) => effects.CreateExplosionEffect(at, 1, false, true, 1),
        Richer((effects, at) => effects.CreateExplosionEffect(at, 1, false, true, 1)),
        (effects, at) => effects.CreateSpawnerSpawnEffect(at, ignoreChecks: true),
        Richer((effects, at) => effects.CreateSpawnerSpawnEffect(at, ignoreChecks: true)),
        Richer((effects, at) => effects.ProcessDestructableObstacleDestructionEffect(at)),
        Richer((effects, at) => effects.CreateRicochetBounceEffect(at)),
        Richer((effects, at) => effects.CreateHealEffect(at)),
        Richer((effects, at) => effects.CreateUIClickEffect(Camera.Main!.FlatToScreen(at))),
        Richer((effects, at) => effects.CreateNewSpawnerExplosionEffect(at)),
        Richer((effects, at) => effects.CreateSmileyEffect(at)),
        Richer((effects, at) => effects.CreateBossDeathEffect(at)),
        Richer((effects, at) => effects.CreateExclamationMarkEffect(at)),
        (_, at) => Emit(at, 1, Templates.FireworkBlue),
        (_, at) => Emit(at, 1, Templates.FireworkRed),
        (_, at) => Emit(at, 1, Templates.ConfettiBlastRainbow),
        Richer((effects, at) => effects.CreateCoinsExplosionEffect(at)),
    ];

    static Action<EffectsSpawner, Vector3> Richer(Action<EffectsSpawner, Vector3> show) => (effects, at) =>
    {
        GlobalCommons._newParticleEffectsEnabled = true;
        show(effects, at);
        GlobalCommons._newParticleEffectsEnabled = false;
    };

    /// <summary>Emits particles of these templates directly, without the effects spawner.</summary>
    static void Emit(Vector3 at, int count, params TemplateInfo[] templates)
    {
        foreach (var template in templates)
        {
            var effect = template.Spawn(at);
            effect.Scale = 0.6f;
            effect.Need<ParticleSystem>().Emit(count);
            effect.Add(new SimpleParticleEffectManager());
        }
    }

    static void Sleeves(EffectsSpawner effects, Vector3 at, params SleeveType[] types)
    {
        var turret = new SceneObject();
        turret.Position = at;
        foreach (var type in types) effects.SpawnProjectileSleevesEffect(turret, type);
    }

    [Scene("EffectsSheet")]
    static IEnumerable<SceneObject> Build()
    {
        yield return new("Camera") { new Camera() };
        yield return new("Sheet") { new EffectsSheet() };
        for (int y = -5; y <= 5; y++)
            for (int x = -9; x <= 9; x++)
                yield return new("Tile", x: x * GlobalCommons.GRID_SIZE, y: y * GlobalCommons.GRID_SIZE)
                {
                    new SpriteRenderer($"{grounds[(y + 6) / 3 % 3]}-{1 + (x * 7 + y * 3 + 700) % 9}") { Layer = SortingLayers.Floor },
                };
    }

    EffectsSpawner effects = null!;
    float time;

    protected override void Started() => effects = new(EffectsSpawnerPreset.GameplayNoWeather);

    protected override void Update()
    {
        effects.Update();
        float before = time;
        time += Clock.Delta;
        int page = (int)(time / PageLength);
        if (page != (int)(before / PageLength))
            foreach (var decal in Stage.All<DisappearingDecal>()) decal.Owner.Destroy();
        for (int column = 0; column < ages.Length; column++)
        {
            float start = page * PageLength + Shown - ages[column];
            if (before >= start || time < start) continue;
            for (int row = 0; row < Rows; row++)
                all[(page * Rows + row) % all.Length](effects, new((column - 3) * 2.5f, 3.6f - row * 2.45f, 0));
        }
    }
}
