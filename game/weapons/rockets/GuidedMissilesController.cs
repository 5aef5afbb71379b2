namespace Bravura.Game;

/// <summary>Lets one rocket fly at a time. The next release of the fire control blows it up.</summary>
public class GuidedMissilesController : ReleaseController
{
    static bool RocketFlies => Gameplay.weaponsController.ActiveGuidedRocket.IsAlive();

    public override WeaponTypes WeaponType => WeaponTypes.guidedRocket;
    public override bool ShowCursor => !RocketFlies;
    public override bool EligibleForDownwardsNoAmmoSelect => false;
    public override float EffectiveDistance => UseSimpleControls ? 100500 : base.EffectiveDistance;
    public override bool DoAutoShoot => false;
    public override bool CheckPathAutoshoot(ForceSelectedEntity? forcedTarget) =>
        forcedTarget != null && !RocketFlies && GuidedRocket.CheckPathPossible(forcedTarget);

    protected override bool ReadyByItself => !RocketFlies;

    protected override bool Fire()
    {
        if (RocketFlies)
        {
            Gameplay.weaponsController.ActiveGuidedRocket!.DestroyRocket();
            return false;
        }
        if (UseSimpleControls && !CheckPathAutoshoot(ObservedTouch.LastSelectedDestructableEntity)) return false;
        var rocket = MatchObjects.Spawn(Templates.GuidedRocket2D, Templates.guidedRocketTemplate, shooter.Hull.Position, shooter.Turret.Rotation)
            .Need<GuidedRocket>();
        Gameplay.weaponsController.ActiveGuidedRocket = rocket;
        if (UseSimpleControls) rocket.SetPath();
        shooter.Recoil();
        Session?.RaiseSoundEvent(SoundManager.NetworkSoundType.GuidedMissileShot);
        Sound.PlayHomingMissileShotSound();
        Effects.SpawnMissileLaunchSmokeParticles(shooter.Hull.Position, shooter.Turret.Orientation);
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_LIGHT);
        return true;
    }
}
