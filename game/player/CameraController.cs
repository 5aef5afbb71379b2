namespace Bravura.Game;

/// <summary>The gameplay camera: it opens the level, follows the tank with an eye on what the player aims at, shakes, and zooms out.</summary>
public class CameraController : Component
{
    public const float SHAKE_VERYLIGHT = 1.5f, SHAKE_LIGHT = 2, SHAKE_MEDIUM = 3, SHAKE_HARD = 4, SHAKE_VERYHARD = 7, SHAKE_EXTRAHARD = 8;
    public const float MIN_ORTO_SIZE = 5, DEFAULT_ORTO = 5;

    // The settings profile overwrites these: the size of the view for taps (simple) and for sticks (arcade)
    public static float CAMERA_BASE_ORTHO_MULTIPLIER_SIMPLE = 1, CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_SIMPLE = 1.35f;
    public static float CAMERA_BASE_ORTHO_MULTIPLIER_ARCADE = 1, CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_ARCADE = 1.35f;
    // Strength lost per second; shift in units, change of size and turn in degrees for each point of strength
    public static float SHAKE_FACTOR_DEPLETIONRATE = 30, SHAKE_FACTOR_MOD = 0.0175f, SHAKE_ORTO_MOD = 0.04f, SHAKE_ROTATION_MOD = 0.22f;

    const float LookAhead = 1.66f; // units, with the shooting stick at its full length
    const float zoomInOutSpeed = 18, DeathZoomSpeed = zoomInOutSpeed / 40; // size per second
    const float DeathZoom = 0.75f, OpeningZoom = 1.5f;
    const float rotationSpeedMax = 10, RotationSpeedUp = 3; // degrees per second, and how much more of it each second

    Camera mainCamera = null!;
    public float initialCameraOrtoSize { get; private set; }
    float zoomedOutCameraOrtoSize, playerDeadCameraOrtoSize;
    float targetCameraOrtoSize; // before the shaking
    float cameraVecticalCompensation;
    bool initialCameraSetComplete, initialCameraZoomComplete;
    public bool zoomOut { get; private set; }

    float shakeFactor, shakeScale;
    Vector2 shakeDirection;
    float shakeOrtoDirection, shakeRotationDirection;
    float currentRotation, rotationSpeed; // of the view over a dead tank

    // TODO: the numbers of the tilted camera
    /// <summary>Its place in the start of the app. The flat view needs nothing.</summary>
    public static void ProcessInit() { }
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
        initialCameraOrtoSize = targetCameraOrtoSize = NormalSize;
        zoomedOutCameraOrtoSize = initialCameraOrtoSize
            * (Profile.UseSimpleControls ? CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_SIMPLE : CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_ARCADE);
        playerDeadCameraOrtoSize = initialCameraOrtoSize * DeathZoom;
        cameraVecticalCompensation = initialCameraOrtoSize * 0.093f / -6.817109f; // the tank stands a little above the middle
        shakeScale = (MathF.Min(2.5f / GlobalCommons.ScreenHeightInInches, 0.9f) + 0.9f) / 2; // less on tall screens

        mainCamera.OrthoSize = OpeningSize;
        Tween.Value(this, size => mainCamera.OrthoSize = size, OpeningSize, initialCameraOrtoSize, 2 * TileFlyIn.AllTilesSetTime)
            .Then(() => initialCameraZoomComplete = true);
    }

    protected override void Update()
    {
        if (Player is not { } tank) return;
        if (!tank.PitfallAnimationController.animationInProgress) Follow(tank);
        if (tank.PlayerDead) Zoom(playerDeadCameraOrtoSize, DeathZoomSpeed);
        else Zoom(zoomOut ? zoomedOutCameraOrtoSize : initialCameraOrtoSize, zoomInOutSpeed);

        float size = targetCameraOrtoSize;
        if (Clock.Scale > 0 && (shakeFactor > 0 || tank.PlayerDead))
        {
            shakeFactor = MathF.Max(0, shakeFactor - SHAKE_FACTOR_DEPLETIONRATE * Clock.Delta);
            float shake = shakeFactor * shakeScale;
            Owner.Position2D += shakeDirection * shake * SHAKE_FACTOR_MOD;
            Owner.Rotation = currentRotation + shakeRotationDirection * shake * SHAKE_ROTATION_MOD;
            size += shakeOrtoDirection * shake * SHAKE_ORTO_MOD;
        }
        if (initialCameraZoomComplete) mainCamera.OrthoSize = size;

        if (!tank.PlayerDead) return;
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
        && Gameplay.touchesController.ShootTouchController is { IsAutoaiming: false, TouchHolding: true }
        && Gameplay.weaponsController.SelectedWeapon != WeaponTypes.mines;

    void Zoom(float goal, float rate)
    {
        if (initialCameraZoomComplete) targetCameraOrtoSize = Vectors.Towards(targetCameraOrtoSize, goal, rate * Clock.Delta);
    }

    /// <summary>A stronger shake takes over, a weaker one leaves it. With a point, only if that is in view.</summary>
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
        mainCamera.OrthoSize = targetCameraOrtoSize = initialCameraOrtoSize;
        Owner.Rotation = currentRotation = 0;
    }

    public float GetCameraScaleCoefficient() => mainCamera.OrthoSize / initialCameraOrtoSize;
    public float GetCameraDefaultScaleCoefficient() => mainCamera.OrthoSize / DEFAULT_ORTO;
}
