namespace Bravura.Game;

public class LaserController(EnemyTankController? etc = null) : BeamController(etc)
{
    public override WeaponTypes WeaponType => WeaponTypes.laser;

    protected override TemplateInfo BeamTemplate => Templates.laserBeamTemplate;

    protected override void Begin()
    {
        Session?.RaiseSoundEvent(SoundManager.NetworkSoundType.LaserStart);
        Sound.PlayLaserStartSound();
        Effects.SpawnSmoke(shooter.GetBarrelPoint(), 1, 0);
    }
}
