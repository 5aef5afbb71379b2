namespace Bravura.Game;

/// <summary>A rocket that steers itself: the player's towards the nearest enemy ahead, an enemy's towards the player.</summary>
public class HomingRocket : Rocket
{
    const float torqueFactor = 0.006f, linearMoveFactor = 0.3f;
    const float explosionImpulse = 2.5f, explosionRadius = 0.66f;
    const float TargetDistance = 5, playerRocketTargetAngleMax = 50;

    SceneObject? currentTarget;
    float lastTimeSearchedTarget, targetSearchInterval; // while it has no target
    float lastTimeRenewedTarget, targetRenewInterval;   // while it has one
    bool playersRocket;

    // The player's turns sharply: it hits anything in its cone within a second. An enemy's turns wide, so that it can be dodged.
    [Template("Templates/HomingRocket2D", "PlayerBullets", "rocket-homing", 0.00001f, 4, 20)]
    [Template("Templates/EnemyHomingRocket2D", "EnemyBullets", "rocket-homing-enemy", 0.00003f, 3, 10)]
    static SceneObject Template(string layer, string picture, float inertia, int drag, int angularDrag) => new("HomingRocket", layer)
    {
        new Body { Mass = 0.013f, Inertia = inertia, Drag = drag, AngularDrag = angularDrag },
        new BoxCollider(0.16f, 0.4f),
        new SpriteRenderer(picture) { Layer = SortingLayers.Bullets },
        new HomingRocket(),
    };

    protected override void Created()
    {
        base.Created();
        Gameplay.enemiesTracker.Track(this);
        targetSearchInterval = Dice.Range(0.2f, 0.3f);
        targetRenewInterval = 2 * targetSearchInterval;
        lastTimeSearchedTarget = lastTimeRenewedTarget = Clock.PhysicsTime;
    }

    protected override void Destroyed() => Gameplay.enemiesTracker.UnTrack(this);

    public void SetPlayersRocket(float rotation)
    {
        playersRocket = true;
        explosionDamage = WeaponPerks.Damage(PlayerBalance.homingRocketExplosionDamageValues, WeaponTypes.homingRocket);
        rocketRigidBody.Continuous = PooledShot.NeedsSweeping(playersShot: true);
        Launch(rotation);
        SelectTarget(force: true);
    }

    public void SetEnemysRocket(float turretRotation, bool bossRocket)
    {
        explosionDamage = EnemiesBalance.GetEnemyDamage(WeaponTypes.homingRocket, bossRocket);
        Launch(turretRotation);
    }

    protected override void PhysicsUpdate()
    {
        if (Clock.PhysicsTime - launchedTimestamp >= (playersRocket ? 4 : 3))
        {
            ProcessDestruction();
            return;
        }
        if (playersRocket)
        {
            SelectTarget(force: false);
            if (currentTarget.IsAlive()) rocketRigidBody.SteerTo(currentTarget.Position2D - Owner.Position2D, torqueFactor);
        }
        else if (!Gameplay.levelStateController.IsInvisibilityActive) SteerToPlayer();
        Thrust(linearMoveFactor * WeaponPerks.Speed(playersRocket));
    }

    void SteerToPlayer()
    {
        var way = Player.TankBase.Position2D - Owner.Position2D;
        if (!Physics.RayCast(Owner.Position2D, way, way.Length(), LayerMasks.allObstacleTypesLayerMask, out _)) rocketRigidBody.SteerTo(way, torqueFactor);
    }

    void SelectTarget(bool force)
    {
        if (!force && Clock.PhysicsTime - lastTimeSearchedTarget < targetSearchInterval) return;
        if (currentTarget.IsAlive())
        {
            if (Clock.PhysicsTime - lastTimeRenewedTarget < targetRenewInterval) return;
            lastTimeRenewedTarget = Clock.PhysicsTime;
        }
        lastTimeSearchedTarget = Clock.PhysicsTime;
        currentTarget = Gameplay.enemiesTracker.NearestTank(Owner.Position2D, TargetDistance, LiesAhead);
        // On its way to a tank it passes over spawners.
        Owner.Layer = (currentTarget == null ? PhysicsLayers.PlayerBullets : PhysicsLayers.PlayerBulletsNoSpawners).LayerId;
        currentTarget ??= Gameplay.enemiesTracker.NearestSpawner(Owner.Position2D, TargetDistance, LiesAhead);
    }

    bool LiesAhead(SceneObject target) => Angles.Between(Owner.Up, target.Position2D - Owner.Position2D) <= playerRocketTargetAngleMax + 0.001f; // for rounding

    protected override void ContactStarted(Contact contact) => ProcessDestruction();

    protected override void Burst()
    {
        if (playersRocket) Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_VERYLIGHT);
        float health = Player.HPPercentage;
        var result = new Blast(explosionDamage, explosionImpulse, explosionRadius)
        {
            Weapon = WeaponTypes.homingRocket,
            Trigger = Blast.TriggerOf(playersRocket),
            FallbackCenter = prevPosition,
        }.GoOff(Owner.Position);
        if (playersRocket) Statistics.CountShot(result.EnemyOrSpawnerOrDestObstWasHit);
        else if (!Player.PlayerDead && Player.HPPercentage == health) Statistics.IncreaseStat(GameStatistics.Stat.EnemyRocketsDodged);
    }
}
