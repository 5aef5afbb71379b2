namespace Bravura.Game;

// Tap controls: the tank drives where a finger taps, goes for a target that a finger picks, and shoots by itself
public partial class TouchesController
{
    const float TargetCheckInterval = 0.25f; // seconds
    const float AutoattackWindupTimerMax = 0.33f, AutoattackWindDownTimerMax = 2; // seconds
    const int MaxPathSteps = 1000;

    /// <summary>One at a time.</summary>
    ObservedTouch? observedTouch;
    /// <summary>Of the decisions of a touch, only the first makes a sound.</summary>
    bool AllowTouchSound;

    ForceSelectedEntity? forceSelectedEntity;
    IntVector2? LastForcedEntityMapPosition;
    double lastTimeCheckedTarget;

    /// <summary>The target that the player picked.</summary>
    public ForceSelectedEntity? ForceSelectedEntity
    {
        get => forceSelectedEntity;
        set => (forceSelectedEntity, LastForcedEntityMapPosition) = (value, value?.GetMapPoint());
    }

    public void DropForceSelectedEntity()
    {
        ForceSelectedEntity = null;
        AutoAimHelper.DropCurrentTargetIfForced();
    }

    void BeginWatching(Touch touch)
    {
        if (observedTouch != null) return;
        AllowTouchSound = true;
        observedTouch = new(this, touch);
        observedTouch.UpdateTouch(touch);
    }

    void Watch(Touch touch)
    {
        observedTouch?.UpdateTouch(touch);
        if (touch.IsOver && observedTouch?.TouchId == touch.Id) observedTouch = null;
    }

    /// <summary>A finger points at this.</summary>
    public void ProcessForceSelectedEntity(ForceSelectedEntity entity)
    {
        if (entity.IsHPBearerEntity) GoFor(entity, picked: true, keepPath: false);
        else
        {
            ForceSelectedEntity = null;
            bool found = Gameplay.PathController.TrySetPathForPlayer(entity.SimplePathWorldPoint,
                forcePassableForTarget: false, forWalk: true, actuallySetPath: true, MaxPathSteps) >= 0;
            if (found) PlayCue();
            else PlayRefusal();
        }
        SilenceTouch();
    }

    public void SilenceTouch() => AllowTouchSound = false;

    /// <summary>Looks after the picked target: it may have come into range, driven on, or be gone.</summary>
    void UpdateForceSelectedEntity()
    {
        if (forceSelectedEntity is not { } entity) return;
        if (entity.GetWorldPosition() == null)
        {
            ForceSelectedEntity = null;
            Player.DropCurrentPath();
            return;
        }
        if (Clock.UnscaledTime - lastTimeCheckedTarget < TargetCheckInterval) return;
        lastTimeCheckedTarget = Clock.UnscaledTime;
        GoFor(entity, picked: false, keepPath: Player.HasPath && LastForcedEntityMapPosition == entity.GetMapPoint());
    }

    /// <summary>Shoots it from here, or drives there. The guided rocket goes there by itself.</summary>
    void GoFor(ForceSelectedEntity entity, bool picked, bool keepPath)
    {
        var position = entity.GetWorldPosition()!.Value;
        bool byRocket = Gameplay.weaponsController.SelectedWeapon == WeaponTypes.guidedRocket;
        if (byRocket && !GuidedRocket.CheckPathPossible(entity)) Refuse(); // a rocket cannot push crates out of its way, as the tank would
        else if (AutoAimHelper.TryForcingAutoaimTarget(position, entity.SelectedEnemyTank, entity.SelectedSpawner, entity.SelectedObstacle)
            || byRocket)
        {
            Player.DropCurrentPath();
            Confirm();
        }
        else if (keepPath) return;
        else if (Gameplay.PathController.TrySetPathForPlayer(position.XY(), forcePassableForTarget: entity.SelectedSpawner == null,
            forWalk: false, actuallySetPath: true, MaxPathSteps) >= 0) Confirm();
        else Refuse();

        void Refuse()
        {
            if (picked) PlayRefusal();
            ForceSelectedEntity = null;
        }

        void Confirm()
        {
            ForceSelectedEntity = entity;
            if (!picked) return;
            PlayCue();
            entity.SelectionFlash();
            entity.ShowHPBar();
        }
    }

    void PlayCue()
    {
        if (AllowTouchSound) Sound.PlayGotoSound();
    }

    void PlayRefusal()
    {
        if (AllowTouchSound) Sound.playGameplaySound(Sounds.SimpleControlsCannotGo);
    }

    // --- shooting by itself ---

    float AutoattackWindupTimer;
    bool AutoattackTriggered, AutoattackActive;

    /// <summary>An enemy shoots at the player: after a moment the tank shoots back, for a while.</summary>
    public void TriggerAutoAttack()
    {
        AutoattackTriggered = true;
        if (AutoattackActive) AutoattackWindupTimer = 0;
    }

    void UpdateAutoattack()
    {
        if (!AutoattackTriggered) return;
        AutoattackWindupTimer += Clock.Delta;
        if (AutoattackWindupTimer < (AutoattackActive ? AutoattackWindDownTimerMax : AutoattackWindupTimerMax)) return;
        AutoattackWindupTimer = 0;
        AutoattackTriggered = AutoattackActive = !AutoattackActive;
    }

    bool TapsShoot()
    {
        var weapon = Gameplay.weaponsController.SelectedWeaponController;
        if (!weapon.DoAutoShoot && forceSelectedEntity == null) return false;
        if (forceSelectedEntity != null && weapon.CheckPathAutoshoot(forceSelectedEntity)) return true;
        return Player is { } tank && AutoAimHelper.UpdateAutoaimLogicAndGetVector(true, true) != null
            && (tank.WasAttackedRecently || AutoattackActive || forceSelectedEntity != null);
    }
}
