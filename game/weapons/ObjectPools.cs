using static Bravura.Game.BulletPathIndicatorController;
using static Bravura.Game.SimpleBullet;

namespace Bravura.Game;

/// <summary>The level's stores of bullets, flames, coins and flashes of light, used again and again.</summary>
public class ObjectPools
{
    public static bool USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_PLAYER, USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_ENEMY;

    readonly ObjectPool<FlamethrowerProjectile> flamethrowerBullets = new(Templates.flameProjectileTemplate, 50);
    readonly ObjectPool<PooledLightController> lights = new(Templates.flareLight, 1);
    readonly ObjectPool<SimpleBullet> simpleBullets = new(Templates.simpleBulletTemplate, 50);
    readonly ObjectPool<TripleBullet> tripleBullets = new(Templates.tripleBulletTemplate, 50);
    readonly ObjectPool<BonusController> coinBonuses = new(Templates.coinBonusTemplate, 50);
    readonly ObjectPool<BulletPathIndicatorController> bulletPathIndicators = new(Templates.BulletPathIndicator, 1);

    readonly List<LightSpawnTiming> lightSpawnTimings = [];
    int lastFrameInitedLight = -1;

    /// <summary>
    /// One shot of a gun: a bullet, and those that the player's perks add. In a match, or if the settings say so, it is a single tracer
    /// instead, which hits at once; perks add none to it.
    /// </summary>
    public void InitializeSimpleBullet(Vector3 position, float angleFix, float forceFix, EnemyTankController? etc, float bulletDamage,
        BulletType bulletType)
    {
        if (Mode == GameplayMode.SkirmishLevel || (etc == null ? USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_PLAYER : USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_ENEMY))
        {
            InitializeBulletPathIndicator(position, angleFix, etc, bulletDamage, bulletType);
            return;
        }
        foreach (var direction in WeaponPerks.Directions(playersShot: etc == null))
        {
            // Not a turn: shots to one side scatter more than usual, those to the other side less
            float spread = angleFix + direction switch { ShotDirection.Left => 10, ShotDirection.Right => -10, _ => 0 };
            SpawnBullet(position, spread, forceFix, etc, bulletDamage, direction);
        }
    }

    public void SpawnBullet(Vector3 position, float angleFix, float forceFix, EnemyTankController? etc, float bulletDamage, ShotDirection shotDirection) =>
        simpleBullets.GetPoolItem(position).Initialize(angleFix, forceFix, etc, bulletDamage, shotDirection);

    public void InitializeTripleBullet(Vector3 position, float angleFix, float forceFix, EnemyTankController? etc,
        float bulletDamage, ShotDirection shotDirection)
    {
        if (Mode == GameplayMode.SkirmishLevel) InitializeBulletPathIndicator(position, angleFix, etc, bulletDamage, BulletType.Triple);
        else tripleBullets.GetPoolItem(position).Initialize(angleFix, forceFix, etc, bulletDamage, shotDirection);
    }

    public void InitializeBulletPathIndicator(Vector3 position, float angleFix, EnemyTankController? etc, float bulletDamage, BulletType bulletType) =>
        bulletPathIndicators.GetPoolItem(position).Initialize(position, angleFix, etc, bulletDamage, bulletType);

    public void InitializeNetworkBulletPathIndicator(Vector2[] pathPoints, BulletType bulletType) =>
        bulletPathIndicators.GetPoolItem(pathPoints[0].AtZ(0)).Initialize(pathPoints, bulletType);

    public void InitializeFlamethrowerProjectile(Vector3 position, float angleFix, float forceFix,
        EnemyTankController? etc, float bulletDamage, ShotDirection shotDirection) =>
        flamethrowerBullets.GetPoolItem(position).Initialize(angleFix, forceFix, etc, bulletDamage, shotDirection);

    public void InitializeCoin(Vector3 position, BonusController.BonusType coinType) => coinBonuses.GetPoolItem(position).SetupCoin(coinType);

    /// <summary>A flash, white by default. Only the first request of a frame counts, even if it is refused for being too near a recent flash.</summary>
    public void InitializeLight(Vector3 position, Color? color, float initialIntensity, float range, float fadeOutDuration)
    {
        if (!GlobalCommons.VertexLightingEnabled || Clock.FrameNumber <= lastFrameInitedLight) return;
        lastFrameInitedLight = Clock.FrameNumber;
        lightSpawnTimings.RemoveAll(static timing => Clock.Time - timing.time > LightSpawnTiming.TIME_THRESHOLD);
        foreach (var timing in lightSpawnTimings)
            if (Vector2.Distance(timing.position, position.XY()) <= LightSpawnTiming.DISTANCE_THRESHOLD) return;
        Flash(position, color ?? Color.White, initialIntensity, range, fadeOutDuration);
        lightSpawnTimings.Add(new(Clock.Time, position.XY()));
    }

    /// <summary>Exempt from the limits of other flashes: the hit that caused the blast has usually made the only one of this frame.</summary>
    public void InitializeBlastLight(Vector3 position)
    {
        if (GlobalCommons.VertexLightingEnabled) Flash(position, EffectTones.Yellow, intensity: 5, range: 5, fadeOutDuration: 0.4f);
    }

    void Flash(Vector3 position, Color color, float intensity, float range, float fadeOutDuration) => lights.GetPoolItem(position)
        .Initialize(color, intensity * LightingSettings.lightAmountScatter, range * LightingSettings.lightAmountScatter, fadeOutDuration);

    public void ReturnLight(PooledLightController light) => lights.ReturnPoolItem(light);
    public void ReturnSimpleBullet(SimpleBullet bullet) => simpleBullets.ReturnPoolItem(bullet);
    public void ReturnTripleBullet(TripleBullet bullet) => tripleBullets.ReturnPoolItem(bullet);
    public void ReturnFlamethrowerProjectile(FlamethrowerProjectile flame) => flamethrowerBullets.ReturnPoolItem(flame);
    public void ReturnBulletPathIndicator(BulletPathIndicatorController tracer) => bulletPathIndicators.ReturnPoolItem(tracer);
    public void ReturnCoinBonus(BonusController coin) => coinBonuses.ReturnPoolItem(coin);
}
