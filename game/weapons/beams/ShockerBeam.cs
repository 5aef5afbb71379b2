namespace Bravura.Game;

/// <summary>Lightning. The player's jumps on from one target to the next.</summary>
public class ShockerBeam : Beam
{
    const float laserBeamWidth = 0.8f, JumpDistance = 5;
    const int maxTargets = 4;

    readonly List<SceneObject> struck = [];
    Predicate<SceneObject> isNotStruck = null!;

    protected override WeaponTypes WeaponType => WeaponTypes.shocker;
    public override LoopingSoundController FrySound => Sound.shockerFryLoopingSoundController;
    protected override float[] PlayersDamage => PlayerBalance.ShockerDamageValues;
    protected override int MostPoints => maxTargets + 1;

    [Template("Templates/ShockerBeam")]
    static SceneObject Template() => new("ShockerBeam") { new ShockerBeam(), Templates.ShockerBeamGraphics.Template! };

    [Template("Templates/ShockerBeamGraphics")]
    static SceneObject Graphics() => new("ShockerBeamGraphics")
    {
        new LineRenderer { Layer = SortingLayers.LaserRailgunBeams, Sprite = Sprite.Need("beam-shocker") },
    };

    protected override void Created()
    {
        base.Created();
        isNotStruck = it => !struck.Contains(it);
        generalPurposeLightProcessor = GeneralPurposeLightProcessor.For(Owner, intensity: 8, fadeOutSpeed: 60, range: 2, Color.White);
    }

    public override void ProcessShooting() => UpdateShootingState();

    /// <summary>Builds the chain, hurts what it reaches, and draws it.</summary>
    public void UpdateShootingState()
    {
        var hit = Cast();
        var victim = hit == null ? default : Victim.OfBeam(hit.Owner);
        victim.ApplyDamage(DamageThisFrame, DamageTypes.shockDamage, WeaponType);
        CountFrame(hit: victim.IsTarget);

        struck.Clear();
        if (shooter.IsPlayer && (victim.Enemy != null || victim.Spawner != null || victim.Rival != null))
        {
            struck.Add(hit!.Owner);
            while (struck.Count < maxTargets && Jump()) { }
        }
        Draw();
    }

    /// <summary>The nearest tank that is not struck yet, an enemy's or another player's, or else the nearest spawner.</summary>
    public SceneObject? FindClosestTarget(Vector3 from)
    {
        var enemy = Gameplay.enemiesTracker.NearestTank(from.XY(), JumpDistance, isNotStruck);
        float reach = enemy == null ? JumpDistance : Vector2.Distance(from.XY(), enemy.Position2D);
        return Gameplay.MultiplayerPlayersTracker?.NearestTank(from.XY(), reach, isNotStruck)
            ?? enemy
            ?? Gameplay.enemiesTracker.NearestSpawner(from.XY(), JumpDistance, isNotStruck);
    }

    bool Jump()
    {
        var from = line.Points[^1];
        if (FindClosestTarget(from) is not { } next) return false;
        struck.Add(next);
        line.Points.Add(next.Position.AtZ(from.Z));
        new Victim(next).ApplyDamage(DamageThisFrame, DamageTypes.shockDamage, WeaponType);
        return true;
    }

    protected override void Draw()
    {
        var points = line.Points;
        Flicker(laserBeamWidth, 0.7f, 1.4f);
        line.Scroll = Dice.Value;
        if (Dice.Value > 0.66f)
            for (int i = 1; i < points.Count; i++) Effects.CreateBeamSparkEffect(Vector3.Lerp(points[i - 1], points[i], Dice.Value), Color.White);
        Glow(points[0], points[1]);
        Smoke();
    }

    /// <summary>Keeps the start on the barrel. UpdateShootingState lays the rest of the line.</summary>
    protected override void FollowTurret()
    {
        if (line.Points.Count > 0) line.Points[0] = shooter.GetBarrelPoint();
    }
}
