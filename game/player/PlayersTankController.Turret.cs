using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

// The turret: where it points, how it looks, where shots leave it
public partial class PlayersTankController
{
    const float MuzzleDistance = 0.5f, MachinegunBarrelAngle = 13;
    const float IdleTurnRate = 15, GuidedRocketTurnRate = 3; // quarter turns per second, with taps

    float turretShiftFactor;
    float initialTurretScale;
    bool machinegunBarreldTicker;

    /// <summary>The recoil of a shot.</summary>
    public void SetMaxTurretShiftFactor() => turretShiftFactor = GlobalCommons.MaxTankTurretShiftFactor;

    /// <summary>Once a frame: puts a turret on its hull, pushed back by what is left of the recoil.</summary>
    internal static void PlaceTurret(SceneObject turret, SceneObject hull, ref float shift)
    {
        turret.Position = hull.Position - (turret.Up * shift).AtZ(0);
        shift = MathF.Max(0, shift - GlobalCommons.TankTurretShiftReturnFactor * Clock.Delta);
    }

    void UpdateTurretRotation()
    {
        if (Gameplay.weaponsController.SelectedWeapon == mines) TankTurret.Rotation = TankBase.Rotation; // they are dropped behind the tank
        else TankTurret.Rotation = Angles.Towards(TankTurret.Rotation, Angles.Of(Gameplay.touchesController.ShootingVector) - 90,
            TurretTurnRate * 90 * Clock.Delta);
    }

    /// <summary>Quarter turns per second.</summary>
    float TurretTurnRate
    {
        get
        {
            if (Device.HasTouchScreen && Profile.UseSimpleControls)
            {
                if (Gameplay.weaponsController.SelectedWeapon == guidedRocket) return GuidedRocketTurnRate;
                if (AutoAimHelper.GetAutoaimVectorOrPosition(getPosition: false) == null) return IdleTurnRate;
            }
            if (Device.HasTouchScreen && Gameplay.touchesController.ShootTouchController is not { IsAutoaiming: true })
                return GameplayCommons.ROTAION_SPEED_FACTOR_NORMAL;
            return GameplayCommons.ROTAION_SPEED_FACTOR_AUTOAIM * Gameplay.weaponsController.SelectedWeaponController.GetAutoaimTurretRotationSpeedMod();
        }
    }

    /// <summary>Where the next shot leaves. The machine gun has two barrels and uses them in turn: each call gives the other one.</summary>
    public Vector3 GetBarrelPoint()
    {
        if (avatars?.Turret.GetBarrelPoint() is { } muzzle) return muzzle;
        float aside = 0;
        if (Gameplay.weaponsController.SelectedWeapon == machinegun)
        {
            aside = machinegunBarreldTicker ? MachinegunBarrelAngle : -MachinegunBarrelAngle;
            machinegunBarreldTicker = !machinegunBarreldTicker;
        }
        return TankBase.Position + (TankTurret.Up.Rotate(aside) * MuzzleDistance).AtZ(0);
    }

    /// <summary>Where spent shells fly out.</summary>
    public SceneObject GetSleevesEmitPointTransform() => avatars?.Turret.GetSleevesEmitPoint() ?? TankTurret;

    /// <summary>Shows a weapon: that given or the selected one, on the turret given or the tank's own.</summary>
    public void SetTurretSprite(SpriteRenderer? renderer = null, bool doBounce = false, WeaponTypes? spriteIndex = null)
    {
        renderer ??= tankTurretSR;
        var weapon = spriteIndex ?? Gameplay.weaponsController.SelectedWeapon;
        renderer.Sprite = PlayerTurretsSprites[(int)weapon];
        if (renderer == tankTurretSR) avatars?.ShowPlayersWeapon(weapon, renderer.Tint, doBounce);
        if (!doBounce || TiltedLook) return;
        Tween.KillAll(renderer.Owner);
        renderer.Owner.Scale = initialTurretScale + 0.3f;
        renderer.Owner.ScaleTo(initialTurretScale, 0.15f).Unscaled();
    }
}
