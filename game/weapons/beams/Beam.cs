using Bravura.Protocol;

namespace Bravura.Game;

/// <summary>
/// A beam that stays on a turret, with a glow at both ends. An enemy's beam ends with that enemy. Another player's beam has no shooter and
/// hurts nothing: it only follows the points that his game sends.
/// </summary>
public abstract class Beam : Component, IStreamed
{
    const float smokeEmitTimeout = 0.12f; // seconds

    protected Shooter shooter;
    protected LineRenderer line = null!;
    protected GeneralPurposeLightProcessor? generalPurposeLightProcessor; // where it hits
    SimpleBullet.ShotDirection shotDirection;
    SceneObject glowAtBarrel = null!, glowAtHit = null!;
    float damagePerSecond, lastTimeEmittedSmoke;
    bool isRivals;
    Vector2[]? NetworkPositions;

    protected float DamageThisFrame => damagePerSecond * Clock.Delta;

    /// <summary>While it burns.</summary>
    public abstract LoopingSoundController FrySound { get; }
    protected abstract WeaponTypes WeaponType { get; }
    protected abstract float[] PlayersDamage { get; }
    protected virtual int MostPoints => 2;

    /// <summary>Once a frame, after the turrets have turned.</summary>
    protected abstract void FollowTurret();
    /// <summary>All that is seen along the points of its line.</summary>
    protected abstract void Draw();

    // It flickers at 3 to 7.5 times that size.
    [Template("Templates/Effects/LaserHitPoint")]
    static SceneObject Glow() => new("LaserHitPoint")
    {
        new SpriteRenderer("beam-end") { Layer = SortingLayers.LaserRailgunBeams, Order = 1, Size = new(0.11f, 0.11f) },
    };

    protected override void Created()
    {
        line = Owner.GetBelow<LineRenderer>()!;
        (glowAtBarrel, glowAtHit) = (Templates.BeamHitPointTemplate.Spawn(Owner), Templates.BeamHitPointTemplate.Spawn(Owner));
        lastTimeEmittedSmoke = Clock.PhysicsTime;
        isRivals = Owner.IsRivals();
        glowAtBarrel.Active = glowAtHit.Active = !isRivals; // another player's glow once his points have arrived
    }

    protected override void LateUpdate()
    {
        if (isRivals) FollowNetworkPositions();
        else if (CheckShooter()) FollowTurret();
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

    /// <summary>Called in each frame in which its weapon shoots.</summary>
    public virtual void ProcessShooting() { }

    /// <summary>Ends the beam if the enemy that fires it is gone or inactive. Returns whether the beam goes on.</summary>
    bool CheckShooter()
    {
        if (shooter.IsPlayer || shooter.Enemy.IsAlive() && shooter.Enemy.TankBase is { ActiveInScene: true }) return true;
        SelfDestruct();
        return false;
    }

    /// <summary>Lays its line from the barrel to the first thing in the way, or to the end of its reach.</summary>
    protected Collider? Cast()
    {
        var from = shooter.GetBarrelPoint();
        var direction = shooter.Direction(shotDirection);
        bool any = Physics.RayCast(from.XY(), direction, GlobalBalance.BEAM_WEAPONS_DISTANCE, shooter.TargetsMask, out var hit);
        line.Points.Clear();
        line.Points.Add(from);
        line.Points.Add(any ? hit.Point.AtZ(from.Z) : from + (direction * GlobalBalance.BEAM_WEAPONS_DISTANCE).AtZ(0));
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

    // --- in a match ---

    public void Write(PacketWriter state) => state.Points([.. line.Points.Select(point => point.XY())]);

    public void Read(PacketReader state, long sentAt)
    {
        if (state.Points() is var points && MatchObjects.IsLine(points, MostPoints, GlobalBalance.BEAM_WEAPONS_DISTANCE)) NetworkPositions = points;
    }

    /// <summary>Moves the line a third of the way towards the points last received; all the way if their number has changed.</summary>
    void FollowNetworkPositions()
    {
        if (NetworkPositions is not { } told || !MatchObjects.SceneIsReady) return;
        var points = line.Points;
        if (points.Count != told.Length)
        {
            points.Clear();
            points.AddRange(told.Select(point => point.AtBarrelHeight()));
        }
        for (int i = 0; i < told.Length; i++) points[i] = (2 * points[i] + told[i].AtBarrelHeight()) / 3;
        glowAtBarrel.Active = glowAtHit.Active = true;
        Draw();
        FrySound.Ping(points);
    }
}
