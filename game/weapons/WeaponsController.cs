using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>The player's weapons of one level: what is owned, its ammunition, what is selected.</summary>
public class WeaponsController
{
    const float guidedRocketExplosionCameraTieout = 0.5f; // seconds

    /// <summary>Weakest first: what has run dry gives way to the next before it.</summary>
    static readonly WeaponTypes[] downwardSelectionItems =
        [machinegun, shotgun, minigun, flamethrower, cannon, homingRocket, mines, guidedRocket, laser,
            railgun, suicide, gold, WeaponTypes.random, ricochet, triple, shocker];

    readonly WeaponController?[] weaponsControllers = new WeaponController?[16];

    // By weapon; level 0 is not owned. Unless the set is lent, the levels are the profile's own array: one that is raised here is saved.
    public int[] weaponsLevels = [];
    public float[] weaponsAmmo = [], weaponsAmmoMax = [];
    public WeaponTypes selectedWeapon;
    public bool InfiniteAmmo;
    bool ownSet; // lent for this level alone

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
    /// <summary>The camera stays with the blast, and the tank stands, for a moment longer.</summary>
    public bool GuidedRocketAftershotPeriodActive => Clock.PhysicsTime - lastTimeGuidedRocketExploded <= guidedRocketExplosionCameraTieout;

    /// <summary>No shot leaves a tank that is dead or gone, falls or stands still in time.</summary>
    public bool MayShoot => !Gameplay.gamePaused && !Player.PlayerDead && !Gameplay.levelStateController.GameplayStopped &&
        Player.TankBase.IsAlive() && Player.PitfallAnimationController is not { animationInProgress: true };

    /// <summary>Then letting go of the fire control shoots nothing.</summary>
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

    /// <summary>All that is owned in this level, loaded. Levels without upgrades have a set of their own.</summary>
    public void InitWeapons()
    {
        ownSet = InMatch || Mode == GameplayMode.TutorialLevel || Gameplay.NoUpgradesMode;
        weaponsLevels = ownSet ? GlobalGameStats.InitEmptyStartingWeaponsSet : Profile.WeaponsLevels;
        weaponsAmmoMax = [.. weaponsLevels.Select((level, weapon) => (float)PlayerBalance.AmmoMax[weapon][level])];
        weaponsAmmo = [.. weaponsAmmoMax];
        selectedWeapon = weaponsLevels[(int)Profile.LastSelectedWeapon] > 0 ? Profile.LastSelectedWeapon : machinegun;
        PublishSelection();
    }

    /// <summary>The next level begins with the same weapon.</summary>
    public void RememberSelection()
    {
        if (!ownSet) Profile.LastSelectedWeapon = selectedWeapon;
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

    /// <summary>False if it is not owned or empty; then the sound tells so, if asked for.</summary>
    public bool SelectWeapon(WeaponTypes type, bool playSound)
    {
        SelectedWeaponController.Update(false); // it ends what it does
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

    /// <summary>Selects the next weaker weapon that may be taken up by itself and can shoot; in the end the machinegun.</summary>
    public void DownwardSelectWeapon(WeaponTypes? from = null)
    {
        int at = Array.IndexOf(downwardSelectionItems, from ?? selectedWeapon) - 1;
        while (at > 0 && !MayBeFallenBackTo(downwardSelectionItems[at])) at--;
        SelectWeapon(downwardSelectionItems[Math.Max(at, 0)], playSound: false);
    }

    bool MayBeFallenBackTo(WeaponTypes weapon) =>
        weaponsControllers[(int)weapon] is { EligibleForDownwardsNoAmmoSelect: true } && CanShoot(weapon);

    /// <summary>A third of what it holds.</summary>
    public void CollectAmmoBonus(WeaponTypes weaponType)
    {
        if (weaponType == machinegun) return;
        int slot = (int)weaponType;
        weaponsAmmo[slot] = MathF.Floor(MathF.Min(weaponsAmmo[slot] + MathF.Ceiling(weaponsAmmoMax[slot] / 3), weaponsAmmoMax[slot]));
        ShowAmmo();
    }

    /// <summary>A weapon lay there. Outside matches one that is owned gets better.</summary>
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

    /// <summary>Who dies in a match loses the weapon in use, or all but the machinegun.</summary>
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
