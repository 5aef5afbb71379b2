namespace Bravura.Game;

public class ShockerController(EnemyTankController? etc = null) : BeamController(etc)
{
    public override WeaponTypes WeaponType => WeaponTypes.shocker;

    protected override TemplateInfo BeamTemplate => Templates.shockerBeamTemplate;

    protected override void Begin()
    {
        Session?.RaiseSoundEvent(SoundManager.NetworkSoundType.ShockerStart);
        Sound.PlayPrismStartSound();
    }
}
