namespace Bravura.Game;

// How the buttons come in when the tank is ready, and how they dim when the player aims towards them
public partial class GameplayUIController
{
    const float TransitionTime = 0.4f; // seconds
    const float dimmedUIGroupAlphaVal = 0.33f, uiGroupAlphaChangeSpeed = 4; // a second
    const float HintFading = 0.05f; // a frame
    const float MiddleWidth = 352;  // of the panel with the current objective, which stands in the middle at first
    const float MiddleTime = 2.7f;  // seconds until it has gone
    const float SmallestHint = 0.7f;

    /// <summary>The buttons wait while a perk is being chosen.</summary>
    public bool ItemsOutBlocked;
    public bool BinucularsEnabled, WeaponsSelectEnabled;
    public float UpperButtonsScale = 1;
    public Picture WeaponSelectButton = null!, BinocularsButton = null!;
    public MouseCrosshair Crosshair = null!;
    // In pixels, as the window is now
    public Vector2 weapponsButtonScreenPosition => WeaponSelectButton.Rect.ScreenPosition;
    public Vector2 binocularsButtonScreenPosition => BinocularsButton.Rect.ScreenPosition;

    Group upperUIItems = null!, bottomUIItems = null!;
    Picture playerHiddenImage = null!;
    float weaponSelectButtonActivationDelay = 0.25f, binocularsButtonActivationDelay = 0.5f, bottomUIItemsActivationDelay = 0.75f; // seconds after the tank
    bool bottomUIItemsOutComplete, allUIItemsOutComplete;
    Picture? weaponsHint; // for a player who has a new weapon
    float weaponsHintDelay;

    static bool IsTutorial => Mode == GameplayMode.TutorialLevel;

    protected override void Created()
    {
        WeaponSelectButton = Owner.Need<Picture>("WeaponSelectButton");
        BinocularsButton = Owner.Need<Picture>("BinocularsButton");
        Crosshair = Owner.Need<MouseCrosshair>("MouseCrosshair");
    }

    void StartEntrance()
    {
        upperUIItems = Owner.Need<Group>("UpperUIItems");
        bottomUIItems = Owner.Need<Group>("BottomUIItems");
        playerHiddenImage = Owner.Need<Picture>("PlayerHiddenImage");
        (playerHiddenImage.Alpha, playerHiddenImage.Enabled) = (0, false);
        WeaponSelectButton.Enabled = BinocularsButton.Enabled = bottomUIItems.Owner.Active = false;
        PositionUpperButtons();

        // The first lesson shows each button when its turn comes
        if (IsTutorial) weaponSelectButtonActivationDelay = binocularsButtonActivationDelay = bottomUIItemsActivationDelay = float.MaxValue;
        else if (Profile.WeaponsTutorialPending && Mode != GameplayMode.SkirmishLevel) // the hint comes once, and a match lends its weapons
        {
            weaponsHint = Templates.WeaponSelectionTutorialImage.Spawn(WeaponSelectButton.Owner).Need<Picture>();
            // As large as fits beside the objective. If that is too small to read, the hint waits until the objective has gone
            float fits = (Canvas.Size.X / 2 - MiddleWidth / 2 - 108) / weaponsHint.Rect.Size.X;
            weaponsHint.Owner.Scale = Math.Clamp(fits, SmallestHint, 1);
            if (fits < SmallestHint) weaponsHintDelay = MiddleTime;
            ShowHint(0);
        }
    }

    void PositionUpperButtons()
    {
        float designed = WeaponSelectButton.Rect.Position.Y, limit = Canvas.Height * (1 - 3.2f / GlobalCommons.ScreenHeightInInches);
        float? lower = designed < limit ? MathF.Min(-limit, designed) : null; // only ever down from the designed place
        UpperButtonsScale = GlobalCommons.GetThumbScale(least: 0.725f);
        Place(WeaponSelectButton.Rect, side: -1);
        Place(BinocularsButton.Rect, side: 1);

        void Place(Rect button, float side)
        {
            button.Owner.Scale = UpperButtonsScale;
            button.Position = new(button.Position.X + side * button.Size.X * (1 - UpperButtonsScale) / 2, lower ?? button.Position.Y);
        }
    }

    /// <summary>For the tutorial, when the button's turn has come.</summary>
    public void ShowBinocularsButton() => binocularsButtonActivationDelay = 0;

    void UpdateEntrance()
    {
        if (allUIItemsOutComplete)
        {
            SetUIItemsAlpha();
            return;
        }
        if (ItemsOutBlocked) return;

        float pixels = (int)Screen.Width / 15, pixelsUp = (int)Screen.Height / 15;
        if (!BinocularsButton.Enabled && IsDue(binocularsButtonActivationDelay))
            SlideIn(BinocularsButton, new(pixels, pixelsUp), () => BinucularsEnabled = true);
        if (!WeaponSelectButton.Enabled && IsDue(weaponSelectButtonActivationDelay))
        {
            if (weaponsHint != null) Tween.Value(weaponsHint, ShowHint, 0, 1, 0.25f).Delay(weaponsHintDelay);
            SlideIn(WeaponSelectButton, new(-pixels, pixelsUp), () => WeaponsSelectEnabled = true);
        }
        else if (WeaponsSelectEnabled) UpdateWeaponsHint();
        if (!bottomUIItems.Owner.Active && IsDue(bottomUIItemsActivationDelay))
        {
            bottomUIItems.Owner.Active = true;
            bottomUIItems.Alpha = 0;
            SlideIn(bottomUIItems.Owner.Need<Rect>(), new(0, -pixelsUp));
            bottomUIItems.FadeTo(1, TransitionTime).Then(() => bottomUIItemsOutComplete = true);
        }
        allUIItemsOutComplete = BinucularsEnabled && WeaponsSelectEnabled && bottomUIItemsOutComplete && weaponsHint == null;
    }

    static bool IsDue(float delay) => Player.PlayerActive && Clock.PhysicsTime >= Gameplay.playerActivationTime + delay;

    static void SlideIn(Picture button, Vector2 from, Action then)
    {
        button.Enabled = true;
        button.Alpha = 0;
        SlideIn(button.Rect, from);
        button.FadeTo(1, TransitionTime).Then(then);
    }

    static void SlideIn(Rect it, Vector2 from)
    {
        var home = it.Position;
        it.Position += from;
        it.MoveTo(home, TransitionTime);
    }

    void ShowHint(float alpha)
    {
        weaponsHint!.Alpha = alpha;
        weaponsHint.Owner.Need<Label>("WeaponSelectText").Alpha = alpha;
    }

    /// <summary>It stays until the weapons have been looked at or changed once.</summary>
    void UpdateWeaponsHint()
    {
        if (weaponsHint == null || Gameplay.weaponSwitchController is { WasEverOpen: false, WasEverStepped: false }) return;
        Tween.KillAll(weaponsHint);
        ShowHint(MathF.Max(0, weaponsHint.Alpha - HintFading));
        if (weaponsHint.Alpha > 0) return;
        weaponsHint.Owner.Destroy();
        weaponsHint = null;
        Profile.WeaponsTutorialPending = false;
    }

    // --- dimming ---

    void SetUIItemsAlpha()
    {
        float rest = Gameplay.cameraController.zoomOut && !Profile.UseSimpleControls ? dimmedUIGroupAlphaVal : 1;
        float upper = rest, bottom = rest, binoculars = rest, weapon = rest;
        if (Gameplay.touchesController.ShootTouchController is { TouchActive: true } stick)
        {
            var aim = stick.RawDirectionVectorWithTimeoutToFiltered.Unit();
            if (MathF.Abs(aim.X) < MathF.Abs(aim.Y)) (aim.Y > 0 ? ref upper : ref bottom) = dimmedUIGroupAlphaVal;
            if (aim.Y > 0.12f && MathF.Abs(aim.X) > 0.3f) (aim.X > 0 ? ref binoculars : ref weapon) = dimmedUIGroupAlphaVal;
        }
        if (Gameplay.gamePaused || Gameplay.levelStateController.GameplayStopped || DebugFlags.assetCreationMode) upper = bottom = binoculars = weapon = 0;

        float step = uiGroupAlphaChangeSpeed * Clock.Delta;
        upperUIItems.Alpha = Vectors.Towards(upperUIItems.Alpha, upper, step);
        bottomUIItems.Alpha = Vectors.Towards(bottomUIItems.Alpha, bottom, step);
        BinocularsButton.Alpha = Vectors.Towards(BinocularsButton.Alpha, binoculars, step);
        WeaponSelectButton.Alpha = Vectors.Towards(WeaponSelectButton.Alpha, weapon, step);

        bool hidden = BushController.PlayerHidden && Mode != GameplayMode.SkirmishLevel;
        playerHiddenImage.Alpha = hidden ? Vectors.Towards(playerHiddenImage.Alpha, 1, step) : Vectors.Towards(playerHiddenImage.Alpha, 0, step * 3);
        playerHiddenImage.Enabled = playerHiddenImage.Alpha > 0;
    }
}
