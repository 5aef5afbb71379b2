namespace Bravura.Game;

/// <summary>Lays a mine under the tank each time the fire control is let go.</summary>
public class MinesController : WeaponController
{
    const float MinesProximityTreshhold = 0.4f; // on both axes

    readonly List<Mine> mines = [];

    bool ForcePlant;

    public override WeaponTypes WeaponType => WeaponTypes.mines;
    public override bool BouncesCursor => true;
    public override bool ShowCursor => false;
    public override bool EligibleForDownwardsNoAmmoSelect => false;
    public override bool IsLoud => false;
    public override void ForceShot() => ForcePlant = true;

    public override float Update(bool isShooting)
    {
        var level = GameplayCommons.Instance;
        if (!ForcePlant && level.touchesController.shootTouchController is not { ReleasedThisFrame: true }) return 0;
        if (level.weaponsController.SelectorOpen) return 0; // a mine asked for waits until it closes
        ForcePlant = false;
        return level.weaponsController.MayShoot && TryPlantMine() ? 1 : 0;
    }

    bool TryPlantMine()
    {
        var tank = GameplayCommons.Instance.playersTankController;
        var place = tank.tankBase.Position;
        mines.Clear();
        Stage.All(mines);
        if (mines.Exists(mine => IsClose(mine.Owner.Position.X, place.X) && IsClose(mine.Owner.Position.Y, place.Y)))
        {
            SoundManager.instance.PlayCantPlaceMineSound();
            return false;
        }
        tank.SetTurretSprite(doBounce: true);
        SoundManager.instance.PlayMinePlaceSound();
        Templates.Mine2D.Spawn(place);
        return true;

        static bool IsClose(float a, float b) => MathF.Abs(a - b) <= MinesProximityTreshhold + 0.0001f; // for rounding
    }
}
