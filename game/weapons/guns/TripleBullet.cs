namespace Bravura.Game;

/// <summary>One of the three shots that the triple gun fires at a time.</summary>
public class TripleBullet : PooledShot
{
    static int angleFlag; // which of the three directions of the fan this shot takes

    [Template("Templates/TripleBullet")]
    static SceneObject Template() => new("TripleBullet", layer: "PlayerBullets")
    {
        new Body { Mass = 0.013f, Freeze = Freeze.Rotation },
        new CircleCollider(0.08f),
        new SpriteRenderer("shot-triple") { Layer = SortingLayers.Bullets },
        new TripleBullet(),
    };

    public void Initialize(float angleFix, float forceFix, EnemyTankController? etc, float bulletDamage, SimpleBullet.ShotDirection shotDirection)
    {
        angleFlag = (angleFlag + 1) % 3;
        float fan = angleFlag switch { 1 => 10, 2 => 0, _ => -10 };
        var direction = new Shooter(etc).Direction(shotDirection, mirrored: true).Rotate(fan + Dice.Range(-angleFix, angleFix) / 2);
        Launch(etc, bulletDamage, direction, (0.26f + Dice.Range(-forceFix, forceFix) / 2) * WeaponPerks.Speed(playersShot: etc == null));
        Gameplay.objectPools.InitializeLight(Owner.Position, Color.White, 0.5f, 2, 0.15f);
    }

    protected override void ShowHit(Contact contact)
    {
        Gameplay.objectPools.InitializeLight(contact.Point.AtZ(0), new(0, 1, 0), 2, 1.5f, 0.15f);
        base.ShowHit(contact);
    }

    public override void ReturnPoolItem() => Gameplay.objectPools.ReturnTripleBullet(this);
}
