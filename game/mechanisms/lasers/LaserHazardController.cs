using static Bravura.Game.LaserHazardLevelItemMetadata;

namespace Bravura.Game;

/// <summary>Bars the way with a straight beam, on and off by the clock. The clock runs on while a switch has turned it off.</summary>
public class LaserHazardController : LevelLaser
{
    const float laserBeamWidth = 0.7f;
    const float WarningTime = 0.5f, WarningWidth = 0.09f;

    static readonly Color rayStartColor = Color.Parse("#00CAFF"), rayEndColor = Color.Parse("#FF5D00");

    public static List<LaserHazardController> allLaserHazardControllersControllers = [];

    /// <summary>A thin line that swells where the beam is about to be.</summary>
    public required LineRenderer Warning;

    bool blinkStatusActive;
    float nextStateSwitchTS = float.MaxValue, initialDelay, interval, duration;

    protected override float MuzzleDistance => 0.6f;
    protected override float LightIntensity => 3;
    protected override SoundInfo StartSound => Sounds.laserHazardStart;
    // In the campaign it burns the player alone
    protected override bool BurnsPlayer => damageSettings.damagesPlayer || Mode == GameplayMode.RegularLevel;
    protected override bool BurnsEnemies => damageSettings.damagesEnemies && Mode != GameplayMode.RegularLevel;
    protected override bool Firing => blinkStatusActive && base.Firing;

    public static void ResetAllLaserHazardControllers() => allLaserHazardControllersControllers = [];
    public static void TemporarilyDisableAllLaserHazards() => allLaserHazardControllersControllers.ForEach(it => it.TemporarilyDisable());

    public override void Init(EditorItemMetadata metadata)
    {
        if (Initialized) return;
        base.Init(metadata);
        allLaserHazardControllersControllers.Add(this);
        Owner.SetupLevelItemRotationFromMetadata(metadata);
        SetUp(metadata, Templates.LaserHazardBeamGraphics, laserBeamWidth, rayStartColor, rayEndColor);

        var settings = metadata.laserHazardLevelItemMetadata ?? new();
        initialDelay = Math.Clamp(settings.InitialDelay, InitialDelayMin, InitialDelayMax);
        interval = Math.Clamp(settings.Interval, IntervalMin, IntervalMax);
        duration = Math.Clamp(settings.Duration, DurationMin, DurationMax);
    }

    public override void Begin()
    {
        blinkStatusActive = active && initialDelay == 0; // without a delay the first update flips this at once: it begins dark
        nextStateSwitchTS = Clock.PhysicsTime + initialDelay;
    }

    protected override void Update()
    {
        if (!Initialized) return;
        if (Clock.PhysicsTime >= nextStateSwitchTS)
        {
            blinkStatusActive = !blinkStatusActive;
            nextStateSwitchTS = Clock.PhysicsTime + (blinkStatusActive ? duration : interval);
        }
        base.Update();
        Warn();
    }

    protected override void Trace(Vector2 direction)
    {
        if (!Cast(Points[0].XY(), direction, out var hit)) return;
        Burn(hit.Collider.Owner);
        Points.Add(hit.Point.AtZ(Points[0].Z));
    }

    void Warn()
    {
        Warning.Enabled = false;
        float nearness = 1 - (nextStateSwitchTS - Clock.PhysicsTime) / WarningTime;
        if (blinkStatusActive || !base.Firing || nearness <= 0) return;
        var (muzzle, direction) = Aim;
        if (!Cast(muzzle, direction, out var hit)) return;
        Warning.Points.Clear();
        Warning.Points.Add(muzzle.AtZ(0));
        Warning.Points.Add(hit.Point.AtZ(0));
        Warning.StartWidth = Warning.EndWidth = WarningWidth * Vectors.Lerp(0.3f, 1, nearness);
        (Warning.Tint, Warning.Enabled) = (rayEndColor.WithAlpha(Vectors.Lerp(0.3f, 0.9f, nearness)), true);
    }

    protected override void Destroyed() => Warning.Enabled = false;
}
