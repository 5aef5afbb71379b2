namespace Bravura.Game;

/// <summary>Shows what an upgrade brings and costs before the player buys it.</summary>
public class PurchaseConfirmDialog : Component
{
    public const int armorIndex = -1, speedIndex = -2; // else a weapon
    const float fadeTime = 0.15f;

    // By the card that was tapped: the stem of its texts. Weapons that must be bought first have two descriptions.
    static readonly Dictionary<string, (string Words, bool Bought)> items = new()
    {
        ["UpgradeMachinegunButton"] = ("Machinegun", false),
        ["UpgradeShotgunButton"] = ("Shotgun", true),
        ["UpgradeMinigunButton"] = ("Minigun", true),
        ["UpgradeCannonButton"] = ("Cannon", true),
        ["UpgradeHomingRocketButton"] = ("HomingMsl", true),
        ["UpgradeMineButton"] = ("Mines", true),
        ["UpgradeGuidedRocketButton"] = ("GuidedMsl", true),
        ["UpgradeLaserButton"] = ("Laser", true),
        ["UpgradeRailgunButton"] = ("Railgun", true),
        ["UpgradeRicochetButton"] = ("Ricochet", true),
        ["UpgradeTripleButton"] = ("Triple", true),
        ["UpgradeShockerButton"] = ("Shocker", true),
        ["UpgradeFlamethrowerButton"] = ("Flamethrower", true),
        ["UpgradeTankArmorButton"] = ("Armor", false),
        ["UpgradeTankSpeedButton"] = ("Speed", false),
    };

    UpgradesMenuController upgradesMenuController = null!;
    SceneObject upgradeItemToConfirm = null!, PurchaseConfirmDialogImage = null!;
    Button ConfirmPurchaseButton = null!, CancelPurchaseButton = null!;
    Group group = null!;
    int itemIndex;
    float inScale;

    static GlobalGameStats Player => GlobalCommons.Instance.globalGameStats;
    static SoundManager Sound => SoundManager.instance;

    public void InitializeDialog(int itemCost, int itemIndex, UpgradesMenuController upgradesMenuController, SceneObject upgradeItemToConfirm)
    {
        (this.itemIndex, this.upgradesMenuController, this.upgradeItemToConfirm) = (itemIndex, upgradesMenuController, upgradeItemToConfirm);
        PurchaseConfirmDialogImage = Owner.Need("PurchaseConfirmDialogImage");
        ConfirmPurchaseButton = Owner.Need<Button>("ConfirmPurchaseButton");
        CancelPurchaseButton = Owner.Need<Button>("CancelPurchaseButton");
        CancelPurchaseButton.Clicked += CancelPurchaseButtonClick;
        CancelPurchaseButton.TakesBackKey = true;
        var shopButton = Owner.Need<Button>("ShopButton");
        shopButton.Clicked += ShopButtonClick;

        bool affordable = Player.Money >= itemCost;
        shopButton.Owner.Active = !affordable && ShopMenuController.IsOpen;
        ConfirmPurchaseButton.Clicked += affordable ? ConfirmPurchaseButtonClick : UnavailablePurchaseButtonClick;
        if (!affordable) ConfirmPurchaseButton.Owner.Need<Picture>().Sprite = Looks.ButtonFace("faded").Sprite;
        Owner.Need<Label>("CostText").Text = $"{itemCost}";
        InitializeDialogItems();

        group = Owner.Need<Group>();
        group.Alpha = 0;
        group.FadeTo(1, fadeTime);
        float scale = PurchaseConfirmDialogImage.Scale;
        PurchaseConfirmDialogImage.Scale = inScale = 0.9f * scale;
        ScalePanelTo(scale);

        upgradesMenuController.UpgradeConfirmationActive = true;
        if (!Player.EnableDM || !affordable) return;
        CheckTutors();
        ProcessPurchase();
    }

    void ScalePanelTo(float scale) => PurchaseConfirmDialogImage.ScaleTo(new Vector3(scale, scale, 1), fadeTime);

    void InitializeDialogItems()
    {
        if (!items.TryGetValue(upgradeItemToConfirm.Name, out var item)) throw new ArgumentException("unknown shop item type to confirm");
        var sprites = GlobalCommons.Instance.Sprites;
        int level = itemIndex < 0 ? 0 : Player.WeaponsLevels[itemIndex];

        var image = Templates.UpgradeWeaponItemImage.Spawn(PurchaseConfirmDialogImage);
        image.Need<Rect>().Position = new(-108.5f, -10);
        image.Scale = 0.87f;
        image.Need<Picture>().Sprite = itemIndex switch
        {
            armorIndex => sprites.Armor.SpriteInfo._Sprite,
            speedIndex => sprites.Speed.SpriteInfo._Sprite,
            _ => sprites.GetWeaponSprite((WeaponTypes)itemIndex),
        };

        string kind = !item.Bought ? "" : level < 1 ? "Unpurchasee" : "Purchased";
        LocalizedText.Show(Owner.Need("DescriptionText"), Words($"Upgrade{item.Words}{kind}DescriptionTxt"));
        string header = Words($"Upgrade{item.Words}HeaderTxt");
        if (level >= 1) header = LocalizationManager.Instance.ApplyArabicFix ? $"{level + 1} {header} {Words("LVPrefix")}" : $"{header} {Words("LVPrefix")}{level + 1}";
        LocalizedText.Show(Owner.Need("HeaderText"), header);
    }

    static string Words(string key) => LocalizationManager.Instance.GetLocalizedText(key);

    /// <summary>Whoever has seen this dialog needs no lesson about it.</summary>
    static void CheckTutors()
    {
        if (Player.WeaponUpgradeMessagePending) Stage.Find("UpgradeMachinegunTutorialCover")?.Destroy();
        Player.WeaponUpgradeMessagePending = false;
        Stage.Find("UpgradeArmorTutorialCover")?.Destroy();
    }

    void ConfirmPurchaseButtonClick()
    {
        ControlsAnimator.BumpControl(ConfirmPurchaseButton.Owner);
        Sound.PlayButtonClickSound();
        CheckTutors();
        FadeOut(ProcessPurchase);
    }

    void UnavailablePurchaseButtonClick()
    {
        ControlsAnimator.BumpControl(ConfirmPurchaseButton.Owner);
        Sound.PlayNotAvailableSound();
    }

    void CancelPurchaseButtonClick()
    {
        ControlsAnimator.BumpControl(CancelPurchaseButton.Owner);
        Sound.PlayButtonClickSound();
        CheckTutors();
        FadeOut(Close);
    }

    void ShopButtonClick()
    {
        if (!MenuWays.IsOpen(Scenes.GetShopSceneName)) return;
        ControlsAnimator.BumpControl(Owner.Need("ShopButton"));
        Sound.PlayButtonClickSound();
        upgradesMenuController.effectsSpawner.DisableAllParticles();
        MenuWays.GoTo(Scenes.GetShopSceneName);
    }

    void FadeOut(Action then)
    {
        ConfirmPurchaseButton.ClearClicks();
        CancelPurchaseButton.ClearClicks();
        After(0.1f, () =>
        {
            Tween.KillAll(group);
            group.FadeTo(0, fadeTime).Then(then);
            Tween.KillAll(PurchaseConfirmDialogImage);
            ScalePanelTo(inScale);
        }, unscaled: true);
    }

    void ProcessPurchase()
    {
        Sound.PlayShopBuySound();
        if (itemIndex < 0) upgradesMenuController.ConfirmTankStatUpgrade(upgradeItemToConfirm);
        else upgradesMenuController.ConfirmWeaponItemPurchase(upgradeItemToConfirm);
        Close();
    }

    void Close()
    {
        upgradesMenuController.UpgradeConfirmationActive = false;
        Owner.Destroy();
    }

    [Template("Templates/UI/UpgradesMenu/PurchaseConfirmDialog")]
    static SceneObject Dialog() => new("PurchaseConfirmDialog")
    {
        new Rect("all"), new Group(), new PurchaseConfirmDialog(),
        Looks.Dim(),
        new SceneObject("PurchaseConfirmDialogImage", scale: 1.3f)
        {
            new Rect("C", 0, 6, 430, 240), Looks.Panel(1),
            Looks.Ribbon("Ribbon", new("T", 0, -4, 340, 72)),
            Looks.Text("HeaderText", new("T", 0, -4, 262, 36), 34),
            new SceneObject("Slot") { new Rect("C", -108.5f, -10, 112, 112), Looks.Slot() },
            Looks.Text("DescriptionText", new("C", 74, 26, 232, 80), 17, weight: TextWeight.Medium, alignX: -1),
            Looks.Image("Coin", new("C", -22, -46, 36, 39), "coin"),
            Looks.Text("CostText", new("C/L", 2, -48, 98, 34), 32, color: Looks.Gold, alignX: -1),
            Looks.Button("ShopButton", new("C", 150, -46, 92, 58), "orange", "coins-plus", scale: 0.6f),
            Looks.Button("CancelPurchaseButton", new("B", -116, 4, 96, 64), "violet", "cross"),
            Looks.Button("ConfirmPurchaseButton", new("B", 58, 4, 230, 72), "green", "check", "BuyButton"),
        },
    };
}
