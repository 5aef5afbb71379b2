namespace Bravura.Game;

/// <summary>The bullet of machineguns, shotguns and miniguns.</summary>
public class SimpleBullet : PooledShot
{
    /// <summary>Direction of a shot, relative to the turret.</summary>
    public enum ShotDirection { Forward, Backward, Left, Right }

    public const float BULLET_SHOT_FLASH_LIGHT_INTENSITY = 1;

    [Template("Templates/SimpleBullet")]
    static SceneObject Template() => new("SimpleBullet", layer: "PlayerBullets")
    {
        new Body { Mass = 0.013f, Freeze = Freeze.Rotation },
        new CircleCollider(0.08f),
        new SpriteRenderer { Layer = SortingLayers.Bullets },
        new SimpleBullet(),
    };

    /// <summary>Launches it from where it stands. The spread is in degrees, both sides together; the force scatters likewise.</summary>
    public void Initialize(float angleFix, float forceFix, EnemyTankController? etc, float bulletDamage, ShotDirection shotDirection)
    {
        var direction = new Shooter(etc).Direction(shotDirection, mirrored: true).Rotate(Dice.Range(-angleFix, angleFix) / 2);
        Launch(etc, bulletDamage, direction, (0.26f + Dice.Range(-forceFix, forceFix) / 2) * WeaponPerks.Speed(playersShot: etc == null));
        Get<SpriteRenderer>()!.Sprite = Sprite.Need(playersBullet ? "bullet" : "bullet-enemy");
        Gameplay.objectPools.InitializeLight(Owner.Position, Color.White, BULLET_SHOT_FLASH_LIGHT_INTENSITY, 2, 0.15f);
    }

    protected override void ShowHit(Contact contact)
    {
        if (Dice.Chance(0.07f)) Sound.PlayRicochetSound();
        Gameplay.objectPools.InitializeLight(contact.Point.AtZ(0), Color.White, BULLET_SHOT_FLASH_LIGHT_INTENSITY, 2, 0.15f);
        base.ShowHit(contact);
    }

    public override void ReturnPoolItem() => Gameplay.objectPools.ReturnSimpleBullet(this);
}
