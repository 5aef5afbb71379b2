namespace Bravura.Game;

/// <summary>A cannonball: it bursts when it meets something or reaches the end of its range.</summary>
public class CannonBullet : Component
{
    const float explosionImpulse = 5, explosionRadius = 1;
    const float CopysLife = 0.5f; // seconds, longer than any flight: removes another player's ball if the message of its end gets lost

    readonly List<Vector2> prevPositions = []; // the last five, for a blast that would begin inside a wall
    float explosionDamage = 6;
    Vector3 InitialSpawnPoint;
    EnemyTankController? etc; // who fired it, if not the player

    public short NetworkCannonBulletID { get; private set; }
    /// <summary>It only shows another player's ball, and touches nothing.</summary>
    public bool ForeignNetworkBullet { get; private set; }

    bool IsPlayerCannon => etc == null;

    [Template("Templates/CannonBullet")]
    static SceneObject Template() => new("CannonBullet", layer: "PlayerBullets")
    {
        new Body { Mass = 0.013f, Freeze = Freeze.Rotation },
        new CircleCollider(0.12f),
        new SpriteRenderer("shell-cannon") { Layer = SortingLayers.Bullets },
        new CannonBullet(),
    };

    protected override void Created() => Effects.SpawnSmoke(Owner.Position, 1, 0);

    public void Initialize(float angleFix, float forceFix, EnemyTankController? etc, bool bossCannonball, SimpleBullet.ShotDirection shotDirection)
    {
        (this.etc, InitialSpawnPoint) = (etc, Owner.Position);
        explosionDamage = IsPlayerCannon
            ? WeaponPerks.Damage(PlayerBalance.cannonExplosionDamageValues, WeaponTypes.cannon)
            : EnemiesBalance.GetEnemyDamage(WeaponTypes.cannon, bossCannonball);

        var direction = new Shooter(etc).Direction(shotDirection).Rotate(Dice.Range(-angleFix, angleFix) / 2);
        Owner.Layer = (IsPlayerCannon ? PhysicsLayers.PlayerBullets : PhysicsLayers.EnemyBullets).LayerId;
        Owner.Rotation = Angles.Of(direction) - 90;
        var body = Owner.Need<Body>();
        body.Continuous = PooledShot.NeedsSweeping(IsPlayerCannon);
        var impulse = direction * ((0.26f + Dice.Range(-forceFix, forceFix) / 2) * WeaponPerks.Speed(IsPlayerCannon));
        body.AddImpulse(impulse);
        if (Session is not { } match) return;
        NetworkCannonBulletID = (short)Dice.Range(short.MinValue, short.MaxValue);
        match.RaiseCannonBulletFiredEvent(Owner.Position2D, impulse, NetworkCannonBulletID);
    }

    public void Initialize(Vector2 appliedForce, short cannonBulletID)
    {
        (ForeignNetworkBullet, NetworkCannonBulletID) = (true, cannonBulletID);
        Owner.Need<Collider>().Remove();
        Owner.Rotation = Angles.Of(appliedForce) - 90;
        Owner.Need<Body>().AddImpulse(appliedForce);
        After(CopysLife, Owner.Destroy);
    }

    protected override void PhysicsUpdate()
    {
        if (ForeignNetworkBullet) return;
        if (PooledShot.LeftRange(Owner.Position, InitialSpawnPoint, etc))
        {
            ExplodeCannonball();
            return;
        }
        if (prevPositions.Count == 5) prevPositions.RemoveAt(0);
        prevPositions.Add(Owner.Position2D);
    }

    protected override void ContactStarted(Contact contact) => ExplodeCannonball();

    public void ExplodeCannonball()
    {
        if (IsPlayerCannon) Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_VERYLIGHT);
        Effects.SpawnSmoke(Owner.Position, 6, 0.8f);
        var result = new Blast(explosionDamage, explosionImpulse, explosionRadius)
        {
            Weapon = WeaponTypes.cannon,
            Trigger = Blast.TriggerOf(IsPlayerCannon),
            FallbackPoints = prevPositions,
            Shared = true,
        }.GoOff(Owner.Position);
        if (IsPlayerCannon) Profile.GameStatistics.CountShot(result.EnemyOrSpawnerOrDestObstWasHit);
        Session?.RaiseCannonBulletExplodedEvent(NetworkCannonBulletID);
        Owner.Destroy();
    }
}
