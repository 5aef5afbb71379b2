namespace Bravura.Game;

// Sizes of the screen and of what is seen on it
public partial class GlobalCommons
{
    /// <summary>Side of a cell in world units.</summary>
    public const float GRID_SIZE = 1.09f;

    public const float MaxTankTurretShiftFactor = 0.1f, TankTurretShiftReturnFactor = 1.25f;
    public const float MINIMUM_SMALL_HP_BAR_WIDTH = 0.05f, SMALL_HP_BAR_SCALE_SPEED_FACTOR = 10, HPBarShakeFactor = 0.005f;
    public const int FlashFrameCount = 3;
    /// <summary>Height of an enemy's emoji bubble above its tank.</summary>
    public const float EnemyEmojiOffset = GRID_SIZE / 2;

    public static bool _newParticleEffectsEnabled;
    public static bool newParticleEffectsEnabled => _newParticleEffectsEnabled || instance.globalGameStats.PerspectiveModeEnabled;

    /// <summary>Megabytes of memory from which enemies have trim of a deeper colour; the remote settings overwrite it.</summary>
    public int GlossyShaderRamRequirements;
    public static bool UseGlossyShader => Device.MemoryMegabytes >= instance.GlossyShaderRamRequirements;

    // Lights; the remote settings switch them on. hiDefLightingEnabled changes nothing: lights are always as fine as the screen.
    public static bool vertexLightingEnabled, hiDefLightingEnabled, lightingEnabledInTwoDimensionalMode, lightingEnabledInPerspectiveMode;
    public static bool VertexLightingEnabled =>
        vertexLightingEnabled && (TiltedLook ? lightingEnabledInPerspectiveMode : lightingEnabledInTwoDimensionalMode);
    public static float lightHeight => TiltedLook ? -1 : 99.79f;

    // How fast the game runs and how it answers; the settings profile overwrites these
    public float GameSpeed_ArcadeControls = 1, GameSpeed_SimpleControls = 1, PlayerSpeedCoefficitent = 1, EnemiesSpeedCoefficitent = 1;
    public int AnalogControlsFilterMilliseconds = 35;
    public float GameSpeed => globalGameStats.UseSimpleControls ? GameSpeed_SimpleControls : GameSpeed_ArcadeControls;

    /// <summary>In pixels.</summary>
    public float analogDeadzone;
    float analogMax;
    public float AnalogMax => analogMax * globalGameStats.ControlsSensitivityCoefficient * globalGameStats.RemoteControlsSensitivityCoefficient;

    readonly List<TileMap.TilesType> menuTilesTypesSequence = [];
    int menuTilesTypesSequenceIndex;

    public static float ScreenHeightInInches => Screen.Height / CameraController.GetDPI();
    /// <summary>Screen height of the smallest phone, for which everything is designed.</summary>
    public const float LeastHeightInInches = 2.48f;
    /// <summary>Scale of the controls that thumbs reach for: the taller the screen, the smaller they are, but never below the least.</summary>
    public static float GetThumbScale(float least) => Math.Clamp(1 - 0.2f * (ScreenHeightInInches - LeastHeightInInches), least, 1);
    public bool WidescreenMode => Screen.Aspect >= 1.6666666f;

    void InitAnalogLimits()
    {
        analogMax = Math.Clamp(GlobalBalance.DEFAULT_ANALOG_MAX_INCHES / ScreenHeightInInches * Screen.Height,
            GlobalBalance.ANALOG_MAX_MIN, GlobalBalance.ANALOG_MAX_MAX);
        ReinitAnalogDeadzone();
    }

    public void ReinitAnalogDeadzone() => analogDeadzone = globalGameStats.DeadzoneCoefficient * AnalogMax / 6;

    public void CheckControlsBounds()
    {
        if (globalGameStats.ControlsSensitivityCoefficient is < GlobalBalance.CONTROLS_SENSITIVITY_MIN
            or > GlobalBalance.CONTROLS_SENSITIVITY_MAX) ControlsSettingsMenuController.ResetControls();
    }

    public void SetDefaultStaticControlsValuesIfNeeded()
    {
        if (globalGameStats is
            {
                StaticMovementPadPositionX: -1, StaticMovementPadPositionY: -1,
                StaticShootingPadPositionX: -1, StaticShootingPadPositionY: -1
            })
            SetDefaultStaticControlsValues();
    }

    public void SetDefaultStaticControlsValues()
    {
        int third = (int)MathF.Round(Screen.Height / 3);
        globalGameStats.StaticMovementPadPositionX = globalGameStats.StaticMovementPadPositionY = globalGameStats.StaticShootingPadPositionY = third;
        globalGameStats.StaticShootingPadPositionX = (int)MathF.Round(Screen.Width - Screen.Height / 3);
    }

    // --- the season of the battlefield behind the menus ---

    void InitMenuTilesTypesSequence()
    {
        const TileMap.TilesType summer = TileMap.TilesType.SummerTiles, winter = TileMap.TilesType.WinterTiles, desert = TileMap.TilesType.DesertTiles;
        TileMap.TilesType[] seasons = Dice.Value > 0.5f ? [summer, desert, winter] : [summer, winter, desert];
        for (int i = 0; i < 10; i++)
        {
            menuTilesTypesSequence.AddRange(seasons);
            do Dice.Shuffle(seasons); while (seasons[0] == menuTilesTypesSequence[^1]); // never the same season twice running
        }
    }

    public TileMap.TilesType GetTilesTypeForMenu()
    {
        var season = menuTilesTypesSequence[menuTilesTypesSequenceIndex];
        menuTilesTypesSequenceIndex = (menuTilesTypesSequenceIndex + 1) % menuTilesTypesSequence.Count;
        return season;
    }

    // --- what the main camera sees ---

    /// <summary>From the middle of the view to its edge, in world units.</summary>
    public float DynamicHorizontalCameraBorder => Camera.Main!.OrthoSize * Screen.Aspect;
    public float DynamicVerticalCameraBorder => Camera.Main!.OrthoSize;
    public float DynamicHorizontalScreenBorderPlusOneCell => DynamicHorizontalCameraBorder + GRID_SIZE;
    public float DynamicVerticalScreenBorderDistancePlusOneCell => DynamicVerticalCameraBorder + GRID_SIZE;

    public bool IsOnScreen(Vector3 point) =>
        TiltedLook ? IsSeenWithin(point, 1) : IsWithin(point, DynamicHorizontalCameraBorder, DynamicVerticalCameraBorder);
    public bool IsOnScreenPlusOneCell(Vector3 point) => IsOnScreenWithCoefficient(point, TiltedLook ? 1.2f : 1);

    /// <summary>Within that share of the view; in the flat look, of the view and a cell around it.</summary>
    public bool IsOnScreenWithCoefficient(Vector3 point, float coefficient) => TiltedLook
        ? IsSeenWithin(point, coefficient)
        : IsWithin(point, DynamicHorizontalScreenBorderPlusOneCell * coefficient, DynamicVerticalScreenBorderDistancePlusOneCell * coefficient);

    /// <summary>Measured on the screen, not in the world, since a tilted camera sees a trapezium of the floor.</summary>
    static bool IsSeenWithin(Vector3 point, float share)
    {
        var fromMiddle = Vector2.Abs(Camera.Main!.WorldToScreen(point.AtZ(0)) / Screen.Size - new Vector2(0.5f));
        return fromMiddle.X <= share / 2 && fromMiddle.Y <= share / 2;
    }

    static bool IsWithin(Vector3 point, float horizontal, float vertical)
    {
        var distance = Vector2.Abs(point.XY() - Camera.Main!.Owner.Position2D);
        return distance.X <= horizontal && distance.Y <= vertical;
    }

    public static bool AnyPointOnScreenPlusOneCell(List<Vector3> points)
    {
        foreach (var point in points)
            if (instance.IsOnScreenPlusOneCell(point)) return true;
        return false;
    }

    public Vector3 GetRandomFireworksPoint()
    {
        Vector2 view = new(DynamicHorizontalCameraBorder, DynamicVerticalCameraBorder);
        return (Camera.Main!.Owner.Position2D + view * new Vector2(Dice.Value - 0.5f, Dice.Value - 0.5f)).AtZ(0);
    }
}
