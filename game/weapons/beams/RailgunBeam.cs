namespace Bravura.Game;

/// <summary>Strikes everything in its line at once, each thing with less damage than the one before, and fades.</summary>
public class RailgunBeam : Component
{
    const float Length = GlobalBalance.BEAM_WEAPONS_DISTANCE, beamWidth = 1.1f;
    const float duration = 0.3f;              // seconds
    const float damageDepletionFactor = 0.6f; // for each target that it has passed through

    static readonly Color beamColor = new(0, 1, 0), endColor = new(0, 0.8627451f, 1);
    static readonly RayHit[] hits = new RayHit[100]; // not the shared buffer: enemies that are hurt look around with that

    LineRenderer lr = null!, core = null!;
    float activatedTime;

    static GameStatistics Statistics => Profile.GameStatistics;

    [Template("Templates/RailgunBeam")]
    static SceneObject Template()
    {
        var band = new LineRenderer
        {
            Layer = SortingLayers.LaserRailgunBeams, Sprite = Sprite.Need("beam-railgun"), StartWidth = beamWidth,
            EndWidth = beamWidth, StartTint = beamColor, EndTint = endColor,
        };
        return new("RailgunBeam") { band, new RailgunBeam(), BeamCore.Of(band, width: 0.14f) };
    }

    protected override void Created()
    {
        (lr, core) = (Owner.Need<LineRenderer>(), Owner.Need<LineRenderer>("Core"));
        activatedTime = Clock.PhysicsTime;
    }

    public void InitializeBeam(Shooter shooter, bool bossWeapon, SimpleBullet.ShotDirection shotDirection)
    {
        float damage = shooter.IsPlayer
            ? WeaponPerks.Damage(PlayerBalance.railgunDamageValues, WeaponTypes.railgun)
            : EnemiesBalance.GetEnemyDamage(WeaponTypes.railgun, bossWeapon);
        var from = shooter.GetBarrelPoint();
        var direction = shooter.Direction(shotDirection);
        int count = Physics.RayCastAll(from.XY(), direction, Length, shooter.TargetsMask, hits);
        float length = Strike(hits.AsSpan(0, count), damage, out int pierced, out bool hitAny);
        if (shooter.IsPlayer)
        {
            if (hitAny) Sound.PlayEnemyHitSound(DamageTypes.railgunDamage);
            Statistics.CountShot(hitAny);
            Statistics.UpdateMaxStat(GameStatistics.Stat.RailgunSimultaneousHits, pierced);
        }
        var to = from + (direction * length).AtZ(0);
        Show(from, to);
        Effects.CreateHitEffect(from);
        Gameplay.objectPools.InitializeLight(from, Color.White, 4, 2, 0.35f);
        Gameplay.objectPools.InitializeLight(to, Color.White, 4, 2, 0.35f);
        Session?.RaiseRailgunShotEvent([from.XY(), to.XY()]);
    }

    /// <summary>Only shows it: another player has fired it.</summary>
    public void InitializeNetworkBeam(Vector3 from, Vector3 to) => Show(from, to);

    /// <summary>Hurts what the beam has hit, nearest first. Returns how far the beam gets.</summary>
    static float Strike(ReadOnlySpan<RayHit> hits, float damage, out int pierced, out bool hitAny)
    {
        (pierced, hitAny) = (0, false);
        foreach (var hit in hits)
        {
            if (!hit.Collider.IsAlive()) continue; // destroyed together with an earlier one
            var it = hit.Collider.Owner;
            var victim = Victim.OfBeam(it);
            victim.ApplyDamage(damage, DamageTypes.railgunDamage, WeaponTypes.railgun);
            if (victim.Player != null || it.Layer == PhysicsLayers.Obstacles.LayerId) return hit.Distance;
            if (!victim.IsTarget) continue;
            damage *= damageDepletionFactor;
            hitAny = true;
            if (victim.Obstacle == null) pierced++;
            else if (victim.Obstacle.StopsRailgunBeam) return hit.Distance;
        }
        return Length;
    }

    void Show(Vector3 from, Vector3 to)
    {
        lr.Points.AddRange([from, to]);
        Effects.SpawnSmoke(to, 2, 0);
        Effects.CreateHitEffect(to);
        int parts = (int)MathF.Ceiling(Vector2.Distance(from.XY(), to.XY()) - 0.0001f); // rounding must not make ten parts of a full reach of nine
        for (int i = 1; i <= parts - 3; i++) Effects.CreateBeamSparkEffect(from + (to - from) * i / parts, Color.White);
    }

    protected override void Update()
    {
        float left = MathF.Max((duration - (Clock.PhysicsTime - activatedTime)) / duration, 0);
        lr.StartTint = beamColor.WithAlpha(left);
        lr.EndTint = endColor.WithAlpha(left);
        core.Alpha = left;
        if (left <= 0) Owner.Destroy();
    }
}
