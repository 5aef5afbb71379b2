namespace Bravura.Game;

/// <summary>The player's weapons of one level: what is owned, its ammunition, what is selected.</summary>
public partial class WeaponsController
{
    public WeaponTypes selectedWeapon;
    public int[] weaponsLevels = new int[16];
    public GuidedRocket? ActiveGuidedRocket;

    public WeaponController? SelectedWeaponController => null;
    public WeaponTypes SelectedWeapon => selectedWeapon;
    public int[] WeaponsLevels => weaponsLevels;
    public bool GuidedRocketAftershotPeriodActive => false;

    public void InitWeapons() { }
    public void Update(bool isShooting) { }
    public bool SelectWeapon(WeaponTypes type, bool playSound) => false;
    public void DownwardSelectWeapon(WeaponTypes? from = null) { }
    public float GetAmmoPercentageForWeapon(WeaponTypes? weapon = null) => 1;
    public void CollectAmmoBonus(WeaponTypes weaponType) { }
    public void ProcessSkirmishWeaponPickup(WeaponTypes weaponBonusType) { }
    public void RemoveSelectedWeapon() { }
    public void GiveTutorialWeapon(WeaponTypes weaponType) { }
    public void ActivateAmmoUpPerk() { }
    public void ResetGuidedRocket(GuidedRocket guidedRocket) { }
}
