using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>The battlefield behind the menus: tanks wander about, rockets fly through, and the player may pop them.</summary>
public class MainMenuTanksController : Component
{
    const float TapReach = 1;
    const float ZoomTime = 0.5f, TiltedZoomStart = 1.3f * 0.27f; // seconds, and share of the field of view
    const int TanksToOpenDebugMenu = 3;
    const float SecondsPerUnit = 6, LeastPan = 1, FarthestPan = 2; // of the camera

    // Around the view, and as far as the camera pans
    static readonly Vector2[] bushes =
    [
        new(-5.7f, 4.7f), new(-4.75f, 4.9f), new(5.4f, -4.8f), new(9.1f, 2.2f), new(-9.3f, -3.6f),
        new(-2.6f, -6.4f), new(3.4f, 6.3f), new(9.7f, -5.9f), new(10.5f, -5.2f), new(-10.4f, 6),
    ];

    // What this scene wants
    public bool FireRockets, DoInitialZoom, ReduceTanksCount, SlowTanksDown, TouchKillsTanks, dragCameraAround, DisableTanks;

    public EffectsSpawner? effectsSpawner;
    public readonly List<MainMenuTankController> tanks = [];
    public readonly List<MainMenuGuidedRocket> rockets = [];
    public int TappedExplodedTanks { get; private set; }

    float shakeFactor, targetCameraOrtoSize;
    bool initialZoomCompleted, shakeOrtoDirection, shakeRotationDirection;
    Vector3 initialCameraPosition;

    static Camera View => Camera.Main!;
    static float FieldOfView => CameraController.globalCameraSettings.fov;

    /// <summary>A tilted camera sees farther: what starts outside the view starts so many times as far out. Random with each call.</summary>
    public static float PerspectiveModeBoundsMultiplier => FieldOfView / CameraController.FovToUse * Dice.Range(1.7f, 2.2f);

    protected override void Started()
    {
        View.OrthoSize = targetCameraOrtoSize = CameraController.GetOrthoSize();
        RandomPoints.Measure();
        if (TiltedLook) CameraController.ApplyPerspectiveCameraSettings(View, CameraController.globalCameraSettings);
        View.Tilt?.FieldOfView = FieldOfView;
        var season = Stage.First<GraphicsModeSelectionSceneController>() != null ? TileMap.TilesType.SummerTiles : App.GetTilesTypeForMenu();
        Stage.First<TileMap>()!.InitTileMap(season);
        for (int i = 0; App.RemoteConfigReader.SettingsProfile.effects_dark_spotlights && i < 3; i++) MenuSpotlightController.InitSpotlight(season);
        foreach (var place in bushes) Stage.Spawn(Bush(EffectsSpawner.GroundName(season)), place.AtZ(0));
        effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.MainMenu, season);

        WeaponTypes[] weapons = DisableTanks ? [] : ReduceTanksCount
            ? [machinegun, shotgun, cannon]
            : [machinegun, shotgun, minigun, cannon, gold, homingRocket, laser, railgun];
        foreach (var weapon in weapons)
        {
            var tank = Templates.mainMenuTank.Spawn(RandomPoints.GetRandomMovePoint()).Need<MainMenuTankController>();
            tank.InitTank(this, weapon, SlowTanksDown);
            tanks.Add(tank);
        }
        for (int i = 0; FireRockets && i < 2; i++)
        {
            var rocket = Templates.ForLook(Templates.MainMenuRocket2D, Templates.mainMenuRocket)
                .Spawn(RandomPoints.GetRandomOffScreenPoint()).Need<MainMenuGuidedRocket>();
            rocket.InitRocket(this);
            rockets.Add(rocket);
        }

        if (DoInitialZoom) ZoomOut().Then(() => initialZoomCompleted = true);
        else initialZoomCompleted = true;
        initialCameraPosition = View.Owner.Position;
        if (dragCameraAround) Pan();
    }

    static SceneObject Bush(string season) =>
        new SceneObject("Bush") { new SpriteRenderer($"bush-{season}") { Layer = SortingLayers.Bushes, Shadow = 8 } }.Wearing("bush", $"leaf-{season}");

    Tween ZoomOut()
    {
        if (View.Tilt is { } tilt) return Tween.Value(this, degrees => tilt.FieldOfView = degrees, tilt.FieldOfView *= TiltedZoomStart, FieldOfView, ZoomTime);
        return Tween.Value(this, size => View.OrthoSize = size, View.OrthoSize /= 2, targetCameraOrtoSize, ZoomTime);
    }

    void Pan()
    {
        var camera = View.Owner;
        Vector2 target;
        do target = initialCameraPosition.XY() + new Vector2(Dice.Range(-FarthestPan, FarthestPan), Dice.Range(-FarthestPan, FarthestPan));
        while (Vector2.Distance(target, camera.Position2D) < LeastPan);
        camera.MoveTo(target.AtZ(camera.Position.Z), SecondsPerUnit * Vector2.Distance(target, camera.Position2D))
            .Ease(Ease.InOutQuint).Delay(Dice.Range(0.1f, 0.5f)).Then(Pan);
    }

    protected override void Update()
    {
        foreach (var touch in Controls.Touches)
            if (TouchKillsTanks && touch.Phase == TouchPhase.Began && !Taps.Owns(touch.Id))
                ProcessTap(View.ScreenToWorld(touch.Position, Tilt.Air).XY());
        effectsSpawner!.Update();
        if (initialZoomCompleted) Shake();
    }

    void ProcessTap(Vector2 point)
    {
        foreach (var tank in tanks)
            if (Vector2.Distance(tank.TankBase.Position2D, point) <= TapReach) ProcessTankDestructionFromTap(tank);
        foreach (var rocket in rockets)
            if (Vector2.Distance(rocket.Owner.Position2D, point) <= TapReach) rocket.ExplodeRocket();
    }

    void ProcessTankDestructionFromTap(MainMenuTankController tank)
    {
        tank.ResetTank(showExplosion: true);
        if (++TappedExplodedTanks == TanksToOpenDebugMenu && GlobalCommons.IsDevMode) DebugMenuController.ShowMenu();
    }

    /// <summary>For explosions. Does nothing until the opening zoom has ended.</summary>
    public void ShakeCamera(float amount)
    {
        if (!initialZoomCompleted || !Profile.ScreenShakeEnabled) return;
        shakeFactor = MathF.Max(shakeFactor, amount);
        shakeOrtoDirection = Dice.Value > 0.5f;
        shakeRotationDirection = Dice.Value > 0.5f;
    }

    void Shake()
    {
        if (shakeFactor <= 0 || Clock.Scale == 0)
        {
            View.OrthoSize = targetCameraOrtoSize;
            View.Tilt?.FieldOfView = FieldOfView;
            return;
        }
        shakeFactor = MathF.Max(0, shakeFactor - Clock.Delta * CameraController.SHAKE_FACTOR_DEPLETIONRATE);
        float growth = shakeFactor * CameraController.SHAKE_ORTO_MOD, turn = shakeFactor * CameraController.SHAKE_ROTATION_MOD;
        if (View.Tilt is { } tilt) tilt.FieldOfView = FieldOfView + shakeFactor / 10;
        else View.OrthoSize = targetCameraOrtoSize + (shakeOrtoDirection ? -growth : growth);
        View.Owner.Rotation = shakeRotationDirection ? -turn : turn;
    }
}
