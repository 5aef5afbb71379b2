namespace Bravura.Game;

/// <summary>Sends a steady beam that mirrors turn. It lights the targets that it is linked to, and no others.</summary>
public class LaserShooterController : LevelLaser
{
    const float laserBeamWidth = 0.6f;
    const int MostHits = 5;
    const float StepBack = 0.01f; // from a hit, so that the beam goes on from outside the mirror

    public static List<LaserShooterController> allLaserShooterControllersControllers = [];

    protected override float MuzzleDistance => 0.5f;
    protected override float LightIntensity => 2;
    protected override SoundInfo StartSound => Sounds.laserShooterOn;
    protected override bool BurnsPlayer => damageSettings.damagesPlayer;
    protected override bool BurnsEnemies => damageSettings.damagesEnemies;

    public static void ResetAllLaserShooterControllers() => allLaserShooterControllersControllers = [];
    /// <summary>A revival puts out all shooters at the same time: one that rests tells for all.</summary>
    public static bool AllRest => allLaserShooterControllersControllers.Exists(it => it.IsResting);
    public static void TemporarilyDisableAllLaserShooters() => allLaserShooterControllersControllers.ForEach(it => it.TemporarilyDisable());

    public override void Init(EditorItemMetadata metadata)
    {
        if (Initialized) return;
        base.Init(metadata);
        allLaserShooterControllersControllers.Add(this);
        Owner.SetupMovableLevelItem(metadata);
        SetUp(metadata, Templates.LaserShooterBeamGraphics, laserBeamWidth, ItemColor, ItemColor);
    }

    protected override void Trace(Vector2 direction)
    {
        for (int hits = 0; hits < MostHits && Cast(Points[^1].XY(), direction, out var hit); hits++)
        {
            var it = hit.Collider.Owner;
            if (it.Tag != Tags.LaserShooterTarget) Burn(it);
            else if (it.GetAbove<LaserShooterTargetController>() is { } target && IsLinkedTo(target)) target.ProcessLaserHit();
            Points.Add((hit.Point - direction * StepBack).AtZ(Points[^1].Z));
            if (it.Tag != Tags.Mirror) return;
            direction = Vector2.Reflect(direction, hit.Normal);
        }
    }
}
