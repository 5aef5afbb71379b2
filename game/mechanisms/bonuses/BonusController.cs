using static Bravura.Game.BonusController.BonusType;

namespace Bravura.Game;

/// <summary>Something to pick up. Coins scatter where they appear and fly to the player's tank; they come from a pool.</summary>
public partial class BonusController : Component
{
    public enum BonusType
    {
        coinBonus, healthBonus, freezeBonus, bombBonus, ShotgunAmmoBonus, RicochetAmmoBonus, TripleAmmoBonus, ShockAmmoBonus, MinigunAmmoBonus, CannonAmmoBonus,
        HomingRocketAmmoBonus, LaserAmmoBonus, GuidedRocketAmmoBonus, RailgunAmmoBonus, MinesAmmoBonus, FlamethrowerAmmoBonus, bronzeCoinBonus, goldenCoinBonus,
        platinumCoinBonus, invisibilityBonus, doubleDamageBonus, revealMapBonus, skirmishModeArmorBonus, skirmishModeSpeedBonus, ShotgunWeapon, RicochetWeapon,
        TripleWeapon, ShockWeapon, MinigunWeapon, CannonWeapon, HomingRocketWeapon, LaserWeapon,
        GuidedRocketWeapon, RailgunWeapon, MinesWeapon, MachinegunWeapon, FlamethrowerWeapon,
    }

    const float fadeOutTime = 0.75f, BombTime = 1.2f, BombRadius = 1.3f, BombImpulse = 5;
    const int BombBeeps = 3;
    static readonly Vector2 disappearTimeBounds = new(10, 11), scatterImpulseBounds = new(0.02f, 0.04f);

    /// <summary>These help for a while.</summary>
    public static readonly BonusType[] activeBonusTypes = [invisibilityBonus, freezeBonus, doubleDamageBonus];

    /// <summary>Whether coins vanish after a while; the remote settings overwrite it.</summary>
    public static bool disappearingCoins;

    // Set by the template
    public BonusType bonusType;
    public Sprite[] BombBonusSprites = []; // idle, blinking
    public bool doesDisappear;

    public bool PickedUp { get; private set; }

    float spawnedTimestamp, disappearTime;
    bool isCoin;
    bool MarkedForDestruction;
    NetView? view; // in a match
    Body? bonusRB;
    SpriteRenderer bonusSR = null!;
    ThreeDimensionalAvatarController? avatar; // in the tilted look

    static LevelStateController LevelState => Gameplay.levelStateController;

    bool IsBomb => bonusType == bombBonus;
    bool IsWeapon => WeaponBonusToWeaponType.ContainsKey(bonusType);
    float TimeLeft => disappearTime - (Clock.PhysicsTime - spawnedTimestamp);

    protected override void Created()
    {
        bonusRB = Get<Body>();
        bonusSR = Owner.Need<SpriteRenderer>();
        avatar = Owner.Avatar();
        spawnedTimestamp = Clock.PhysicsTime;
        disappearTime = IsBomb ? BombTime : Dice.Range(disappearTimeBounds.X, disappearTimeBounds.Y);
        doesDisappear |= IsBomb;
        if (bonusType is skirmishModeSpeedBonus or skirmishModeArmorBonus) Owner.Scale *= 0.6f;
        else if (IsWeapon) Owner.Scale *= 0.8f;
        if (Owner.Active) Gameplay.enemiesTracker.Track(this); // coins in the pool are inactive: SetupCoin tracks them
        view = Get<NetView>();
        view?.On(nameof(NetworkDestroy), (_, _) => NetworkDestroy());
        if (view != null && MatchObjects.SceneIsReady) Effects.CreateSpawnerSpawnEffect(Owner.Position);
        if (bonusType is not (coinBonus or bronzeCoinBonus or goldenCoinBonus or platinumCoinBonus)) AddLight();
    }

    void AddLight()
    {
        if (!GlobalCommons.VertexLightingEnabled || !Profile.EnableGlowEffect) return;
        var light = Templates.bonusLight.Spawn(Owner.Position.AtZ(GlobalCommons.lightHeight), parent: Owner).Need<PointLight>();
        light.Intensity *= LightingSettings.lightAmountScatter;
        light.Range *= LightingSettings.lightAmountScatter;
    }

    /// <summary>Resets a coin that comes out of the pool.</summary>
    public void SetupCoin(BonusType coinType)
    {
        isCoin = true;
        bonusType = coinType;
        doesDisappear = disappearingCoins;
        PickedUp = attractToPlayer = false;
        Owner.Layer = Layers.Index("Bonuses");
        Gameplay.enemiesTracker.Track(this);
        disappearTime = Dice.Range(disappearTimeBounds.X, disappearTimeBounds.Y);
        spawnedTimestamp = Clock.PhysicsTime;
        levelCompleteAttractSpeedFactor = Dice.Range(0.8f, 1.2f);
        ReinitPlayerRaycastDelay();
        bonusSR.Alpha = 1;
        bonusSR.Sprite = Sprite.Need(coinType switch { platinumCoinBonus => "coin-platinum", goldenCoinBonus => "coin-gold", _ => "coin-bronze" });
        avatar?.Renderer.Face = bonusSR.Sprite;
        Owner.Scale = Dice.Range(0.85f, 1.15f);
        ApplyScatterImpulse();
    }

    void ApplyScatterImpulse() =>
        bonusRB?.AddImpulse(Angles.Direction(Dice.Range(0f, 360f)) * Dice.Range(scatterImpulseBounds.X, scatterImpulseBounds.Y) / 100);

    protected override void Update()
    {
        if (isCoin && LevelState.LevelCompletionPending) Owner.Layer = PhysicsLayers.HitPlayerOnly.LayerId; // it flies through all but the player's tank
        if (IsBomb) Blink();
        if (doesDisappear && !(isCoin && LevelState.LevelCompletionPending)) Disappear();
        else if (isCoin) bonusSR.Alpha = 1;
    }

    /// <summary>A bomb shows its second face for the last quarter of each of three pulses.</summary>
    void Blink()
    {
        float pulses = TimeLeft / (disappearTime / BombBeeps);
        var sprite = BombBonusSprites[pulses - MathF.Floor(pulses) > 0.25f ? 0 : 1];
        if (sprite == bonusSR.Sprite) return;
        bonusSR.Sprite = sprite;
        bool beeps = sprite == BombBonusSprites[1];
        if (beeps) Sound.HeardAt(Owner.Position)?.PlayBombBeepSound();
        if (avatar == null) return;
        avatar.UpdateMaterials(flash: beeps);
        if (!beeps) return;
        Tween.KillAll(avatar.Owner);
        avatar.Owner.LocalScale = new(1.25f);
        avatar.Owner.ScaleTo(1, 0.15f);
    }

    void Disappear()
    {
        if (TimeLeft < fadeOutTime && !IsBomb) bonusSR.Alpha = MathF.Max(TimeLeft / fadeOutTime, 0);
        if (TimeLeft > 0) return;
        if (IsBomb && view == null) ExplodeBomb();
        DestroyBonus();
    }

    public void ExplodeBomb()
    {
        var at = Owner.Position;
        Effects.SpawnExplosionDecal(at);
        new Blast(GlobalBalance.GetExplBarrelDamage(), BombImpulse, BombRadius)
        {
            DamageType = DamageTypes.bombBonusDamage,
            Shared = true,
            SharedDecal = true,
        }.GoOff(at);
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_MEDIUM, at);
    }

    public void DestroyBonus()
    {
        Gameplay.enemiesTracker.UnTrack(this);
        if (isCoin) Gameplay.objectPools.ReturnCoinBonus(this);
        else if (view == null) Owner.Destroy();
        else if (!MarkedForDestruction)
        {
            (MarkedForDestruction, bonusSR.Enabled) = (true, false);
            RequestNetworkDestroy();
        }
    }

    // --- in a match, only the game that owns a pickup can remove it ---

    void RequestNetworkDestroy()
    {
        if (view!.IsMine) NetworkDestroy();
        else view.CallOwner(nameof(NetworkDestroy));
    }

    /// <summary>The old master may have left before it heard that this was taken: the new one is told.</summary>
    public void ProcessMasterClientSwitch()
    {
        if (MarkedForDestruction) RequestNetworkDestroy();
    }

    void NetworkDestroy()
    {
        view!.DestroyForAll();
        if (IsBomb && MatchObjects.SceneIsReady) ExplodeBomb();
    }

    /// <summary>Whoever is near sees and hears that another player has taken it.</summary>
    protected override void Destroyed()
    {
        if (view == null || PickedUp || !MatchObjects.EndsInPlay) return;
        Effects.CreateSpawnerSpawnEffect(Owner.Position);
        if (App.IsOnScreenPlusOneCell(Owner.Position)) PlayBonusSpecificPickupSound(bonusType);
    }

    // --- coins fly to the tank: near ones that see it, after victory all of them ---

    const float playerAttractDistance = 3.5f, AnyDistance = 100500;

    bool attractToPlayer;
    float lastTimeProcessedRaycastToPlayer, currentPlayerRaycastCheckDelay, distanceFactor, levelCompleteAttractSpeedFactor;

    public void ReinitPlayerRaycastDelay() => currentPlayerRaycastCheckDelay = Dice.Range(0.1f, 0.2f);

    protected override void PhysicsUpdate()
    {
        if (!isCoin || Player.PlayerDead) return;
        var way = Player.TankBase.Position2D - Owner.Position2D;
        bool won = LevelState.LevelCompletionPending;
        if (MathF.Abs(Clock.PhysicsTime - lastTimeProcessedRaycastToPlayer) >= currentPlayerRaycastCheckDelay) LookForPlayer(way, won);
        if (attractToPlayer || won) bonusRB!.AddForce(way.Unit() * distanceFactor / 100);
    }

    void LookForPlayer(Vector2 way, bool won)
    {
        lastTimeProcessedRaycastToPlayer = Clock.PhysicsTime;
        ReinitPlayerRaycastDelay();
        float reach = won ? AnyDistance : playerAttractDistance, distance = way.Length();
        attractToPlayer = distance < reach && !Physics.RayCast(Owner.Position2D, way, distance, LayerMasks.allObstacleTypesLayerMask, out _);
        distanceFactor = MathF.Max((reach - distance) / reach, 0); // less than 0 would push it away if the level is won before the next look
        if (!won) return;
        levelCompleteAttractSpeedFactor += 0.04f;
        distanceFactor = MathF.Max(0.7f, distanceFactor * distance / 10 * levelCompleteAttractSpeedFactor);
    }
}
