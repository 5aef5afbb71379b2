namespace Bravura.Game;

/// <summary>A rocket that the player steers with the movement stick. With the simple controls it finds the way to the tapped target by itself.</summary>
public class GuidedRocket : Rocket
{
    const float PATH_POINT_REACHED_THRESHOLD = 0.1f;
    const float torqueFactor = 0.06f;
    const float explosionImpulse = 5, explosionRadius = 1;
    const float destroyTimeout = 10; // seconds
    const int STUCK_TICKER_MAX = 7;  // physics steps

    static readonly TimeSpan TargetEntityPathUpdateTimespan = TimeSpan.FromMilliseconds(100);
    static (ForceSelectedEntity Target, List<Vector2> Path)? CachedPath; // of the last successful check, for the next rocket

    readonly bool simpleControls = Profile.UseSimpleControls;
    bool isRivals; // another player's: it only follows what his game sends
    Vector2 lastMovementVector;

    // With the simple controls
    List<Vector2>? CurrentMissilePath;
    ForceSelectedEntity? TargetEntity;
    TimeSpan LastTargetEntityPathUpdate;
    Vector2? PreviousPosition;
    int StuckTicker;

    [Template("Templates/GuidedRocket2D")]
    static SceneObject GuidedRocket2D() => new("GuidedRocket2D", layer: "PlayerBullets")
    {
        new Body { Mass = 0.018f, Inertia = 0.00004f, Drag = 3, AngularDrag = 30, Continuous = true },
        new BoxCollider(0.2f, 0.5f),
        new SpriteRenderer("rocket-guided") { Layer = SortingLayers.Bullets },
        new CustomNetplayTransformView(),
        new GuidedRocket(),
    };

    protected override Vector3 SmokePoint => Owner.Position - (Owner.Up * 0.2f).AtZ(0);

    protected override void Created()
    {
        base.Created();
        isRivals = Owner.IsRivals();
        if (isRivals)
        {
            rocketRigidBody.Simulated = false;
            return;
        }
        if (simpleControls) (rocketRigidBody.Drag, rocketRigidBody.AngularDrag) = (9, 50);
        explosionDamage = WeaponPerks.Damage(PlayerBalance.guidedRocketExplosionDamageValues, WeaponTypes.guidedRocket);
        Launch(simpleControls ? 0 : Player.TankTurret.Rotation);
    }

    /// <summary>Is there a way to the target? The next rocket takes it.</summary>
    public static bool CheckPathPossible(ForceSelectedEntity target)
    {
        if (target.GetWorldPosition() is not { } end || FindPath(Player.TankBase.Position, end) is not { Count: > 0 } path) return false;
        CachedPath = (target, path);
        return true;
    }

    static List<Vector2>? FindPath(Vector3 from, Vector3 to) =>
        Gameplay.PathController.GetPath(from, to, forcePassableForTarget: true, avoidCratesBouldersAndBarrels: true,
            optimizePath: false, maxSteps: 1000, avoidPitfalls: false);

    /// <summary>Sends it to what was tapped last.</summary>
    public void SetPath()
    {
        TargetEntity = ObservedTouch.LastSelectedDestructableEntity;
        if (CachedPath is { } known && known.Target == TargetEntity) CurrentMissilePath = known.Path;
        else UpdateTargetEntityPath();
        CachedPath = null;
        Gameplay.touchesController.DropForceSelectedEntity();
        Player.DropCurrentPath();
        if (CurrentMissilePath is not { Count: > 0 } path) return;
        Owner.Rotation = Angles.Of(path[0] - Owner.Position2D) - 90;
        Player.TankTurret.Rotation = Owner.Rotation;
    }

    void UpdateTargetEntityPath()
    {
        if (TargetEntity?.GetWorldPosition() is not { } end) return;
        CurrentMissilePath = FindPath(Owner.Position, end);
        LastTargetEntityPathUpdate = Clock.Elapsed;
    }

    protected override void PhysicsUpdate()
    {
        if (isRivals) return;
        CheckStuck();
        if (Clock.PhysicsTime - launchedTimestamp >= destroyTimeout || Player.PlayerDead)
        {
            ProcessDestruction();
            return;
        }
        lastMovementVector = Direction();
        rocketRigidBody.SteerTo(lastMovementVector, torqueFactor);
        Thrust(simpleControls ? 0.9f : 0.3f);
    }

    /// <summary>A rocket that hardly moves any more is stuck: it jumps to the next point of its path.</summary>
    void CheckStuck()
    {
        if (CurrentMissilePath is not { Count: > 0 } path) return;
        if (PreviousPosition is { } previous && Vector2.Distance(previous, Owner.Position2D) < 0.1f)
        {
            if (++StuckTicker >= STUCK_TICKER_MAX) (Owner.Position2D, StuckTicker) = (path[0], 0);
        }
        else StuckTicker = 0;
        PreviousPosition = Owner.Position2D;
    }

    Vector2 Direction()
    {
        if (CurrentMissilePath is { Count: > 0 } path)
        {
            var direction = path[0] - Owner.Position2D;
            FollowPath(path, direction.Length());
            return direction;
        }
        if (simpleControls) UpdateTargetEntityPath();
        var stick = Gameplay.touchesController.MovementVector;
        return stick.LengthSquared() < 1e-10f ? lastMovementVector : stick;
    }

    void FollowPath(List<Vector2> path, float distance)
    {
        if (TargetEntity?.GetWorldPosition() == null)
        {
            CurrentMissilePath = null;
            return;
        }
        if (distance < PATH_POINT_REACHED_THRESHOLD) path.RemoveAt(0);
        if (path.Count == 0) CurrentMissilePath = null;
        else if (Clock.Elapsed - LastTargetEntityPathUpdate >= TargetEntityPathUpdateTimespan) UpdateTargetEntityPath();
    }

    protected override void Update()
    {
        if (MatchObjects.SceneIsReady) base.Update();
        if (!isRivals && Gameplay.weaponsController.selectedWeapon == WeaponTypes.guidedRocket) Gameplay.touchesController.DropForceSelectedEntity();
    }

    /// <summary>While it follows a path, only its target, enemies and obstacles such as crates set it off; steel walls and spawners it just brushes.</summary>
    protected override void ContactStarted(Contact contact)
    {
        var hit = contact.Other.Owner;
        if (simpleControls && TargetEntity != null && hit != TargetEntity.GetColliderGO() && CurrentMissilePath is { Count: > 0 } &&
            new Victim(hit) is { Enemy: null, Obstacle: null }) return;
        ProcessDestruction();
    }

    public void DestroyRocket() => ProcessDestruction();

    protected override void Burst()
    {
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_MEDIUM);
        Gameplay.weaponsController.ResetGuidedRocket(this);
        var result = new Blast(explosionDamage, explosionImpulse, explosionRadius)
        {
            Weapon = WeaponTypes.guidedRocket,
            Trigger = ExplosionProcessor.ExplosionTrigger.player,
            FallbackCenter = prevPosition,
            Wave = true,
            Shared = true,
        }.GoOff(Owner.Position);
        Statistics.CountShot(result.EnemyOrSpawnerOrDestObstWasHit);
        if (result.EnemyOrSpawnerWasHit) Statistics.IncreaseStat(GameStatistics.Stat.TimesHitEnemyWithGuidedMissile);
    }
}
