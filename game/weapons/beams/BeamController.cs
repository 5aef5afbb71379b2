namespace Bravura.Game;

/// <summary>A weapon whose beam burns for as long as it is told to. It takes ammunition by the second.</summary>
public abstract class BeamController(EnemyTankController? etc) : WeaponController
{
    const float AimTolerance = 10; // degrees

    protected readonly Shooter shooter = new(etc);
    readonly List<Beam> beams = []; // while it fires
    Windup windup;

    public override bool BossWeapon { get; set; }
    public override float GetAutoaimTurretRotationSpeedMod() => 0.5f;
    public override float EffectiveDistance => GlobalBalance.BEAM_WEAPONS_DISTANCE;

    protected abstract TemplateInfo BeamTemplate { get; }
    protected abstract void Begin();

    public override float Update(bool isShooting)
    {
        if (!isShooting) windup.Release();
        if (isShooting && (!shooter.IsPlayer || AimsLongEnough()))
        {
            Fire();
            return Clock.Delta;
        }
        foreach (var beam in beams)
            if (beam.IsAlive()) beam.SelfDestruct();
        beams.Clear();
        return 0;
    }

    bool AimsLongEnough() => (Profile.UseAutoAim || windup.Hold()) &&
        Angles.Between(shooter.Turret.Up, Gameplay.touchesController.ShootingVector) < AimTolerance;

    void Fire()
    {
        if (beams.Count == 0 || !beams[0].IsAlive())
        {
            beams.Clear();
            Begin();
            Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_VERYLIGHT);
            foreach (var direction in WeaponPerks.Directions(shooter.IsPlayer))
            {
                var beam = MatchObjects.Spawn(BeamTemplate, BeamTemplate, default).Need<Beam>();
                if (shooter.Enemy is { } enemy) beam.InitializeEnemyBeam(enemy, BossWeapon);
                else beam.Initialize(shooter, BossWeapon, direction);
                beams.Add(beam);
            }
        }
        foreach (var beam in beams) beam.ProcessShooting();
        beams[0].FrySound.Ping();
        shooter.Recoil();
    }
}
