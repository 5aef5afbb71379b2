namespace Bravura.Game;

/// <summary>A flame in flight. It sets on fire what it touches, and the bushes that it passes.</summary>
public class FlamethrowerProjectile : PooledShot
{
    const float Reach = 0.18f; // seconds of life at force 1: a faster flame lives shorter, so that all reach equally far

    float destroyTimeout;

    /// <summary>Nothing to see: the fire is particles.</summary>
    [Template("Templates/FlameProjectile")]
    static SceneObject Template() => new("FlameProjectile", layer: "PlayerBullets")
    {
        new Body { Mass = 0.03f, Freeze = Freeze.Rotation },
        new CircleCollider(0.15f),
        new FlamethrowerProjectile(),
    };

    protected override DamageTypes DamageType => DamageTypes.fireDamage;

    public void Initialize(float angleFix, float forceFix, EnemyTankController? etc, float bulletDamage, SimpleBullet.ShotDirection shotDirection)
    {
        float force = (0.36f + Dice.Range(-forceFix, forceFix) / 2) * (etc == null ? 1 : 0.8f);
        Launch(etc, bulletDamage, new Shooter(etc).Direction(shotDirection, mirrored: true).Rotate(Dice.Range(-angleFix, angleFix) / 2), force);
        destroyTimeout = Reach / force;
    }

    protected override void Update()
    {
        if (Clock.FrameNumber % 2 == 0) Effects.SpawnFireTorchEffect(Owner.Position);
        BushController.SetFireToBushesAt(Owner.Position);
    }

    protected override void PhysicsUpdate()
    {
        rigidBody.Velocity = bulletVelocity;
        if (Clock.PhysicsTime - launchedTimestamp < destroyTimeout) return;
        CountShot(hit: false);
        ReturnPoolItem();
    }

    protected override void ShowHit(Contact contact) => Effects.SpawnFireHitEffect(contact.Point.AtZ(Owner.Position.Z));

    public override void ReturnPoolItem() => Gameplay.objectPools.ReturnFlamethrowerProjectile(this);
}
