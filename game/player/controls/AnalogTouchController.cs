using static Bravura.Game.TouchesController.TankPointerType;

namespace Bravura.Game;

/// <summary>
/// A virtual stick that stands wherever the thumb lands. The move stick drives, and follows a thumb that goes too far. The shoot stick
/// aims by itself until the thumb leaves the dead zone; from then on the thumb aims, until the next touch.
/// </summary>
public class AnalogTouchController : TouchController
{
    const float rawFilterTimeout = 0.3f; // seconds
    const float ManualDeadZone = 1.25f; // factor for the shoot stick without auto-aim
    const float MovePointerScale = 0.8f;

    /// <summary>How quickly the stick creeps under a resting thumb.</summary>
    public static float DriftCompensation = 200.5f;

    protected readonly TouchesController.TankPointerType pointerType;
    readonly TouchesController touchesController;
    protected readonly AnalogPad? pad;
    readonly AimPointer pointer;
    readonly SpriteRenderer? moveBounds;
    readonly float deadZone;

    // In pixels
    Vector2 center, lastCenter;
    Vector2 internalDirectionVector, directionVectorToReport;

    bool touchActive, touchHolding, leftInitialTouchPosition;
    float timeTapped;
    double lastTimeTouchCompleted = double.MinValue;
    int releaseFrame = -1;

    static float Range => App.AnalogMax;
    static bool Stopped => Gameplay.levelStateController.GameplayStopped;
    static bool Dead => Player is not { PlayerDead: false };

    public AnalogTouchController(TouchesController.TankPointerType pointerType, TouchesController touchesController)
    {
        (this.pointerType, this.touchesController) = (pointerType, touchesController);
        bool moves = pointerType == movePointer;
        deadZone = App.analogDeadzone * (moves ? 1 : Profile.UseAutoAim ? GlobalBalance.AUTOAIM_DEADZONE_FACTOR : ManualDeadZone);
        pad = CreatePad(moves ? Templates.AnalogPadMoving : Templates.AnalogPadAiming);
        pointer = new((moves ? Templates.tankMovePointerTemplate : Templates.tankShootPointerTemplate).Spawn(), moves ? MovePointerScale : 1);
        if (moves) moveBounds = CreateMoveBounds();
    }

    protected virtual AnalogPad? CreatePad(TemplateInfo ground) => Profile.ShowGamePads ? new(ground, alwaysShown: false) : null;

    /// <summary>A ring around the tank as wide as the stick's range.</summary>
    protected virtual SpriteRenderer? CreateMoveBounds()
    {
        var ring = Templates.TankMoveBoundsIndicator.Spawn();
        ring.Scale = Range / Screen.Height * 2 * Gameplay.cameraController.initialCameraOrtoSize; // it is drawn with a radius of 1
        var picture = ring.Need<SpriteRenderer>();
        picture.Alpha = 0;
        return picture;
    }

    public override bool TouchActive => touchActive && !touchesController.WeaponsMenuActive;
    public override bool TouchHolding => touchHolding && !Dead && !Stopped;
    public override bool ReleasedThisFrame => releaseFrame == Clock.FrameNumber;
    public override bool IsAutoaiming => Profile.UseAutoAim && touchActive && !leftInitialTouchPosition;
    public override bool ShowAutoaimCursor => Profile.UseAutoAim && touchHolding && !leftInitialTouchPosition && !DebugFlags.hideAutoaimPointer && ShowsCursor;
    static bool ShowsCursor => Gameplay.weaponsController.SelectedWeaponController.ShowCursor;

    // --- the finger ---

    public override void ProcessTouchStart(Touch touch)
    {
        TouchID = touch.Id;
        touchActive = pointerType == movePointer || !Profile.UseAutoAim || AutoAimHelper.UpdateAutoaimLogicAndGetVector(false, false) != null;
        touchHolding = true;
        leftInitialTouchPosition = false;
        center = FindCenter(touch);
        internalDirectionVector = default;
        if (!KeepLastAngle) directionVectorToReport = default;
        timeTapped = Clock.PhysicsTime;
        ShowPad(touch);
    }

    /// <summary>A thumb that was lifted only for a moment gets its old stick back.</summary>
    protected virtual Vector2 FindCenter(Touch touch) =>
        (Clock.UnscaledTime - lastTimeTouchCompleted) * 1000 < App.AnalogControlsFilterMilliseconds ? lastCenter : touch.Position;

    /// <summary>Does it follow the thumb?</summary>
    protected virtual bool Floats => true;

    public override void ProcessTouchMove(Touch touch) => Follow(touch);
    public override void PersistTouch(Touch touch) => Follow(touch);

    void Follow(Touch touch)
    {
        UpdateDirection(touch.Position);
        ShowPad(touch);
    }

    void UpdateDirection(Vector2 finger)
    {
        touchActive = true;
        internalDirectionVector = finger - center;
        if (Floats && pointerType == movePointer && !Profile.LockDynamicControlsCenter && internalDirectionVector.Length() > Range)
        {
            internalDirectionVector = internalDirectionVector.Unit() * Range;
            center = finger - internalDirectionVector;
        }
        if (!KeepLastAngle) directionVectorToReport = internalDirectionVector;
        else if (leftInitialTouchPosition && internalDirectionVector.Length() < 1) return; // exactly in the middle it has no direction
        else if (leftInitialTouchPosition || internalDirectionVector.Length() > deadZone)
        {
            directionVectorToReport = internalDirectionVector.Unit() * Range;
            leftInitialTouchPosition = true;
        }
        else if (Profile.UseAutoAim) AimByItself(finger);
    }

    void AimByItself(Vector2 finger)
    {
        if (Floats) center += (finger - center) * Math.Clamp(Clock.Delta * DriftCompensation / CameraController.GetDPI(), 0, 1);
        if (AutoAimHelper.UpdateAutoaimLogicAndGetVector(false, false) is { } aim) directionVectorToReport = aim.XY();
        else touchActive = false;
    }

    public override void EndTouch(Touch touch)
    {
        UpdateDirection(touch.Position);
        if (TouchHolding && !Gameplay.GamePaused) releaseFrame = Clock.FrameNumber;
        ForceEndTouch();
    }

    public override void ForceEndTouch()
    {
        if (TouchID != INACTIVE_TOUCH_ID) (lastTimeTouchCompleted, lastCenter) = (Clock.UnscaledTime, center);
        touchActive = touchHolding = false;
        TouchID = INACTIVE_TOUCH_ID;
        if (!KeepLastAngle) directionVectorToReport = default;
        pad?.Release();
    }

    public override void ForceSetTouchHolding(bool holding)
    {
        if (TouchHolding && !holding) releaseFrame = Clock.FrameNumber;
        touchHolding = holding;
    }

    // --- where it points ---

    public override Vector2 GetNormalizedDirectionVector() => Normalized(directionVectorToReport);

    public override Vector2 RawDirectionVectorWithTimeoutToFiltered =>
        Normalized(Clock.PhysicsTime - timeTapped < rawFilterTimeout ? internalDirectionVector : directionVectorToReport);

    /// <summary>No length within the dead zone; beyond it the share of the stick's range, at most 1.</summary>
    Vector2 Normalized(Vector2 direction)
    {
        float length = MathF.Min(direction.Length(), Range);
        return length < deadZone ? default : direction.Unit() * (length / Range);
    }

    // --- what the player sees of it ---

    /// <summary>Only thumbs need a pad: mouse and keys play without.</summary>
    void ShowPad(Touch touch)
    {
        if (DeviceThumbs.Play(touch.Id)) return;
        if (Stopped) pad?.Release();
        else pad?.Hold(center, touch.Position);
    }

    public override void UpdateControlsPosition()
    {
        bool visible = false;
        if (!Dead && TouchActive && !Gameplay.GamePaused && !Stopped && Gameplay.LevelFullyInitialized)
        {
            var weapons = Gameplay.weaponsController;
            var (rocket, tank) = (weapons.ActiveGuidedRocket, Player.TankBase);
            var offset = (internalDirectionVector / Camera.Main!.PixelsPerUnit).Rotate(Camera.Main.Owner.Rotation);
            pointer.Place((rocket.IsAlive() ? rocket.Owner : tank).Position2D + offset, isFar: offset.Length() > 1);
            if (moveBounds != null) moveBounds.Owner.Position2D = tank.Position2D;
            if (pointerType == movePointer)
            {
                pointer.Turn(Angles.Of(offset) - 90);
                visible = !weapons.GuidedRocketAftershotPeriodActive;
            }
            else visible = !rocket.IsAlive() && ShowsCursor && (!Profile.UseAutoAim || leftInitialTouchPosition)
                && !(DeviceThumbs.Play(TouchID) && Gameplay.gameplayUIController.Crosshair.Shown);
        }
        if (!pointer.Show(visible) || moveBounds == null) return;
        Tween.KillAll(moveBounds);
        moveBounds.FadeTo(visible && !DebugFlags.hideAnalogPointers ? 0.33f : 0, visible ? 0.15f : 0.25f).Unscaled();
    }

    public override void BouncePointer() => pointer.Bounce();
}
