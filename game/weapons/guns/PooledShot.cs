namespace Bravura.Game;

/// <summary>A small shot from a pool. It keeps its speed until it meets something, hurts that, and goes back.</summary>
public abstract class PooledShot : Component
{
    public float bulletDamage = 1;
    public float launchedTimestamp;
    public bool playersBullet = true;
    public Vector2 bulletVelocity;
    public Vector3 InitialSpawnPoint;
    protected EnemyTankController? etc; // who fired it, if not the player
    protected Body rigidBody = null!;

    /// <summary>Must the physics check a shot's whole way, so that it cannot skip thin things? Only players' own levels may have those.</summary>
    public static bool NeedsSweeping(bool playersShot) =>
        playersShot && Mode is GameplayMode.EditorLevel or GameplayMode.CustomLevel;

    protected override void Created() => rigidBody = Owner.Need<Body>();

    protected void Launch(EnemyTankController? etc, float bulletDamage, Vector2 direction, float impulse)
    {
        this.etc = etc;
        this.bulletDamage = bulletDamage;
        playersBullet = etc == null;
        (launchedTimestamp, InitialSpawnPoint) = (Clock.PhysicsTime, Owner.Position);
        Owner.Layer = (playersBullet ? PhysicsLayers.PlayerBullets : PhysicsLayers.EnemyBullets).LayerId;
        Owner.Rotation = Angles.Of(direction) - 90;
        rigidBody.Continuous = NeedsSweeping(playersBullet);
        rigidBody.Velocity = default;
        rigidBody.AddImpulse(direction * impulse);
        bulletVelocity = rigidBody.Velocity;
    }

    /// <summary>Towers shoot a little farther than tanks.</summary>
    public static bool LeftRange(Vector3 position, Vector3 start, EnemyTankController? etc)
    {
        float range = etc?.enemyType == EnemyTankController.EnemyTypes.turret
            ? GlobalBalance.BULLETDISAPPEARDISTANCE + 1
            : GlobalBalance.BULLETDISAPPEARDISTANCE;
        return Vector2.DistanceSquared(position.XY(), start.XY()) > range * range;
    }

    protected override void PhysicsUpdate()
    {
        rigidBody.Velocity = bulletVelocity;
        if (!LeftRange(Owner.Position, InitialSpawnPoint, etc)) return;
        CountShot(hit: false);
        Effects.SpawnBulletDisappearEffect(Owner.Position);
        ReturnPoolItem();
    }

    protected override void ContactStarted(Contact contact)
    {
        if (!Owner.Active) return; // it met two things at once
        var victim = new Victim(contact.Other.Owner);
        ShowHit(contact);
        victim.ApplyDamage(bulletDamage, DamageType);
        if (DamageType == DamageTypes.fireDamage) victim.Fire?.SetOnFire(bulletDamage);
        CountShot(hit: victim.IsTarget);
        ReturnPoolItem();
    }

    protected virtual DamageTypes DamageType => DamageTypes.bulletDamage;

    protected virtual void ShowHit(Contact contact)
    {
        Effects.CreateHitEffect(contact.Point.AtZ(0));
        Effects.SpawnBulletHitSparksEffect(contact.Point.AtZ(Owner.Position.Z));
        if (contact.Other.Owner.Layer == PhysicsLayers.Obstacles.LayerId) Sound.PlayBulletHitObstacleSound(DamageTypes.bulletDamage);
    }

    /// <summary>Puts it back into its pool. Only once for each flight.</summary>
    public abstract void ReturnPoolItem();

    protected void CountShot(bool hit)
    {
        if (playersBullet) Profile.GameStatistics.CountShot(hit);
    }
}
