namespace Bravura.Game;

public class ShockerController(EnemyTankController? etc = null) : BeamController(etc)
{
    public override WeaponTypes WeaponType => WeaponTypes.shocker;

    protected override TemplateInfo BeamTemplate => Templates.shockerBeamTemplate;
    protected override LoopingSoundController FrySound => SoundManager.instance.shockerFryLoopingSoundController;

    protected override void Begin() => SoundManager.instance.PlayPrismStartSound();
}
