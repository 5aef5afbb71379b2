namespace Bravura.Game;

public class LaserController(EnemyTankController? etc = null) : BeamController(etc)
{
    public override WeaponTypes WeaponType => WeaponTypes.laser;

    protected override TemplateInfo BeamTemplate => Templates.laserBeamTemplate;
    protected override LoopingSoundController FrySound => SoundManager.instance.laserFryLoopingSoundController;

    protected override void Begin()
    {
        SoundManager.instance.PlayLaserStartSound();
        GameplayCommons.Instance.effectsSpawner!.SpawnSmoke(shooter.GetBarrelPoint(), 1, 0);
    }
}
