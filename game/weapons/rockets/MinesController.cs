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
        if (!Gameplay.weaponsController.TakeRelease() && !ForcePlant) return 0;
        if (Gameplay.weaponsController.SelectorOpen) return 0; // a forced one waits until the selector closes
        ForcePlant = false;
        return Gameplay.weaponsController.MayShoot && TryPlantMine() ? 1 : 0;
    }

    bool TryPlantMine()
    {
        var place = Player.TankBase.Position;
        mines.Clear();
        Stage.All(mines);
        if (mines.Exists(mine => IsClose(mine.Owner.Position.X, place.X) && IsClose(mine.Owner.Position.Y, place.Y)))
        {
            Sound.PlayCantPlaceMineSound();
            return false;
        }
        Player.SetTurretSprite(doBounce: true);
        Session?.RaiseSoundEvent(SoundManager.NetworkSoundType.MinePlaced);
        Sound.PlayMinePlaceSound();
        MatchObjects.Spawn(Templates.Mine2D, Templates.mineTemplate, place);
        return true;

        static bool IsClose(float a, float b) => MathF.Abs(a - b) <= MinesProximityTreshhold + 0.0001f; // for rounding
    }
}
