using static Bravura.Game.WeaponSwitchController;

namespace Bravura.Game;

/// <summary>
/// What the player's fingers mean in a level: it gives each touch to the stick or zone in which it began, or watches it as a tap, and tells
/// the tank where to drive and to aim. It decides whether the player shoots, and nobody else steps the player's weapons.
/// </summary>
public partial class TouchesController : Component
{
    /// <summary>Touches on <see cref="Other"/> are ignored.</summary>
    public enum TouchLocation { Move, Shoot, SelectWeapon, ZoomOut, Other }
    public enum TankPointerType { movePointer, shootPointer }

    const float TankRadius = 1.5f; // with sticks, touches so near to the tank do not count

    /// <summary>
    /// On screens wider than the second number to 9, touches within so many inches of the sides do not count: they come from holding the
    /// phone.
    /// </summary>
    public static float TouchesFilterDistance = 0.2f, TouchesHorizontalFactor = 16.5f;

    /// <summary>None with taps.</summary>
    public TouchController? MoveTouchController, ShootTouchController;
    WeaponSelectionTouchController weaponSelectionTouchController = null!;
    TouchController zoomOutTouchController = null!;
    TouchController[] allTouchControllers = [];
    DeviceThumbs? deviceThumbs;
    DeviceButtons deviceButtons = null!;

    static bool IsTutorial => Mode == GameplayMode.TutorialLevel;
    static bool ShootingEnabled => !IsTutorial || Gameplay.tutorialController!.ShootingEnabled;

    protected override void Started()
    {
        ObservedTouch.LastSelectedDestructableEntity = null; // that of the last level
        weaponSelectionTouchController = new WeaponSelectionTouchController();
        zoomOutTouchController = new ZoomOutTouchController();
        deviceButtons = new(this, weaponSelectionTouchController, zoomOutTouchController);
        if (!Profile.UseSimpleControls)
        {
            MoveTouchController = CreateStick(TankPointerType.movePointer);
            ShootTouchController = CreateStick(TankPointerType.shootPointer);
            ShootTouchController.KeepLastAngle = true;
            deviceThumbs = new(this);
        }
        allTouchControllers = MoveTouchController == null
            ? [weaponSelectionTouchController, zoomOutTouchController]
            : [MoveTouchController, ShootTouchController!, weaponSelectionTouchController, zoomOutTouchController];
    }

    TouchController CreateStick(TankPointerType role) =>
        Profile.UseStaticControls ? new StationeryAnalogTouchController(role, this) : new AnalogTouchController(role, this);

    protected override void Update()
    {
        if (!Gameplay.InitComplete) return;
        UpdateAutoattack();
        UpdateForceSelectedEntity();
        if (Device.HasTouchScreen)
        {
            deviceButtons.Update();
            foreach (var touch in deviceThumbs?.Touches() ?? Controls.Touches) Process(touch);
        }

        bool isShooting = ShootTouchController?.TouchActive ?? TapsShoot();
        if (PerkSelectionDialogController.DialogIsOpen) isShooting = false;
        else if (!Device.HasTouchScreen) isShooting |= UpdateKeys();
        if (Player is { PlayerActive: true }) Gameplay.weaponsController.Update(isShooting);

        if (MoveTouchController == null || ShootTouchController == null) return;
        MoveTouchController.UpdateControlsPosition();
        ShootTouchController.UpdateControlsPosition();
        if (!MoveTouchController.TouchActive && !ShootTouchController.TouchActive) return;
        ForceSelectedEntity = null;
        Player?.DropCurrentPath();
    }

    // --- touches ---

    void Process(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
        {
            if (Clock.Scale > 0) Begin(touch);
            return;
        }
        Watch(touch);
        foreach (var controller in allTouchControllers)
        {
            if (controller.TouchID != touch.Id) continue;
            if (touch.IsOver) controller.EndTouch(touch);
            else if (touch.Phase == TouchPhase.Moved) controller.ProcessTouchMove(touch);
            else controller.PersistTouch(touch);
        }
    }

    void Begin(Touch touch)
    {
        if (touch.Id == Controls.MouseFinger && Gameplay.weaponsController.SelectorOpen) return; // it is choosing a weapon, while a match runs on
        if (MessagesController.IsOpen && !DeviceThumbs.Play(touch.Id)) return; // it closes a message, while the keys may drive on
        var location = GetTouchLocation(touch.Position);
        if (MoveTouchController == null && location is TouchLocation.Move or TouchLocation.Shoot) BeginWatching(touch);
        if (MoveTouchController != null && IsNearTank(touch.Position) || location == TouchLocation.Shoot && !ShootingEnabled) return;
        if (GetControllerForLocation(location) is { TouchActive: false } controller) controller.ProcessTouchStart(touch);
    }

    TouchController? GetControllerForLocation(TouchLocation location) => location switch
    {
        TouchLocation.Move => MoveTouchController,
        TouchLocation.Shoot => ShootTouchController,
        TouchLocation.SelectWeapon => weaponSelectionTouchController,
        TouchLocation.ZoomOut => zoomOutTouchController,
        _ => null,
    };

    public TouchLocation GetTouchLocation(Vector2 point)
    {
        if (ButtonAt(point) is { } button) return button;
        bool left = point.X < (int)Screen.Width / 2;
        if (!left && MoveTouchController == null && Gameplay.weaponsController.ActiveGuidedRocket.IsAlive()) return TouchLocation.Move;
        if (!ProcessTouchFilterTest(point)) return TouchLocation.Other;
        if (!left) return TouchLocation.Shoot;
        // The stick answers only once the level stands, taps do so earlier
        return Gameplay.LevelFullyInitialized || MoveTouchController == null ? TouchLocation.Move : TouchLocation.Other;
    }

    /// <summary>The zone of a button of the display; none on the battlefield.</summary>
    public TouchLocation? ButtonAt(Vector2 point)
    {
        var display = Gameplay.gameplayUIController;
        if (display.CheckUIButtonsHit(point.X, point.Y) || PerkSelectionDialogController.DialogIsOpen) return TouchLocation.Other;
        bool left = point.X < (int)Screen.Width / 2;
        var (button, center) = left ? (display.WeaponSelectButton, display.weapponsButtonScreenPosition)
            : (display.BinocularsButton, display.binocularsButtonScreenPosition);
        float half = Screen.Height / 4.8f * 0.5f * display.UpperButtonsScale;
        var distance = Vector2.Abs(point - center);
        if (button is not { Enabled: true } || distance.X > half || distance.Y > half) return null;
        return left ? TouchLocation.SelectWeapon : TouchLocation.ZoomOut;
    }

    static bool ProcessTouchFilterTest(Vector2 point) =>
        Screen.Aspect <= TouchesHorizontalFactor / 9 || MathF.Min(point.X, Screen.Width - point.X) / CameraController.GetDPI() > TouchesFilterDistance;

    public static bool IsNearTank(Vector2 point) =>
        Player is { } tank && Vector2.Distance(GetWorldTouchPos(point).XY(), tank.TankBase.Position2D) < TankRadius;

    public static Vector3 GetWorldTouchPos(Vector2 point) => Camera.Main!.ScreenToWorld(point);

    /// <summary>The weapon button is held: the sticks rest.</summary>
    public bool WeaponsMenuActive => weaponSelectionTouchController.TouchActive;
    public bool WeaponsMenuClosesWithFinger => weaponSelectionTouchController.ClosesWithFinger;

    public void ResetAllTouches()
    {
        foreach (var controller in allTouchControllers) controller.ForceEndTouch();
    }

    // --- where the tank drives and aims ---

    /// <summary>Length 0 to 1.</summary>
    public Vector2 MovementVector => PerkSelectionDialogController.DialogIsOpen ? default
        : Device.HasTouchScreen ? MoveTouchController?.GetNormalizedDirectionVector() ?? default : KeyboardMovementVector;

    /// <summary>Any length.</summary>
    public Vector2 ShootingVector
    {
        get
        {
            if (!Device.HasTouchScreen) return KeyboardShootingVector;
            if (ShootTouchController != null) return ShootTouchController.GetNormalizedDirectionVector(); // it keeps its last angle
            if (AutoAimHelper.UpdateAutoaimLogicAndGetVector(true, true) is { } target) return target.XY();
            return Player.GetNextPathPoint() is { } next ? (next - Player.TankBase.Position2D).Unit() : Player.TankBase.Up;
        }
    }
}
