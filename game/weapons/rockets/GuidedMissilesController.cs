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
        var rocket = Templates.ForLook(Templates.GuidedRocket2D, Templates.guidedRocketTemplate).Spawn(shooter.Hull.Position).Need<GuidedRocket>();
        Gameplay.weaponsController.ActiveGuidedRocket = rocket;
        if (UseSimpleControls) rocket.SetPath();
        shooter.Recoil();
        Sound.PlayHomingMissileShotSound();
        Effects.SpawnMissileLaunchSmokeParticles(shooter.Hull.Position, shooter.Turret.Orientation);
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_LIGHT);
        return true;
    }
}
