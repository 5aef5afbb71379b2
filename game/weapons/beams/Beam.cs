namespace Bravura.Game;

/// <summary>A beam that stays on a turret, with a glow at both ends. It goes out when its enemy does.</summary>
public abstract class Beam : Component
{
    const float smokeEmitTimeout = 0.12f; // seconds

    protected Shooter shooter;
    protected LineRenderer line = null!;
    protected GeneralPurposeLightProcessor? generalPurposeLightProcessor; // where it hits
    SimpleBullet.ShotDirection shotDirection;
    SceneObject glowAtBarrel = null!, glowAtHit = null!;
    float damagePerSecond, lastTimeEmittedSmoke;

    protected float DamageThisFrame => damagePerSecond * Clock.Delta;

    protected abstract WeaponTypes WeaponType { get; }
    protected abstract float[] PlayersDamage { get; }

    // It flickers at 3 to 7.5 times that size.
    [Template("Templates/Effects/LaserHitPoint")]
    static SceneObject Glow() => new("LaserHitPoint")
    {
        new SpriteRenderer("beam-end") { Layer = SortingLayers.LaserRailgunBeams, Order = 1, Size = new(0.11f, 0.11f) },
    };

    protected override void Created()
    {
        line = Owner.Need<LineRenderer>();
        (glowAtBarrel, glowAtHit) = (Templates.BeamHitPointTemplate.Spawn(Owner), Templates.BeamHitPointTemplate.Spawn(Owner));
        lastTimeEmittedSmoke = Clock.PhysicsTime;
    }

    public virtual void Initialize(Shooter shooter, bool bossWeapon, SimpleBullet.ShotDirection shotDirection)
    {
        (this.shooter, this.shotDirection) = (shooter, shotDirection);
        damagePerSecond = shooter.IsPlayer
            ? WeaponPerks.Damage(PlayersDamage, WeaponType)
            : EnemiesBalance.GetEnemyDamage(WeaponType, bossWeapon);
    }

    public void InitializeEnemyBeam(EnemyTankController enemy, bool bossWeapon) => Initialize(new(enemy), bossWeapon, SimpleBullet.ShotDirection.Forward);

    public void SelfDestruct()
    {
        generalPurposeLightProcessor?.Release();
        Owner.Destroy();
    }

    /// <summary>Once for each time that its weapon is told to shoot.</summary>
    public virtual void ProcessShooting() { }

    /// <summary>Whether its enemy still stands there awake. If not, it goes out.</summary>
    protected bool CheckShooter()
    {
        if (shooter.IsPlayer || shooter.Enemy.IsAlive() && shooter.Enemy.TankBase is { ActiveInScene: true }) return true;
        SelfDestruct();
        return false;
    }

    /// <summary>From the barrel to the first thing in the way, or to the end of its reach.</summary>
    protected Collider? Cast(out Vector3 from, out Vector3 to)
    {
        from = shooter.GetBarrelPoint();
        var direction = shooter.Direction(shotDirection);
        int mask = shooter.IsPlayer ? LayerMasks.obstaclesEnemiesSpawnersDestrObstaclesLayerMask : LayerMasks.obstaclesPlayerDestrObstaclesLayerMask;
        bool any = Physics.RayCast(from.XY(), direction, GlobalBalance.BEAM_WEAPONS_DISTANCE, mask, out var hit);
        to = any ? hit.Point.AtZ(from.Z) : from + (direction * GlobalBalance.BEAM_WEAPONS_DISTANCE).AtZ(0);
        return hit.Collider;
    }

    protected void CountFrame(bool hit)
    {
        if (shooter.IsPlayer) Profile.GameStatistics.CountShot(hit);
    }

    protected void Flicker(float width, float thinnest, float thickest)
    {
        if (Clock.Scale <= 0) return;
        (line.StartWidth, line.EndWidth) = (width * Dice.Range(thinnest, thickest), width * Dice.Range(thinnest, thickest));
    }

    protected void Glow(Vector3 barrel, Vector3 hit)
    {
        generalPurposeLightProcessor?.UpdateActive(hit);
        if (Clock.Scale <= 0.1f) return;
        (glowAtBarrel.Position, glowAtHit.Position) = (barrel, hit);
        glowAtBarrel.LocalScale = new(Dice.Range(3, 7.5f), Dice.Range(3, 7.5f), 1);
        glowAtHit.LocalScale = new(Dice.Range(3, 7.5f), Dice.Range(3, 7.5f), 1);
    }

    /// <summary>A puff at each of its points, now and then.</summary>
    protected void Smoke()
    {
        if (Clock.PhysicsTime - lastTimeEmittedSmoke < smokeEmitTimeout) return;
        lastTimeEmittedSmoke = Clock.PhysicsTime;
        foreach (var point in line.Points) Effects.SpawnSmoke(point, 1, 0);
    }
}
