using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>The selector of weapons. While it is open the game stands still, but not in online matches.</summary>
public class WeaponSwitchController : Component
{
    public enum WeaponSwitchControllerState { On, Off }

    const float maxFaderAlpha = 0.5f;
    const float menuFadeSpeed = 0.15f; // seconds
    const float MenuShift = 30;
    const float CoverRise = 5;

    /// <summary>Each weapon's cell on the panel, and the name of its widgets. The last weapon comes first here: <see cref="Step"/> relies on that.</summary>
    static readonly (WeaponTypes Weapon, string Name, float X, float Y)[] cells =
    [
        (flamethrower, "Flamethrower", -222, 40), (shocker, "Shocker", -148, 40), (triple, "Triple", -74, 40), (ricochet, "Ricochet", 0, 40),
        (railgun, "Railgun", 74, 40), (laser, "Laser", 148, 40), (guidedRocket, "GuidedRocket", 222, 40),
        (mines, "Mines", -222, -40), (homingRocket, "HomingRocket", -148, -40), (cannon, "Cannon", -74, -40), (minigun, "Minigun", 0, -40),
        (shotgun, "Shotgun", 74, -40), (machinegun, "Machinegun", 185, -40),
    ];

    /// <summary>What was asked for; the panel follows in its next frame.</summary>
    public WeaponSwitchControllerState CurrentState = WeaponSwitchControllerState.Off;
    /// <summary>In this level.</summary>
    public bool WasEverOpen, WasEverStepped;

    Picture weaponsFadeImage = null!;
    SceneObject weaponSelectorBackground = null!, clickAwayButton = null!;
    Rect panel = null!;
    Group group = null!;
    Vector2 inPosition, outPosition;
    bool isShown;
    readonly Dictionary<WeaponTypes, SceneObject> ammoBars = [];
    readonly Dictionary<WeaponTypes, Picture> noAmmoCovers = [];
    readonly List<SceneObject> covers = [];

    static bool InMatch => Mode == GameplayMode.SkirmishLevel;
    static bool ClosesWithFinger => Gameplay.touchesController.WeaponsMenuClosesWithFinger;

    protected override void Started()
    {
        weaponsFadeImage = Owner.Need<Picture>("WeaponsFadeImage");
        clickAwayButton = Owner.Bind("ClickAwayButton", ProcessClickAway, backKey: true);
        weaponSelectorBackground = Owner.Need("WeaponSelectorBackground");
        panel = weaponSelectorBackground.Need<Rect>();
        group = weaponSelectorBackground.Need<Group>();
        weaponsFadeImage.Alpha = group.Alpha = 0;
        foreach (var (weapon, name, _, _) in cells)
        {
            weaponSelectorBackground.Bind(ButtonName(name), () => WeaponSelectButtonClick(weapon));
            ammoBars[weapon] = weaponSelectorBackground.Need($"{name}AmmoBar");
        }
        ReinitCovers();
        PlacePanel();
        clickAwayButton.Active = false;
        FinalizeSelectorOut();
    }

    static string ButtonName(string weapon) => weapon == "HomingRocket" ? "HomingRocketsButton" : $"{weapon}Button";

    /// <summary>Scales the panel to the screen. A smaller one stays in its corner.</summary>
    void PlacePanel()
    {
        float scale = GlobalCommons.GetThumbScale(least: 0.65f);
        weaponSelectorBackground.Scale = scale;
        inPosition = panel.Position + new Vector2(panel.Size.X * (1 - scale) / 2, 0);
        outPosition = inPosition + new Vector2(MenuShift, -MenuShift) * scale;
        panel.Position = outPosition;
    }

    // --- open and closed ---

    static bool MayChoose()
    {
        var level = Gameplay.levelStateController;
        if (!Profile.UseSimpleControls && Gameplay.weaponsController.ActiveGuidedRocket.IsAlive()) return false;
        if (level.GameplayStopped || level.LevelCompletionPending || Gameplay.gamePaused) return false;
        if (Player is not { PlayerActive: true, PlayerDead: false }) return false;
        return Profile.WeaponsTutorialPending || Gameplay.gameplayUIController.WeaponsSelectEnabled;
    }

    public void FadeIn()
    {
        if (CurrentState == WeaponSwitchControllerState.On || !MayChoose()) return;

        Effects.KillOverUIBarFlyoffEffects();
        clickAwayButton.Active = true;
        CurrentState = WeaponSwitchControllerState.On;
        WasEverOpen = true;
        Gameplay.desiredTimeScale = InMatch ? App.GameSpeed : 0;
    }

    public void FadeOut()
    {
        if (CurrentState == WeaponSwitchControllerState.Off) return;
        clickAwayButton.Active = false;
        CurrentState = WeaponSwitchControllerState.Off;
        if (!Gameplay.gamePaused) Gameplay.desiredTimeScale = App.GameSpeed;
    }

    void ProcessClickAway()
    {
        if (!ClosesWithFinger) FadeOut();
    }

    protected override void AppFocused(bool focused)
    {
        if (focused) FadeOut();
    }

    protected override void Update()
    {
        bool open = CurrentState == WeaponSwitchControllerState.On;
        if (open == isShown) return;
        isShown = open;
        if (open)
        {
            Sound.PlaySwooshInSound();
            UpdateAmmoValues();
            SetWeaponSelectorEnabled(true);
            weaponsFadeImage.Enabled = true;
            Owner.MoveToFront(); // sticks and signs were added later and would cover it
        }
        else Sound.PlayShooshOutSound();

        Tween.KillAll(weaponsFadeImage);
        Tween.KillAll(group);
        Tween.KillAll(panel);
        weaponsFadeImage.FadeTo(open ? maxFaderAlpha : 0, menuFadeSpeed).Unscaled();
        panel.MoveTo(open ? inPosition : outPosition, menuFadeSpeed).Unscaled();
        var fade = group.FadeTo(open ? 1 : 0, menuFadeSpeed).Unscaled();
        if (!open) fade.Then(FinalizeSelectorOut);
    }

    public void SetWeaponSelectorEnabled(bool val) => weaponSelectorBackground.Active = val;

    void FinalizeSelectorOut()
    {
        SetWeaponSelectorEnabled(false);
        weaponsFadeImage.Enabled = false;
    }

    // --- weapons ---

    void WeaponSelectButtonClick(WeaponTypes weapon)
    {
        if (PlayerBalance.LockedWeaponTypes.Contains(weapon))
        {
            Sound.PlayNotAvailableSound();
            return;
        }
        var flash = weaponSelectorBackground.Need<Picture>(ButtonName(cells.First(cell => cell.Weapon == weapon).Name));
        Tween.KillAll(flash);
        flash.Alpha = 1;
        flash.FadeTo(0, 0.2f).Unscaled();
        if (Gameplay.weaponsController.SelectWeapon(weapon, playSound: true) && !ClosesWithFinger) FadeOut();
    }

    /// <summary>Takes the next (1) or the previous (-1) weapon that has ammunition, round and round. The panel stays as it is.</summary>
    public void Step(int way)
    {
        if (!MayChoose()) return;
        var weapons = Gameplay.weaponsController;
        int at = Array.FindIndex(cells, cell => cell.Weapon == weapons.selectedWeapon);
        for (int steps = 1; steps < cells.Length; steps++)
        {
            var weapon = cells[(at - way * steps + cells.Length) % cells.Length].Weapon;
            if (PlayerBalance.LockedWeaponTypes.Contains(weapon) || !weapons.CanShoot(weapon)) continue;
            weapons.SelectWeapon(weapon, playSound: true);
            WasEverStepped = true;
            return;
        }
    }

    /// <summary>When the panel opens or the weapons change; in between the bars stand still.</summary>
    void UpdateAmmoValues()
    {
        foreach (var (weapon, bar) in ammoBars)
        {
            float share = noAmmoCovers.ContainsKey(weapon) ? Gameplay.weaponsController.GetAmmoPercentageForWeapon(weapon) : 0;
            bar.LocalScale = bar.LocalScale with { X = share };
            if (noAmmoCovers.TryGetValue(weapon, out var cover)) cover.Enabled = share == 0;
        }
    }

    /// <summary>The player owns other weapons than before.</summary>
    public void ReinitCovers()
    {
        if (weaponSelectorBackground == null) return; // not started yet: Started calls this again
        foreach (var cover in covers) cover.Destroy();
        covers.Clear();
        noAmmoCovers.Clear();
        foreach (var (weapon, name, _, _) in cells)
        {
            bool owned = Gameplay.weaponsController.weaponsLevels[(int)weapon] != 0;
            var cover = (owned ? Templates.weaponItemNoAmmoCoverTemplate : Templates.weaponItemCoverTemplate).Spawn(weaponSelectorBackground);
            cover.Need<Rect>().Position = weaponSelectorBackground.Need<Rect>(ButtonName(name)).Position + new Vector2(0, CoverRise);
            covers.Add(cover);
            if (owned) noAmmoCovers[weapon] = cover.Need<Picture>();
        }
        UpdateAmmoValues(); // in a match the panel may be open
    }

    /// <summary>Part of every level.</summary>
    public static SceneObject Selector()
    {
        var background = new SceneObject("WeaponSelectorBackground") { new Rect("BR", -285, 103, 546, 181), new Group(), Looks.Panel(1) };
        foreach (var (weapon, name, x, y) in cells)
        {
            float width = weapon == machinegun ? 145 : 71;
            string picture = TiltedLook ? App.Sprites.GetWeaponSprite(weapon)!.Name : $"weapon-{weapon.PictureName()}";
            background.Add(new SceneObject($"{name}Cell") { new Rect("C", x, y, width, 77),
                Looks.Sliced(weapon == machinegun || TiltedLook ? "ui-weapon-cell" : $"ui-weapon-cell + {picture}@1.3", 32, 0.74f) });
            if (weapon == machinegun) // its cell is wide, which would stretch a picture on it
            {
                background.Add(Looks.Image($"{name}Icon", new("C", 180, -35, 62, 62), picture));
                background.Add(Looks.Image("EndlessIcon", new("C", 222, -34, 42, 42), "icon-endless"));
            }
            else if (TiltedLook) background.Add(Looks.Image(weapon == triple ? "BlasterIcon" : $"{name}Icon", new("C", x, y + 3.5f, 57, 57), picture));
            float barWidth = width - 19;
            background.Add(new SceneObject($"{name}AmmoBar") { new Rect("C/L", x - barWidth / 2, y - 29, barWidth, 9),
                Looks.BarSegment("ui-bar-segment/gold") });
            background.Add(new SceneObject(ButtonName(name)) { new Rect("C", x, y, width, 77), new Picture { Tint = Color.Cream.WithAlpha(0) }, new Button() });
        }
        return new("WeaponSwitchController")
        {
            new Rect("all"), new WeaponSwitchController(),
            Looks.Dim("WeaponsFadeImage", maxFaderAlpha),
            new SceneObject("ClickAwayButton") { new Rect("all"), new Picture { Tint = Color.Ink.WithAlpha(0) }, new Button() },
            background,
        };
    }

    [Template("Templates/UI/WeaponItemCover", "cover-locked")]
    [Template("Templates/UI/WeaponItemNoAmmoCover", "cover-empty")]
    static SceneObject Cover(string picture) => new("WeaponItemCover") { new Rect("C", 0, 0, 71, 67), new Picture(picture) { TakesTaps = false } };
}
