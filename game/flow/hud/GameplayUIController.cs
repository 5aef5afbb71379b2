using static Bravura.Game.GlobalCommons;

namespace Bravura.Game;

/// <summary>The display over a level: what the player has, what helps him, and the buttons of the level.</summary>
public partial class GameplayUIController : Component
{
    const float FlashFading = 5, FlashFadingInSlowMotion = 0.083f; // a second; a frame
    const float FireButtonFading = 0.05f; // a frame
    const float ButtonsDistance = 65.1f;

    Picture screenFlashImage = null!;
    float screenFlashFactor;
    Label? debugTextFld;
    Picture? pauseButtonImage, fireButtonImage, bulletTimeButtonImage, airstrikeButtonImage, enemiesVisionButtonImage; // online matches have fewer
    Picture? bulletTimeReadinessIndicator, airstrikeReadinessIndicator;
    SceneObject hpPlate = null!, ammoPlate = null!;
    bool removedAirstrikeButton;

    public LagIndicatorImageController LagIndicatorImageController { get; private set; } = null!;

    protected override void Started()
    {
        screenFlashImage = Owner.Need<Picture>("ScreenFlashImage");
        screenFlashImage.Enabled = screenFlashImage.TakesTaps = false;
        LagIndicatorImageController = Owner.Need<LagIndicatorImageController>("LagIndicatorImage");
        if (IsDevMode && !DebugFlags.assetCreationMode) debugTextFld = Owner.Need<Label>("DebugTextFld");
        else Owner.Need("DebugTextFld").Destroy();
        hpPlate = Owner.Need("PlayerHPBarBG");
        ammoPlate = Owner.Need("PlayerAmmoBarBG");

        StartBars();
        StartTexts();
        StartButtons();
        StartEntrance();
    }

    void StartButtons()
    {
        pauseButtonImage = Arm("PauseButton", PauseButtonClick, Key.Escape);
        bulletTimeButtonImage = Arm("BulletTimeButton", ProcessBulletTimeButtonClick, Key.RightMouse);
        airstrikeButtonImage = Arm("AirstrikeButton", ProcessAirstrikeButtonClick, Key.Z, Key.Y); // a German keyboard has its Z there
        enemiesVisionButtonImage = Arm("EnemiesVisionButton", ProcessEnemiesVisionButtonClick);
        fireButtonImage = Arm("TouchControlsFireButton", ProcessTouchControlsFireButtonClick);
        bulletTimeReadinessIndicator = Owner.Need<Picture>("BulletTimeReadinessIndicator");
        airstrikeReadinessIndicator = Owner.Need<Picture>("AirstrikeReadinessIndicator");
        UpdateWeaponSelectButtonFrame(Gameplay.weaponsController.selectedWeapon);
        UpdateEnemiesVisionButtonSprite();

        if (Profile.UseSimpleControls) (fireButtonImage.Alpha, fireButtonImage.Enabled) = (0, false);
        else Remove(ref fireButtonImage);
        if (Mode == GameplayMode.SkirmishLevel)
        {
            Remove(ref pauseButtonImage);
            Remove(ref bulletTimeButtonImage);
            Remove(ref airstrikeButtonImage);
            Remove(ref enemiesVisionButtonImage);
            hpPlate.Need<Rect>().Position += new Vector2(100, 0);
            ammoPlate.Need<Rect>().Position -= new Vector2(100, 0);
        }
        else if (Mode is GameplayMode.CustomLevel or GameplayMode.EditorLevel) RemoveAirstrikeButton(immediate: true);
    }

    Picture Arm(string button, Action click, params ReadOnlySpan<Key> keys) => Owner.Bind(button, click).OnKey(keys).Need<Picture>();

    static void Remove(ref Picture? button)
    {
        button?.Owner.Destroy();
        button = null;
    }

    protected override void Update()
    {
        if (Player is not { } tank) return;
        if (debugTextFld != null) debugTextFld.Text = FormattableString.Invariant($"PI: {Profile.ProgressIndicator}\nDMG MUL: {tank.DamageMultiplier}");
        UpdateReadiness();
        UpdateFireButton();
        UpdateFlash();
        UpdateTimedBonuses();
        UpdateTexts();
        UpdateEntrance();
    }

    // --- the flash over everything ---

    /// <summary>Unless forced, only for players who like flashes.</summary>
    public void FlashScreen(bool force)
    {
        if (force || Profile.ScreenFlashesEnabled) screenFlashFactor = 1;
    }

    void UpdateFlash()
    {
        screenFlashImage.Enabled = screenFlashFactor > 0;
        if (screenFlashFactor <= 0) return;
        screenFlashImage.Alpha = screenFlashFactor;
        float fading = Clock.Scale != App.GameSpeed ? FlashFadingInSlowMotion : FlashFading * Clock.Delta;
        screenFlashFactor = MathF.Max(0, screenFlashFactor - fading);
    }

    // --- buttons ---

    void PauseButtonClick()
    {
        Sound.PlayButtonClickSound();
        Gameplay.TogglePause();
    }

    void ProcessBulletTimeButtonClick()
    {
        Sound.PlayButtonClickSound();
        if (!Gameplay.ActivateBulletTime()) return;
        ControlsAnimator.BumpControl(bulletTimeButtonImage!.Owner);
        Sound.playGameplaySound(Sounds.BulletTimeActivation);
    }

    void ProcessAirstrikeButtonClick()
    {
        if (Gameplay._airstrikeController.CallInAirstrike())
        {
            ControlsAnimator.BumpControl(airstrikeButtonImage!.Owner);
            Sound.PlayButtonClickSound();
        }
        else Sound.PlayNotAvailableSound();
        if (Gameplay.TimesUsedAirstrike >= AirstrikeController.MaxAirstrikesPerLevel) RemoveAirstrikeButton(immediate: false);
    }

    /// <summary>Its neighbours close up.</summary>
    void RemoveAirstrikeButton(bool immediate)
    {
        if (removedAirstrikeButton) return;
        removedAirstrikeButton = true;
        float seconds = immediate ? 0 : 1.5f;
        var (airstrike, vision, ammo) = (airstrikeButtonImage!.Rect, enemiesVisionButtonImage!.Rect, ammoPlate.Need<Rect>());
        airstrike.MoveYTo(airstrike.Position.Y - 90, seconds);
        vision.MoveXTo(vision.Position.X - ButtonsDistance, seconds);
        ammo.MoveXTo(ammo.Position.X - ButtonsDistance, seconds);
    }

    void ProcessEnemiesVisionButtonClick()
    {
        Sound.PlayButtonClickSound();
        Profile.EnableEnemiesVisionIndication = !Profile.EnableEnemiesVisionIndication;
        UpdateEnemiesVisionButtonSprite();
        ControlsAnimator.BumpControl(enemiesVisionButtonImage!.Owner);
    }

    void UpdateEnemiesVisionButtonSprite()
    {
        var sprites = App.Sprites;
        enemiesVisionButtonImage!.Sprite =
            (Profile.EnableEnemiesVisionIndication ? sprites.EnemyVisionButtonEnabled : sprites.EnemyVisionButtonDisabled)._Sprite;
    }

    void ProcessTouchControlsFireButtonClick()
    {
        if (fireButtonImage!.Alpha == 0) return;
        ControlsAnimator.BumpControl(fireButtonImage.Owner);
        Gameplay.weaponsController.SelectedWeaponController.ForceShot();
    }

    /// <summary>With the simple controls, mines have a button of their own.</summary>
    void UpdateFireButton()
    {
        if (fireButtonImage == null) return;
        bool shown = Gameplay.weaponsController.selectedWeapon == WeaponTypes.mines && !Gameplay.gamePaused && !Gameplay.touchesController.WeaponsMenuActive;
        fireButtonImage.Alpha = Vectors.Towards(fireButtonImage.Alpha, shown ? 1 : 0, FireButtonFading);
        fireButtonImage.Enabled = fireButtonImage.Alpha > 0;
    }

    void UpdateReadiness()
    {
        if (bulletTimeButtonImage != null) ShowReadiness(bulletTimeReadinessIndicator!, Gameplay.GetBulletTimeReadinessFactor());
        if (airstrikeButtonImage != null && ShowReadiness(airstrikeReadinessIndicator!, Gameplay.GetAirstrikeReadinessFactor()))
            ControlsAnimator.BumpControl(airstrikeButtonImage.Owner);
    }

    /// <summary>True in the frame in which it becomes ready.</summary>
    static bool ShowReadiness(Picture indicator, float readiness)
    {
        bool wasCharging = indicator.Enabled;
        indicator.Enabled = readiness < 1;
        indicator.Fill = 1 - readiness;
        return wasCharging && !indicator.Enabled;
    }

    public void UpdateWeaponSelectButtonFrame(WeaponTypes weapon) => WeaponSelectButton.Sprite = Sprite.Need(WeaponButtonPicture(weapon));

    /// <summary>Does a touch at this pixel mean a button, not the battlefield? Half faded ones are out of reach, but not those for pause and vision.</summary>
    public bool CheckUIButtonsHit(float screenX, float screenY)
    {
        var point = new Vector2(screenX, screenY);
        return IsHit(fireButtonImage, point, whenFaded: false) || IsHit(bulletTimeButtonImage, point, whenFaded: false)
            || IsHit(airstrikeButtonImage, point, whenFaded: false)
            || IsHit(pauseButtonImage, point, whenFaded: true) || IsHit(enemiesVisionButtonImage, point, whenFaded: true);
    }

    static bool IsHit(Picture? button, Vector2 point, bool whenFaded) =>
        button is { Running: true } && (whenFaded || button.Alpha == 1) && button.Rect.Contains(point);
}
