using static Bravura.Game.EnvironmentLaserDamageSettings;

namespace Bravura.Game;

/// <summary>
/// What hazards and shooters share: a beam from the muzzle, traced anew each frame, that burns the first thing in its way.
/// At a tank that it may not burn it goes out, until the way is clear again.
/// </summary>
public abstract class LevelLaser : ComponentWithMetadata
{
    const float rayDistance = 100500;
    const float tempDisableDuration = 2; // seconds
    const int SilentFrames = 2; // a beam that is on from the start makes no sound of starting

    public required SpriteRenderer UpperLayer;

    /// <summary>The muzzle and each hit after it; empty while the beam is off.</summary>
    public readonly List<Vector3> Points = [];

    protected bool active;
    protected DamageSettingLevelItemMetadata damageSettings = new();

    readonly List<SpriteRenderer> flares = [];
    readonly List<GeneralPurposeLightProcessor> lights = []; // one at each point
    NewLaserBeamEffect? beam;
    Body? body;
    int frameInitializedOn;
    float tempDisableTS = -100;
    bool forceDisableRay;

    public bool BeamShowing { get; private set; }
    public Color StartColor => beam!.Band.StartTint;
    public Color EndColor => beam!.Band.EndTint;
    protected bool Initialized => beam != null;

    /// <summary>From its middle.</summary>
    protected abstract float MuzzleDistance { get; }
    protected abstract float LightIntensity { get; }
    protected abstract SoundInfo StartSound { get; }
    protected abstract bool BurnsPlayer { get; }
    protected abstract bool BurnsEnemies { get; }
    public bool IsResting => Clock.PhysicsTime - tempDisableTS <= tempDisableDuration;
    protected virtual bool Firing => active && !IsResting;

    /// <summary>Adds the beam's points after the muzzle.</summary>
    protected abstract void Trace(Vector2 direction);

    protected void SetUp(EditorItemMetadata metadata, TemplateInfo graphics, float width, Color start, Color end)
    {
        (active, damageSettings) = (metadata.activeOnStart, metadata.damageSettings ?? damageSettings);
        frameInitializedOn = Clock.FrameNumber;
        body = Get<Body>();
        UpperLayer.Tint = ItemColor;
        beam = graphics.Spawn(Owner).Need<NewLaserBeamEffect>();
        beam.Band.StartWidth = width;
        beam.Band.EndWidth = width;
        beam.Band.StartTint = start;
        beam.Band.EndTint = end;
    }

    public override void ProcessActivation() => active = true;
    public override void ProcessDeactivation() => active = false;
    public override void ProcessToggle() => active = !active;

    /// <summary>No beam for two seconds.</summary>
    public void TemporarilyDisable() => tempDisableTS = Clock.PhysicsTime;

    public void DisableEverythingAndDestroyComponent()
    {
        SwitchOff();
        Remove();
    }

    protected override void Update()
    {
        if (!Initialized) return;
        if (!Firing)
        {
            SwitchOff();
            return;
        }
        var (muzzle, direction) = Aim;
        forceDisableRay = false;
        Points.Clear();
        Points.Add(muzzle.AtZ(Owner.Position.Z));
        Trace(direction);
        if (forceDisableRay) GoOut();
        else SwitchOn();
    }

    /// <summary>From the body, if there is one: a laser that is pushed is drawn a little behind its collider, and from there would hit itself.</summary>
    protected (Vector2 Muzzle, Vector2 Direction) Aim
    {
        get
        {
            var (at, up) = body.IsAlive() ? (body.Position, Vector2.UnitY.Rotate(body.Rotation)) : (Owner.Position2D, Owner.Up);
            return (at + up * MuzzleDistance, up);
        }
    }

    protected static bool Cast(Vector2 from, Vector2 direction, out RayHit hit) =>
        Physics.RayCast(from, direction, rayDistance, LayerMasks.obstaclesEnemiesPlayerSpawnersDestrObstaclesLayerMask, out hit);

    protected void Burn(SceneObject hit)
    {
        const DamageTypes type = DamageTypes.laserDamage;
        var victim = new Victim(hit);
        forceDisableRay = victim.Who switch
        {
            PlayersTankController => !BurnsPlayer,
            EnemyTankController or EnemySpawnerController => !BurnsEnemies,
            _ => false,
        };
        // While the level is being built, the wall that will shield a victim may still be missing
        if (forceDisableRay || Clock.Delta == 0 || !Gameplay.LevelFullyInitialized) return;

        if (victim.IsTarget) Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.TimesHit);
        if (victim.Player is { } player) player.ApplyDamageAndCheckDead(GetDamage(player), type, ignoreDamageMultiplier: true);
        else if (victim.Enemy is { } enemy) enemy.ApplyDamage(GetDamage(enemy), type);
        else if (victim.Spawner is { } spawner) spawner.ApplyDamage(GetDamage(spawner), type);
        else if (victim.Obstacle is { } obstacle) obstacle.ApplyDamage(GetDamage(obstacle), type);
    }

    // --- how it shows ---

    void SwitchOn()
    {
        if (!BeamShowing && Clock.FrameNumber - frameInitializedOn > SilentFrames) Play(StartSound);
        BeamShowing = true;
        Draw();
        Sound.laserFryLoopingSoundController.Ping(Points);
    }

    void GoOut()
    {
        if (BeamShowing)
        {
            Blink(UpperLayer, 0.3f);
            Play(Sounds.pressCancel);
        }
        SwitchOff();
    }

    void SwitchOff()
    {
        Points.Clear();
        if (!BeamShowing) return;
        BeamShowing = false;
        Play(Sounds.laserShooterOff);
        Draw();
    }

    void Draw()
    {
        beam!.Show(Points);
        while (flares.Count < Points.Count) flares.Add(Templates.BeamHitPoint.Spawn(Owner).Need<SpriteRenderer>());
        for (int i = 0; i < flares.Count; i++)
        {
            flares[i].Enabled = i < Points.Count;
            if (i < Points.Count) flares[i].Owner.Position = Points[i];
        }
        Light();
    }

    void Light()
    {
        while (lights.Count < Points.Count && NewLight(lights.Count == 0 ? StartColor : EndColor) is { } light) lights.Add(light);
        for (int i = 0; i < lights.Count; i++)
            if (i < Points.Count) lights[i].UpdateActive(Points[i]);
            else lights[i].UpdateInacive();

        GeneralPurposeLightProcessor? NewLight(Color color) => GeneralPurposeLightProcessor.For(Owner, LightIntensity, fadeOutSpeed: 60, range: 2, color);
    }
}
