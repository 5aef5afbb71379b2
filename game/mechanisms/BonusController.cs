namespace Bravura.Game;

/// <summary>Something to pick up.</summary>
public partial class BonusController : Component
{
    public enum BonusType
    {
        coinBonus, healthBonus, freezeBonus, bombBonus, ShotgunAmmoBonus, RicochetAmmoBonus, TripleAmmoBonus, ShockAmmoBonus, MinigunAmmoBonus, CannonAmmoBonus,
        HomingRocketAmmoBonus, LaserAmmoBonus, GuidedRocketAmmoBonus, RailgunAmmoBonus, MinesAmmoBonus, FlamethrowerAmmoBonus, bronzeCoinBonus, goldenCoinBonus,
        platinumCoinBonus, invisibilityBonus, doubleDamageBonus, revealMapBonus, skirmishModeArmorBonus, skirmishModeSpeedBonus, ShotgunWeapon, RicochetWeapon,
        TripleWeapon, ShockWeapon, MinigunWeapon, CannonWeapon, HomingRocketWeapon, LaserWeapon, GuidedRocketWeapon, RailgunWeapon, MinesWeapon, MachinegunWeapon, FlamethrowerWeapon,
    }

    public static bool disappearingCoins = true;
    public BonusType bonusType;

    public void SetupCoin(BonusType coinType) { }
    public void DestroyBonus() { }
}
