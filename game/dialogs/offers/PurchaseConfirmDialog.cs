namespace Bravura.Game;

/// <summary>Shows what an upgrade brings and costs before the player buys it.</summary>
public class PurchaseConfirmDialog : Component
{
    public const int armorIndex = -1, speedIndex = -2; // the other item indexes are WeaponTypes
    const float fadeTime = 0.15f;

    // By the tapped card's name: the stem of its text keys. Weapons that must be bought before they are upgraded have two descriptions.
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
    Group group = null!;
    int itemIndex;
    float inScale;

    public void InitializeDialog(int itemCost, int itemIndex, UpgradesMenuController upgradesMenuController, SceneObject upgradeItemToConfirm)
    {
        this.itemIndex = itemIndex;
        this.upgradesMenuController = upgradesMenuController;
        this.upgradeItemToConfirm = upgradeItemToConfirm;
        PurchaseConfirmDialogImage = Owner.Need("PurchaseConfirmDialogImage");
        Owner.Arm("CancelPurchaseButton", CancelPurchaseButtonClick, backKey: true);

        bool affordable = Profile.Money >= itemCost;
        Owner.Bind("ShopButton", ShopButtonClick).Active = !affordable && ShopMenuController.IsOpen;
        var confirm = Owner.Need("ConfirmPurchaseButton").OnKey(Key.Enter);
        if (affordable) confirm.Arm(ConfirmPurchaseButtonClick);
        else confirm.Bind(UnavailablePurchaseButtonClick).Need<Picture>().Sprite = Looks.ButtonFace("faded").Sprite;
        Owner.Need<Label>("CostText").Text = $"{itemCost}";
        InitializeDialogItems();

        group = Owner.Need<Group>();
        group.Alpha = 0;
        group.FadeTo(1, fadeTime);
        float scale = PurchaseConfirmDialogImage.Scale;
        PurchaseConfirmDialogImage.Scale = inScale = 0.9f * scale;
        ScalePanelTo(scale);

        upgradesMenuController.UpgradeConfirmationActive = true;
        if (!Profile.EnableDM || !affordable) return; // developers buy without confirming
        CheckTutors();
        ProcessPurchase();
    }

    void ScalePanelTo(float scale) => PurchaseConfirmDialogImage.ScaleTo(new Vector3(scale, scale, 1), fadeTime);

    void InitializeDialogItems()
    {
        if (!items.TryGetValue(upgradeItemToConfirm.Name, out var item)) throw new ArgumentException("unknown shop item type to confirm");
        var sprites = App.Sprites;
        int level = itemIndex < 0 ? 0 : Profile.WeaponsLevels[itemIndex];

        var image = Templates.UpgradeWeaponItemImage.Spawn(PurchaseConfirmDialogImage);
        image.Need<Rect>().Position = new(-108.5f, -10);
        image.Scale = TiltedLook ? 1.08f : 0.87f;
        image.Need<Picture>().Sprite = itemIndex switch
        {
            armorIndex => sprites.Armor.SpriteInfo._Sprite,
            speedIndex => sprites.Speed.SpriteInfo._Sprite,
            _ => sprites.GetWeaponSprite((WeaponTypes)itemIndex),
        };

        string kind = !item.Bought ? "" : level < 1 ? "Unpurchasee" : "Purchased";
        Owner.Write("DescriptionText", Localized($"Upgrade{item.Words}{kind}DescriptionTxt"));
        string header = Localized($"Upgrade{item.Words}HeaderTxt");
        if (level >= 1) header = LocalizationManager.Instance.ApplyArabicFix
            ? $"{level + 1} {header} {Localized("LVPrefix")}"
            : $"{header} {Localized("LVPrefix")}{level + 1}";
        Owner.Write("HeaderText", header);
    }

    /// <summary>Whoever has seen this dialog needs no lesson about it.</summary>
    static void CheckTutors()
    {
        if (Profile.WeaponUpgradeMessagePending) Stage.Find("UpgradeMachinegunTutorialCover")?.Destroy();
        Profile.WeaponUpgradeMessagePending = false;
        Stage.Find("UpgradeArmorTutorialCover")?.Destroy();
    }

    void ConfirmPurchaseButtonClick()
    {
        CheckTutors();
        FadeOut(ProcessPurchase);
    }

    void UnavailablePurchaseButtonClick()
    {
        ControlsAnimator.BumpControl(Owner.Need("ConfirmPurchaseButton"));
        Sound.PlayNotAvailableSound();
    }

    void CancelPurchaseButtonClick()
    {
        CheckTutors();
        FadeOut(Close);
    }

    void ShopButtonClick()
    {
        Owner.Need("ShopButton").Answer();
        upgradesMenuController.effectsSpawner.DisableAllParticles();
        MenuWays.GoTo(Scenes.GetShopSceneName);
    }

    void FadeOut(Action then)
    {
        Owner.Disarm("ConfirmPurchaseButton", "CancelPurchaseButton");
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
            Looks.Text("DescriptionText", new("C", 74, 26, 232, 80), 17, weight: TextWeight.Medium,
                alignX: LocalizationManager.Instance.ApplyArabicFix ? 1 : -1),
            Looks.Image("Coin", new("C", -22, -46, 36, 39), "coin"),
            Looks.Text("CostText", new("C/L", 2, -48, 98, 34), 32, color: Looks.Gold, alignX: -1),
            Looks.Button("ShopButton", new("C", 150, -46, 92, 58), "orange", "coins-plus", scale: 0.6f),
            Looks.Button("CancelPurchaseButton", new("B", -116, 4, 96, 64), "violet", "cross"),
            Looks.Button("ConfirmPurchaseButton", new("B", 58, 4, 230, 72), "green", "check", "BuyButton"),
        },
    };
}
