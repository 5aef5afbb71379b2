using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>Shows where a careful shot will go: a thin line from the turret to the first thing in its way.</summary>
public class AimingLineController : Component
{
    const float Length = 9;

    LineRenderer lr = null!;
    SpriteRenderer aimPoint = null!;
    int turnOnFilter;

    protected override void Created()
    {
        lr = Get<LineRenderer>()!;
        aimPoint = Templates.laserPointerTemplate.Spawn(Owner).Need<SpriteRenderer>();
        SetLineActive(false);
    }

    /// <summary>It appears with the second request, so that a mere tap shows nothing. Only with sticks.</summary>
    void SetLineActive(bool val)
    {
        val &= Device.HasTouchScreen && !Profile.UseSimpleControls;
        turnOnFilter = val ? turnOnFilter + 1 : 0;
        lr.Enabled = aimPoint.Enabled = turnOnFilter > 1;
    }

    public static bool ShowLineForWeapon(WeaponTypes weaponType) => weaponType is railgun or ricochet;

    protected override void Update()
    {
        if (Player is not { } tank) return;
        bool wanted = tank is { PlayerDead: false, PlayerActive: true, PitfallAnimationController.animationInProgress: false }
            && !Gameplay.weaponsController.ActiveGuidedRocket.IsAlive() && ShowLineForWeapon(Gameplay.weaponsController.SelectedWeapon)
            && !Gameplay.GamePaused && !Gameplay.levelStateController.GameplayStopped;
        SetLineActive(wanted && Gameplay.touchesController.ShootTouchController is { TouchActive: true });
        if (turnOnFilter == 0) return;

        var (from, direction) = (tank.TankTurret.Position2D, tank.TankTurret.Up);
        var end = Physics.RayCast(from, direction, Length, LayerMasks.obstaclesEnemiesSpawnersDestrObstaclesLayerMask, out var hit)
            ? hit.Point : from + direction * Length;
        lr.Points.Clear();
        lr.Points.Add(TiltedLook ? tank.GetBarrelPoint().AtZ(0) : from.AtZ(0)); // it is drawn over all models
        lr.Points.Add(end.AtZ(0));
        aimPoint.Owner.Position2D = end;
    }
}
