using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

// The cards of weapons, speed and armour: what they show, and what a tap on them buys
public partial class UpgradesMenuController
{
    const string SpeedButton = "UpgradeTankSpeedButton", ArmorButton = "UpgradeTankArmorButton";
    const string purchaseIndicatorName = "purchaseIndicator", levelIndicatorName = "levelIndicator";

    /// <summary>In the order of the grid.</summary>
    static readonly (string Name, WeaponTypes Weapon)[] weaponButtons =
    [
        ("UpgradeMachinegunButton", machinegun),
        ("UpgradeShotgunButton", shotgun),
        ("UpgradeMinigunButton", minigun),
        ("UpgradeFlamethrowerButton", flamethrower),
        ("UpgradeCannonButton", cannon),
        ("UpgradeHomingRocketButton", homingRocket),
        ("UpgradeMineButton", mines),
        ("UpgradeGuidedRocketButton", guidedRocket),
        ("UpgradeLaserButton", laser),
        ("UpgradeRailgunButton", railgun),
        ("UpgradeRicochetButton", ricochet),
        ("UpgradeTripleButton", triple),
        ("UpgradeShockerButton", shocker),
    ];
    static readonly Dictionary<string, WeaponTypes> buttonNamesToWeaponTypes = weaponButtons.ToDictionary(button => button.Name, button => button.Weapon);

    readonly List<SceneObject> allUpgradeButtons = [];

    /// <summary>An upgrade and the level that the player has reached. Prices[i] is what the step from level i to the next one costs.</summary>
    readonly record struct Upgrade(int Level, int[] Prices)
    {
        public bool Complete => Level >= Prices.Length;
        public bool Affordable => !Complete && Profile.Money >= Prices[Level];
        public int Price => Complete ? 0 : Prices[Level];
        public string PriceText => Complete ? "MAX" : $"{Price}";
    }

    static Upgrade Speed => new(Profile.TankSpeedLevel, PlayerBalance.speedUpgradeCost);
    static Upgrade Armor => new(Profile.TankArmorLevel, PlayerBalance.armorUpgradeCost);
    static Upgrade Weapon(WeaponTypes weapon) => new(Profile.WeaponsLevels[(int)weapon], PlayerBalance.WeaponsUpgradesCost[(int)weapon]);
    static Upgrade UpgradeOf(SceneObject button) => button.Name switch
    {
        SpeedButton => Speed,
        ArmorButton => Armor,
        _ => Weapon(buttonNamesToWeaponTypes[button.Name]),
    };

    public static bool AnyUpgradeAvailable
    {
        get
        {
            for (int weapon = 0; weapon < Profile.WeaponsLevels.Length; weapon++)
                if (!PlayerBalance.PlayerUnavailableWeaponIndexesList.Contains(weapon) && Weapon((WeaponTypes)weapon).Affordable) return true;
            return Armor.Affordable || Speed.Affordable;
        }
    }

    // --- what they show ---

    void BuildUpgradeButtons()
    {
        foreach (var name in (string[])[SpeedButton, ArmorButton])
        {
            var button = Owner.Need(name);
            button.Bind(() => UpgradeButtonClick(button));
            allUpgradeButtons.Add(button);
        }

        bool wide = App.WidescreenMode;
        int columns = wide ? 4 : 2, cells = wide ? weaponButtons.Length + 3 : weaponButtons.Length; // the last row of four is filled up
        float left = (wide ? -74.7f : 80) - 150;
        for (int i = 0; i < cells; i++)
        {
            var button = Templates.UpgradeWeaponItem.Spawn(WeaponsScrollContentRT.Owner);
            button.Scale = 0.85f;
            button.Need<Rect>().Position = new(left + 150 * (i % columns), -75 - 135 * (i / columns));
            if (i >= weaponButtons.Length)
            {
                button.Name = $"UpgradeButtonNoWeapon{i}";
                continue;
            }
            button.Name = weaponButtons[i].Name;
            button.Bind(() => UpgradeButtonClick(button));
            allUpgradeButtons.Add(button);

            var image = Templates.UpgradeWeaponItemImage.Spawn(button);
            image.Need<Rect>().Position = new(-17, 17);
            image.Need<Picture>().Sprite = App.Sprites.GetWeaponSprite(weaponButtons[i].Weapon);
            var cost = Templates.WeaponItemCostText.Spawn(button);
            cost.Name = "CostText";
            cost.Need<Rect>().Position = new(4, -49);
            cost.Scale = 1 / 0.85f;
        }
        if (wide) WeaponsScroll.LocalScale *= 0.94f;
    }

    void UpdateUpgradeButtons()
    {
        foreach (var button in allUpgradeButtons) UpdateUpgradeButton(button);
    }

    void UpdateUpgradeButton(SceneObject button)
    {
        var upgrade = UpgradeOf(button);
        var oldIndicator = button.Child(purchaseIndicatorName);
        oldIndicator?.Destroy();
        foreach (var child in button.Children)
            if (child.Name == levelIndicatorName) child.Destroy();
        button.Need<Label>("CostText").Text = upgrade.PriceText;

        bool isWeapon = buttonNamesToWeaponTypes.TryGetValue(button.Name, out var weapon);
        bool locked = isWeapon && PlayerBalance.LockedWeaponTypes.Contains(weapon);
        if (isWeapon) ShowWeaponLevel(button, upgrade);
        else ShowTankLevel(button, upgrade);
        button.Need("CostText").MoveToFront(); // long prices reach over the frame of a cover
        if (upgrade.Affordable && !locked) AddButtonPurchaseIndicator(button, isWeapon ? new(-60, 60) : new(-35, 50));
        else if (oldIndicator != null && (!isWeapon || IsInView(oldIndicator))) effectsSpawner.SpawnUpgradeAvailableIndicatorFalloff(oldIndicator.Position);

        if (locked) button.Child("UnavailableCover")?.MoveToFront();
        else button.Child("UnavailableCover")?.Destroy();
    }

    static void ShowWeaponLevel(SceneObject button, Upgrade upgrade)
    {
        for (int i = 0; i < upgrade.Prices.Length; i++)
            AddIndicator(button, i < upgrade.Level ? Templates.WeaponLevelIndicator : Templates.WeaponLevelIndicatorInactive, new(57.5f, 15.8f * i - 35));
        if (upgrade.Level == 0)
            AddIndicator(button, upgrade.Affordable ? Templates.UnpurchasedWeaponCoverNew : Templates.UnpurchasedWeaponCover, default, 0.95f);
    }

    static void ShowTankLevel(SceneObject button, Upgrade upgrade)
    {
        var first = button.Name == SpeedButton ? new Vector2(-19.4f, -39) : new(-20.3f, -33);
        for (int i = 0; i < upgrade.Prices.Length; i++)
            AddIndicator(button, i < upgrade.Level ? Templates.TankLevelIndicator : Templates.TankLevelIndicatorInactive,
                first + new Vector2(i % 5 * 10.45f, i / 5 * -11), 0.58f);
    }

    static void AddIndicator(SceneObject button, TemplateInfo template, Vector2 place, float scale = 1)
    {
        var indicator = template.Spawn(button);
        indicator.Name = levelIndicatorName;
        indicator.Need<Rect>().Position = place;
        indicator.Scale = scale;
    }

    void AddButtonPurchaseIndicator(SceneObject button, Vector2 place)
    {
        if (upgradeArmorTutorActive) return;
        var indicator = Templates.ItemPurchaseAvailableIndicator.Spawn(button);
        indicator.Name = purchaseIndicatorName;
        indicator.Need<Rect>().Position = place;
        indicator.Scale = 1 / button.Scale; // always of one size
    }

    bool IsInView(SceneObject widget) => WeaponsScroll.Need<Rect>().Contains(widget.Need<Rect>().ScreenPosition);

    // --- buying ---

    void UpgradeButtonClick(SceneObject button)
    {
        EndMachinegunTutorial(button);
        var upgrade = UpgradeOf(button);
        bool isWeapon = buttonNamesToWeaponTypes.TryGetValue(button.Name, out var weapon);
        if (upgrade.Complete || isWeapon && PlayerBalance.LockedWeaponTypes.Contains(weapon))
        {
            button.Refuse();
            return;
        }
        Sound.PlayButtonClickSound();
        int item = isWeapon ? (int)weapon : button.Name == ArmorButton ? PurchaseConfirmDialog.armorIndex : PurchaseConfirmDialog.speedIndex;
        Templates.PurchaseConfirmDialog.Open<PurchaseConfirmDialog>().InitializeDialog(upgrade.Price, item, this, button);
    }

    public void ConfirmTankStatUpgrade(SceneObject button) => Buy(button, button.Name == SpeedButton ? Profile.UpgradeTankSpeed : Profile.UpgradeTankArmor);

    public void ConfirmWeaponItemPurchase(SceneObject button) => Buy(button, () => PerfomrWeaponItemUpgrade(buttonNamesToWeaponTypes[button.Name]));

    /// <summary>Checks the price again: the player may have spent the coins since he tapped the card.</summary>
    void Buy(SceneObject button, Action upgrade)
    {
        if (UpgradeOf(button) is { Affordable: true } offer)
        {
            Profile.DecreaseMoney(offer.Price);
            upgrade();
            UpdateDebugCashSpentText(offer.Price);
            App.SaveGame();
            effectsSpawner.SpawnPurchaseEffect(button.Position);
        }
        else Sound.PlayNotAvailableSound();
        UpdateUpgradeButtons();
    }

    static void PerfomrWeaponItemUpgrade(WeaponTypes weapon)
    {
        int before = Profile.AvailableWeaponsCount, level = ++Profile.WeaponsLevels[(int)weapon];
        var metrics = MetricsInitializer.Instance;
        metrics.LogEvent(MetricsInitializer.MetricsEvent.upgraded_weapon, new("weapon_id", $"{(int)weapon}"), new("weapon_level", $"{level}"));
        metrics.SetUserProperty(MetricsInitializer.MetricsUserProperty.WeaponsLevels, string.Join(';', Profile.WeaponsLevels));
        if (before == 1 && Profile.AvailableWeaponsCount == 2) Profile.WeaponsTutorialPending = true; // how to change weapons
    }
}
