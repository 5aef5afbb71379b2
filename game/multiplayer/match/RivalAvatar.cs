using static Bravura.Game.NetplayMultiplayerController;

namespace Bravura.Game;

/// <summary>How another player's tank looks in this game: his colours and weapon, his hits, his wreck. It stands on his hull.</summary>
public class RivalAvatar(RoomPlayer driver) : Component, FlashableItem
{
    const float TurretTurnPerFrame = 36; // degrees
    const float SmokingHealth = 0.25f, SmokeInterval = 0.08f;
    const float HullInBushes = 0.13f, TurretInBushes = 0.28f; // of their height

    public SceneObject Turret { get; private set; } = null!;
    /// <summary>As last heard, 0 to 1.</summary>
    public float HPPercentage { get; private set; } = 1;
    public bool IsInvisible { get; private set; }
    public bool IsInBushes { get; private set; }
    /// <summary>None until the first has been shown.</summary>
    public WeaponTypes? CurrentlySelectedNetworkWeapon { get; private set; }

    SpriteRenderer tankBaseSR = null!, tankTurretSR = null!;
    TankAvatars? avatars; // in the tilted look
    SmallHPBar hpBar = null!;
    ItemFlasher flasher = null!;
    TracksAnimation? tracks;

    float NetworkRotation, turretShiftFactor, lastTimeEmittedSmoke;
    bool NetworkTankExploded, JustRespawned;
    (Vector2 Position, float Rotation) lastPlace;

    protected override void Created()
    {
        Turret = Templates.playerTurretTemplate.Spawn(Owner.Position);
        // What keeps the player's own tank in sight would give this one away
        Get<BushGlimpse>()?.Remove();
        Turret.Get<BushGlimpse>()?.Remove();
        Get<Clearing>()?.Remove();

        (tankBaseSR, tankTurretSR) = (Owner.Need<SpriteRenderer>(), Turret.Need<SpriteRenderer>());
        tankBaseSR.Enabled = tankTurretSR.Enabled = false;
        (tankBaseSR.Tint, tankTurretSR.Tint) = driver.Colors ?? (Color.White, Color.White);
        avatars = TankAvatars.Of(Owner, Turret);
        avatars?.ShowPlayersHull(tankBaseSR.Tint);
        (hpBar, flasher) = (new(Owner), new(this));
    }

    // --- what his game tells ---

    public void TurnTurretTo(float degrees) => NetworkRotation = degrees;

    /// <summary>The recoil of a shot.</summary>
    public void SetMaxTurretShiftFactor() => turretShiftFactor = GlobalCommons.MaxTankTurretShiftFactor;

    public void ShowHealth(float share)
    {
        if (!MatchObjects.SceneIsReady) return; // his game will send it again
        if (share < HPPercentage) ShowHit(share);
        HPPercentage = share;
        if (share <= 0 && !NetworkTankExploded) Explode();
        else if (share > 0 && NetworkTankExploded) Respawn();
    }

    void ShowHit(float share)
    {
        Sound.HeardAt(Owner.Position)?.PlayEnemyHitSound(DamageTypes.bulletDamage);
        flasher.Flash(fromSelection: false);
        hpBar.ShowHit(share);
    }

    void Explode()
    {
        NetworkTankExploded = true;
        (tankBaseSR.Enabled, tankTurretSR.Enabled) = (true, false);
        (tankBaseSR.Sprite, tankBaseSR.Layer) = (Player.PlayersBaseDestroyedSprite, PlayersTankController.DestroyedTankBaseSortingLayerName);
        UnflashItem();
        avatars?.ShowPlayersWreck();
        PlayersTankController.ProcessDestroyedTankEffetcsAt(Owner.Position);
    }

    void Respawn()
    {
        (NetworkTankExploded, JustRespawned) = (false, true);
        Effects.CreateSpawnerSpawnEffect(Owner.Position);
        (tankBaseSR.Sprite, tankBaseSR.Layer) = (Player.PlayerBaseSprites[0], SortingLayers.Tanks);
        avatars?.ShowPlayersHull(tankBaseSR.Tint);
        flasher = new(this);
        hpBar.Refill();
    }

    // --- each frame ---

    protected override void Update()
    {
        IsInBushes = BushController.CheckEntityHidden(Owner.Position);
        if (TiltedLook)
        {
            BushController.Squash(Owner, IsInBushes ? HullInBushes : 1);
            BushController.Squash(Turret, IsInBushes ? TurretInBushes : 1);
        }
        if (!JustRespawned) return;
        JustRespawned = false;
        Effects.CreateSpawnerSpawnEffect(Owner.Position);
        Sound.HeardAt(Owner.Position)?.PlayEnemySpawnSound();
    }

    /// <summary>After the hull has moved. It appears together with the player's own tank.</summary>
    protected override void LateUpdate()
    {
        if (!MatchObjects.SceneIsReady || !Player.PlayerActive) return;
        Turret.Rotation = Angles.Towards(Turret.Rotation, NetworkRotation, TurretTurnPerFrame);
        PlayersTankController.PlaceTurret(Turret, Owner, ref turretShiftFactor);
        UpdateTurretSprite();
        if (driver[PlayerPropsKey_Invis] is bool invisible && invisible != IsInvisible)
        {
            IsInvisible = invisible;
            Effects.CreateSpawnerSpawnEffect(Owner.Position);
        }
        if (!NetworkTankExploded)
        {
            tankBaseSR.Enabled = tankTurretSR.Enabled = !IsInvisible;
            flasher.Update();
            AnimateTracks();
        }
        hpBar.Update(Owner.Position2D, visible: HPPercentage > 0);
        EmitSmoke();
    }

    void UpdateTurretSprite()
    {
        var weapon = driver[PlayerPropsKey_SelectedWeapon] is byte told && MatchObjects.IsPlayersWeapon(told)
            ? (WeaponTypes)told
            : CurrentlySelectedNetworkWeapon ?? WeaponTypes.machinegun;
        if (weapon == CurrentlySelectedNetworkWeapon) return;
        if (CurrentlySelectedNetworkWeapon != null) Sound.HeardAt(Owner.Position)?.PlayWeaponSwitchSound();
        CurrentlySelectedNetworkWeapon = weapon;
        Player.SetTurretSprite(tankTurretSR, doBounce: true, weapon);
        avatars?.ShowPlayersWeapon(weapon, tankTurretSR.Tint, doBounce: true);
    }

    void AnimateTracks()
    {
        var place = (Owner.Position2D, Owner.Rotation);
        tracks ??= new(tankBaseSR, Player.PlayerBaseSprites, avatars?.Hull);
        if (place != lastPlace && !IsInvisible) tracks.Update();
        lastPlace = place;
    }

    void EmitSmoke()
    {
        if (HPPercentage > SmokingHealth || IsInvisible || Clock.PhysicsTime - lastTimeEmittedSmoke < SmokeInterval) return;
        lastTimeEmittedSmoke = Clock.PhysicsTime;
        Effects.SpawnSmoke(Owner.Position, 1, 0.3f);
    }

    /// <summary>For this one frame it shows even an invisible tank.</summary>
    public void FlashItem()
    {
        tankBaseSR.Enabled = tankTurretSR.Enabled = true;
        SetFlash(true);
    }

    public void UnflashItem() => SetFlash(false);

    void SetFlash(bool flash)
    {
        tankBaseSR.Flash = tankTurretSR.Flash = flash;
        avatars?.SetFlash(flash);
    }

    protected override void Destroyed()
    {
        if (MatchObjects.SceneIsReady) Effects.CreateSpawnerSpawnEffect(Owner.Position);
        Turret.Destroy();
    }
}
