using static Bravura.Game.SimpleBullet;

namespace Bravura.Game;

/// <summary>The level's stores of bullets, flames and coins, used again and again.</summary>
public class ObjectPools
{
    public static bool USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_PLAYER, USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_ENEMY;

    readonly ObjectPool<FlamethrowerProjectile> flamethrowerBullets = new(Templates.flameProjectileTemplate, 50);
    readonly ObjectPool<SimpleBullet> simpleBullets = new(Templates.simpleBulletTemplate, 50);
    readonly ObjectPool<TripleBullet> tripleBullets = new(Templates.tripleBulletTemplate, 50);
    readonly ObjectPool<BonusController> coinBonuses = new(Templates.coinBonusTemplate, 50);

    /// <summary>One shot of a gun, with the bullets that the player's perks add.</summary>
    public void InitializeSimpleBullet(Vector3 position, float angleFix, float forceFix, EnemyTankController? etc, float bulletDamage)
    {
        foreach (var direction in WeaponPerks.Directions(playersShot: etc == null))
        {
            float spread = angleFix + direction switch { ShotDirection.Left => 10, ShotDirection.Right => -10, _ => 0 };
            SpawnBullet(position, spread, forceFix, etc, bulletDamage, direction);
        }
    }

    public void SpawnBullet(Vector3 position, float angleFix, float forceFix, EnemyTankController? etc, float bulletDamage, ShotDirection shotDirection) =>
        simpleBullets.GetPoolItem(position).Initialize(angleFix, forceFix, etc, bulletDamage, shotDirection);

    public void InitializeTripleBullet(Vector3 position, float angleFix, float forceFix, EnemyTankController? etc,
        float bulletDamage, ShotDirection shotDirection) =>
        tripleBullets.GetPoolItem(position).Initialize(angleFix, forceFix, etc, bulletDamage, shotDirection);

    public void InitializeFlamethrowerProjectile(Vector3 position, float angleFix, float forceFix,
        EnemyTankController? etc, float bulletDamage, ShotDirection shotDirection) =>
        flamethrowerBullets.GetPoolItem(position).Initialize(angleFix, forceFix, etc, bulletDamage, shotDirection);

    public void InitializeCoin(Vector3 position, BonusController.BonusType coinType) => coinBonuses.GetPoolItem(position).SetupCoin(coinType);

    // TODO: the pool of lights
    public void InitializeLight(Vector3 position, Color? color, float initialIntensity, float range, float fadeOutDuration) { }

    public void ReturnSimpleBullet(SimpleBullet bullet) => simpleBullets.ReturnPoolItem(bullet);
    public void ReturnTripleBullet(TripleBullet bullet) => tripleBullets.ReturnPoolItem(bullet);
    public void ReturnFlamethrowerProjectile(FlamethrowerProjectile flame) => flamethrowerBullets.ReturnPoolItem(flame);
    public void ReturnCoinBonus(BonusController coin) => coinBonuses.ReturnPoolItem(coin);
}
