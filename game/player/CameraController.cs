namespace Bravura.Game;

/// <summary>The gameplay camera: it opens the level, follows the tank with an eye on what the player aims at, shakes, and zooms out.</summary>
public class CameraController : Component
{
    public const float SHAKE_VERYLIGHT = 1.5f, SHAKE_LIGHT = 2, SHAKE_MEDIUM = 3, SHAKE_HARD = 4, SHAKE_VERYHARD = 7, SHAKE_EXTRAHARD = 8;
    public const float MIN_ORTO_SIZE = 5, DEFAULT_ORTO = 5;
    public const float PhoneFov = 30.5f, TabletFov = 35;

    public static float FovToUse = PhoneFov;
    public static CameraSettings globalCameraSettings = SettingsFor(PhoneFov);

    // The settings profile overwrites these: the size of the view for taps (simple) and for sticks (arcade)
    public static float CAMERA_BASE_ORTHO_MULTIPLIER_SIMPLE = 1, CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_SIMPLE = 1.35f;
    public static float CAMERA_BASE_ORTHO_MULTIPLIER_ARCADE = 1, CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_ARCADE = 1.35f;
    // Strength lost per second; shift in units, change of size and turn in degrees for each point of strength
    public static float SHAKE_FACTOR_DEPLETIONRATE = 30, SHAKE_FACTOR_MOD = 0.0175f, SHAKE_ORTO_MOD = 0.04f, SHAKE_ROTATION_MOD = 0.22f;

    const float LookAhead = 1.66f; // units, with the shooting stick at its full length
    const float zoomInOutSpeed = 18, DeathZoomSpeed = zoomInOutSpeed / 40; // size per second
    const float DeathZoom = 0.75f, OpeningZoom = 1.5f, TiltedOpeningZoom = 1.3f;
    const float TiltedZoomRate = 3, TabletInches = 6.9f;
    const float rotationSpeedMax = 10, RotationSpeedUp = 3; // degrees per second, and how much more of it each second

    Camera mainCamera = null!;
    public float initialCameraOrtoSize { get; private set; }
    float normalView, zoomedOutView, playerDeadView;
    float targetCameraOrtoSize; // before the shaking
    float cameraVecticalCompensation;
    bool initialCameraSetComplete, initialCameraZoomComplete;
    public bool zoomOut { get; private set; }

    float shakeFactor, shakeScale;
    Vector2 shakeDirection;
    float shakeOrtoDirection, shakeRotationDirection;
    float currentRotation, rotationSpeed; // of the view over a dead tank

    /// <summary>At the start of the app: a tablet sees more than a phone.</summary>
    public static void ProcessInit()
    {
        FovToUse = ScreenSizeInInches >= TabletInches ? TabletFov : PhoneFov;
        globalCameraSettings = SettingsFor(FovToUse);
    }

    static CameraSettings SettingsFor(float fov) => new(cameraRotation: -20, positionYMod: -7, positionY: -20, fov, fov * 1.33f, fov * 0.8f);

    /// <summary>Tilts the camera, and opens its view wide for the start of a level. Its object stays over the point that it looks at.</summary>
    public static void ApplyPerspectiveCameraSettings(Camera camera, CameraSettings settings) =>
        camera.Tilt = new(-settings.cameraRotation, -settings.positionYMod, -settings.positionY) { FieldOfView = settings.fov * TiltedOpeningZoom };

    public static float ScreenSizeInInches => Screen.Size.Length() / GetDPI();
    public static float GetDPI() => Screen.Dpi;
    /// <summary>Half the height of the view: larger screens show more.</summary>
    public static float GetOrthoSize() =>
        Math.Clamp(MIN_ORTO_SIZE + (GlobalCommons.ScreenHeightInInches - GlobalCommons.LeastHeightInInches) * 0.5162242f, MIN_ORTO_SIZE, 7);

    static float NormalSize => GetOrthoSize() * (Profile.UseSimpleControls ? CAMERA_BASE_ORTHO_MULTIPLIER_SIMPLE : CAMERA_BASE_ORTHO_MULTIPLIER_ARCADE);
    /// <summary>Half the height of the view when a level begins.</summary>
    public static float OpeningSize => NormalSize * OpeningZoom;

    protected override void Created()
    {
        mainCamera = Get<Camera>()!;
        mainCamera.OrthoSize = initialCameraOrtoSize = NormalSize;
        if (TiltedLook)
        {
            ApplyPerspectiveCameraSettings(mainCamera, globalCameraSettings);
            normalView = globalCameraSettings.fov;
            zoomedOutView = globalCameraSettings.zoomOutFov;
            playerDeadView = globalCameraSettings.playerDeadFov;
        }
        else
        {
            float zoomOutFactor = Profile.UseSimpleControls ? CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_SIMPLE : CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_ARCADE;
            normalView = NormalSize;
            zoomedOutView = NormalSize * zoomOutFactor;
            playerDeadView = NormalSize * DeathZoom;
            View = OpeningSize;
        }
        targetCameraOrtoSize = normalView;
        cameraVecticalCompensation = initialCameraOrtoSize * 0.093f / -6.817109f; // the tank stands a little above the middle
        shakeScale = (MathF.Min(2.5f / GlobalCommons.ScreenHeightInInches, 0.9f) + 0.9f) / 2; // less on tall screens

        Tween.Value(this, size => View = size, View, normalView, 2 * TileFlyIn.AllTilesSetTime).Then(() => initialCameraZoomComplete = true);
    }

    /// <summary>What zooming changes: the size of a flat view, the field of view of a tilted one.</summary>
    float View
    {
        get => mainCamera.Tilt?.FieldOfView ?? mainCamera.OrthoSize;
        set
        {
            if (mainCamera.Tilt is { } tilt) tilt.FieldOfView = value;
            else mainCamera.OrthoSize = value;
        }
    }

    protected override void Update()
    {
        if (Player is not { } tank) return;
        if (!tank.PitfallAnimationController.animationInProgress) Follow(tank);
        if (tank.PlayerDead) Zoom(playerDeadView, DeathZoomSpeed);
        else Zoom(zoomOut ? zoomedOutView : normalView, zoomInOutSpeed);

        float size = targetCameraOrtoSize;
        if (Clock.Scale > 0 && (shakeFactor > 0 || tank.PlayerDead))
        {
            shakeFactor = MathF.Max(0, shakeFactor - SHAKE_FACTOR_DEPLETIONRATE * Clock.Delta);
            float shake = shakeFactor * shakeScale;
            Owner.Position2D += shakeDirection * shake * SHAKE_FACTOR_MOD;
            Owner.Rotation = currentRotation + shakeRotationDirection * shake * SHAKE_ROTATION_MOD;
            size += shakeOrtoDirection * shake * SHAKE_ORTO_MOD;
        }
        if (initialCameraZoomComplete) View = size;

        if (!tank.PlayerDead || TiltedLook) return;
        rotationSpeed = MathF.Min(rotationSpeedMax, rotationSpeed + RotationSpeedUp * Clock.Delta);
        currentRotation += rotationSpeed * Clock.Delta;
    }

    void Follow(PlayersTankController tank)
    {
        var weapons = Gameplay.weaponsController;
        var (target, position) = (tank.TankBase.Position2D, Owner.Position2D);
        bool rocket = !Profile.UseSimpleControls && weapons.ActiveGuidedRocket.IsAlive();
        if (rocket) target = weapons.ActiveGuidedRocket!.Owner.Position2D;
        else if (!Profile.UseSimpleControls && weapons.GuidedRocketAftershotPeriodActive) target = weapons.lastTimeGuidedRocketExplosionCoords.XY();
        else if (AimsAhead(tank)) target += Gameplay.touchesController.ShootTouchController!.RawDirectionVectorWithTimeoutToFiltered * LookAhead;

        if (!rocket && (!initialCameraSetComplete || Vector2.Distance(target, position) < 0.01f))
        {
            position = target;
            initialCameraSetComplete = true;
        }
        else position = (target + position * 9) / 10; // each frame, at any speed of the game
        Owner.Position2D = position + new Vector2(0, cameraVecticalCompensation);
    }

    static bool AimsAhead(PlayersTankController tank) =>
        !Gameplay.GamePaused && !tank.PlayerDead && !Gameplay.levelStateController.GameplayStopped && Device.HasTouchScreen
        && Gameplay.touchesController.ShootTouchController is { IsAutoaiming: false, TouchActive: true }
        && Gameplay.weaponsController.SelectedWeapon != WeaponTypes.mines;

    void Zoom(float goal, float rate)
    {
        if (TiltedLook) rate *= TiltedZoomRate;
        if (initialCameraZoomComplete) targetCameraOrtoSize = Vectors.Towards(targetCameraOrtoSize, goal, rate * Clock.Delta);
    }

    /// <summary>Shakes at least this hard: a stronger shake goes on. With a point, only if that is in view.</summary>
    public void ShakeCamera(float amount, Vector3? point = null)
    {
        if (point is { } at && !App.IsOnScreenPlusOneCell(at) || !Profile.ScreenShakeEnabled) return;
        shakeFactor = MathF.Max(shakeFactor, amount);
        shakeDirection = new(EitherWay(), EitherWay());
        (shakeOrtoDirection, shakeRotationDirection) = (EitherWay(), EitherWay());

        static int EitherWay() => Dice.Chance(0.5f) ? 1 : -1;
    }

    /// <summary>Not before the display shows the button for it.</summary>
    public void SetZoomState(bool zoomOut)
    {
        if (Gameplay.gameplayUIController.BinucularsEnabled) this.zoomOut = zoomOut;
    }

    public void ToggleZoomState() => SetZoomState(!zoomOut);

    public void SetOnPlayerImmediately() => Owner.Position2D = Player.TankBase.Position2D + new Vector2(0, cameraVecticalCompensation);

    public void ResetCameraRotationAfterRevival()
    {
        if (TiltedLook) return;
        View = targetCameraOrtoSize = normalView;
        Owner.Rotation = currentRotation = 0;
    }

    public float GetCameraScaleCoefficient() => mainCamera.OrthoSize / initialCameraOrtoSize;
    public float GetCameraDefaultScaleCoefficient() => mainCamera.OrthoSize / DEFAULT_ORTO;
}
