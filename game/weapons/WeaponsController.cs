using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>The player's weapons of one level: what is owned, its ammunition, what is selected.</summary>
public class WeaponsController
{
    const float guidedRocketExplosionCameraTieout = 0.5f; // seconds

    /// <summary>Weakest first. An empty weapon is replaced by the nearest one before it that can shoot.</summary>
    static readonly WeaponTypes[] downwardSelectionItems =
        [machinegun, shotgun, minigun, flamethrower, cannon, homingRocket, mines, guidedRocket, laser,
            railgun, suicide, gold, WeaponTypes.random, ricochet, triple, shocker];

    readonly WeaponController?[] weaponsControllers = new WeaponController?[16];

    // Indexed by weapon; level 0 is not owned. Unless the set is lent, the levels are the profile's own array: what is raised here is saved.
    public int[] weaponsLevels = [];
    public float[] weaponsAmmo = [], weaponsAmmoMax = [];
    public WeaponTypes selectedWeapon;
    public bool InfiniteAmmo;
    bool isLentSet; // only for this level: the player's own weapons stay as they are

    public GuidedRocket? ActiveGuidedRocket;
    /// <summary>One is flying, or was when this frame began.</summary>
    public bool ActiveGuidedRocketPresent;
    public float lastTimeGuidedRocketExploded = -100;
    public Vector3 lastTimeGuidedRocketExplosionCoords;

    long lastReleaseFrame = -1;

    static bool InMatch => Mode == GameplayMode.SkirmishLevel;

    public WeaponController SelectedWeaponController => weaponsControllers[(int)selectedWeapon]!;
    public WeaponTypes SelectedWeapon => selectedWeapon;
    public int[] WeaponsLevels => weaponsLevels;
    /// <summary>True for a moment after a guided rocket's blast. With the sticks, the camera stays there and the tank stands still meanwhile.</summary>
    public bool GuidedRocketAftershotPeriodActive => Clock.PhysicsTime - lastTimeGuidedRocketExploded <= guidedRocketExplosionCameraTieout;

    /// <summary>Not while the tank is dead, gone or falling into a pit, nor while the game is paused or over.</summary>
    public bool MayShoot => !Gameplay.gamePaused && !Player.PlayerDead && !Gameplay.levelStateController.GameplayStopped &&
        Player.TankBase.IsAlive() && Player.PitfallAnimationController is not { animationInProgress: true };

    /// <summary>The player is choosing a weapon. Letting go of the fire control does not shoot then.</summary>
    public bool SelectorOpen => Gameplay.touchesController.WeaponsMenuActive
        || Gameplay.weaponSwitchController.CurrentState == WeaponSwitchController.WeaponSwitchControllerState.On;

    public WeaponsController()
    {
        foreach (var weapon in new WeaponController[]
        {
            new MachinegunController(), new ShotgunController(), new MinigunController(), new CannonController(),
            new HomingRocketController(), new MinesController(),
            new GuidedMissilesController(), new LaserController(), new RailgunController(), new RicochetController(),
            new TripleController(), new ShockerController(),
            new FlamethrowerController(),
        })
            weaponsControllers[(int)weapon.WeaponType] = weapon;
        InitWeapons();
    }

    /// <summary>Starts with all weapons that are owned, full of ammunition. Matches, the tutorial and levels without upgrades lend a set.</summary>
    public void InitWeapons()
    {
        isLentSet = InMatch || Mode == GameplayMode.TutorialLevel || Gameplay.NoUpgradesMode;
        weaponsLevels = isLentSet ? GlobalGameStats.InitEmptyStartingWeaponsSet : Profile.WeaponsLevels;
        weaponsAmmoMax = [.. weaponsLevels.Select((level, weapon) => (float)PlayerBalance.AmmoMax[weapon][level])];
        weaponsAmmo = [.. weaponsAmmoMax];
        selectedWeapon = weaponsLevels[(int)Profile.LastSelectedWeapon] > 0 ? Profile.LastSelectedWeapon : machinegun;
        PublishSelection();
    }

    /// <summary>The next level begins with the same weapon.</summary>
    public void RememberSelection()
    {
        if (!isLentSet) Profile.LastSelectedWeapon = selectedWeapon;
    }

    /// <summary>The other players of a match see it on the turret.</summary>
    public void PublishSelection() => Session?.SetLocalPlayerProperty(NetplayMultiplayerController.PlayerPropsKey_SelectedWeapon, (byte)selectedWeapon);

    /// <summary>Once a frame, from the controls.</summary>
    public void Update(bool isShooting)
    {
        RicochetBullet.ProcessedVisibilityThisFrame = false;
        ActiveGuidedRocketPresent = ActiveGuidedRocket.IsAlive();
        ref float ammo = ref weaponsAmmo[(int)selectedWeapon];
        if (ammo <= 0 && !(selectedWeapon == guidedRocket && ActiveGuidedRocketPresent))
        {
            DownwardSelectWeapon();
            return;
        }
        float used = SelectedWeaponController.Update(isShooting && MayShoot);
        if (used <= 0) return;

        BushController.ResetHiddenTimestamp();
        if (!InfiniteAmmo) ammo = MathF.Max(ammo - used, 0);
        ShowAmmo();
        if (!SelectedWeaponController.BouncesCursor) return;
        Gameplay.touchesController.ShootTouchController?.BouncePointer();
        Gameplay.autoaimPointerController?.BouncePointer();
        Gameplay.gameplayUIController.Crosshair.Bounce();
    }

    /// <summary>Was the fire control let go in this frame? Only the first weapon that asks is told so.</summary>
    public bool TakeRelease()
    {
        if (Gameplay.touchesController.ShootTouchController is not { ReleasedThisFrame: true } || lastReleaseFrame == Clock.FrameNumber) return false;
        lastReleaseFrame = Clock.FrameNumber;
        return true;
    }

    void ShowAmmo() => Gameplay.gameplayUIController.UpdatePlayerAmmo(GetAmmoPercentageForWeapon());

    /// <summary>0 to 1, of the selected weapon if none is named.</summary>
    public float GetAmmoPercentageForWeapon(WeaponTypes? weapon = null)
    {
        int slot = (int)(weapon ?? selectedWeapon);
        if (slot == (int)machinegun) return 1;
        return weaponsAmmoMax[slot] > 0 ? weaponsAmmo[slot] / weaponsAmmoMax[slot] : 0;
    }

    /// <summary>It is owned and loaded.</summary>
    public bool CanShoot(WeaponTypes weapon) => weaponsLevels[(int)weapon] > 0 && weaponsAmmo[(int)weapon] > 0;

    /// <summary>Returns false if it is not owned or is empty; playSound is only about the sound that tells so.</summary>
    public bool SelectWeapon(WeaponTypes type, bool playSound)
    {
        SelectedWeaponController.Update(false); // ends what the old weapon is doing, such as a beam
        if (!CanShoot(type))
        {
            if (playSound) Sound.PlayNotAvailableSound();
            return false;
        }
        Sound.PlayWeaponSwitchSound();
        selectedWeapon = type;
        SelectedWeaponController.OnSelection();
        Player.SetTurretSprite(doBounce: true);
        Gameplay.gameplayUIController.UpdateWeaponSelectButtonFrame(type);
        ShowAmmo();
        PublishSelection();
        return true;
    }

    /// <summary>Selects the next weaker weapon that can shoot and may be selected automatically, or else the machinegun.</summary>
    public void DownwardSelectWeapon(WeaponTypes? from = null)
    {
        int at = Array.IndexOf(downwardSelectionItems, from ?? selectedWeapon) - 1;
        while (at > 0 && !MayBeFallenBackTo(downwardSelectionItems[at])) at--;
        SelectWeapon(downwardSelectionItems[Math.Max(at, 0)], playSound: false);
    }

    bool MayBeFallenBackTo(WeaponTypes weapon) =>
        weaponsControllers[(int)weapon] is { EligibleForDownwardsNoAmmoSelect: true } && CanShoot(weapon);

    /// <summary>Adds a third of the weapon's full ammunition.</summary>
    public void CollectAmmoBonus(WeaponTypes weaponType)
    {
        if (weaponType == machinegun) return;
        int slot = (int)weaponType;
        weaponsAmmo[slot] = MathF.Floor(MathF.Min(weaponsAmmo[slot] + MathF.Ceiling(weaponsAmmoMax[slot] / 3), weaponsAmmoMax[slot]));
        ShowAmmo();
    }

    /// <summary>The tank has picked up a weapon. Outside matches a weapon that is owned already rises by a level.</summary>
    public void ProcessSkirmishWeaponPickup(WeaponTypes weaponBonusType)
    {
        int slot = (int)weaponBonusType;
        if (weaponsLevels[slot] < (InMatch ? 1 : PlayerBalance.MaxWeaponUpgradeLevel)) weaponsLevels[slot]++;
        weaponsAmmoMax[slot] = PlayerBalance.AmmoMax[slot][weaponsLevels[slot]];
        CollectAmmoBonus(weaponBonusType);
        bool isBetter = weaponBonusType > selectedWeapon && weaponBonusType is not (mines or guidedRocket);
        if (isBetter && !ActiveGuidedRocket.IsAlive()) SelectWeapon(weaponBonusType, playSound: false);
        Gameplay.weaponSwitchController.ReinitCovers();
    }

    /// <summary>A player who dies in a match loses the selected weapon or, if the settings say so, all but the machinegun.</summary>
    public void RemoveSelectedWeapon()
    {
        if (NetplayMultiplayerController.MULTIPLAYER_REMOVE_ALL_WEAPONS)
        {
            Array.Clear(weaponsLevels, 1, weaponsLevels.Length - 1);
            SelectWeapon(machinegun, playSound: false);
        }
        else if (selectedWeapon != machinegun)
        {
            weaponsLevels[(int)selectedWeapon] = 0;
            Gameplay.weaponSwitchController.ReinitCovers();
            DownwardSelectWeapon();
        }
    }

    /// <summary>It never runs dry.</summary>
    public void GiveTutorialWeapon(WeaponTypes weaponType)
    {
        weaponsLevels[(int)weaponType] = 1;
        weaponsAmmo[(int)weaponType] = weaponsAmmoMax[(int)weaponType] = 100500;
        SelectWeapon(weaponType, playSound: false);
        InfiniteAmmo = true;
    }

    public void ActivateAmmoUpPerk()
    {
        for (int weapon = 0; weapon < weaponsAmmo.Length; weapon++)
            weaponsAmmo[weapon] = weaponsAmmoMax[weapon] *= PerksState.AmmoUpMultiplier;
    }

    /// <summary>The rocket has ended.</summary>
    public void ResetGuidedRocket(GuidedRocket guidedRocket)
    {
        ActiveGuidedRocket = null;
        lastTimeGuidedRocketExploded = Clock.PhysicsTime;
        lastTimeGuidedRocketExplosionCoords = guidedRocket.Owner.Position;
    }
}
