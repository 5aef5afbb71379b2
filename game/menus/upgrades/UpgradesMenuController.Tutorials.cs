namespace Bravura.Game;

// Three lessons, each given once and at most one a visit. A cover darkens all but the button to tap. PurchaseConfirmDialog removes
// the covers of the two upgrades; that of the prize goes with the scene.
public partial class UpgradesMenuController
{
    public bool upgradeMachinegunTutorActive, upgradeArmorTutorActive, prizeTutorActive;
    Vector3 machinegunHome; // where its card belongs, in the list

    public static bool IsMessageOpen => ConfirmationWindow.Active || SimpleUIMessageController.Active || LeaderboardSheet.IsOpen;

    /// <summary>Something holds the player's attention, and decorations wait.</summary>
    public bool IsBusy => upgradeMachinegunTutorActive || upgradeArmorTutorActive || prizeTutorActive || UpgradeConfirmationActive
        || TankColorMenuActive;

    void ProcessTutorials()
    {
        if (Profile.WeaponUpgradeMessagePending && !Weapon(WeaponTypes.machinegun).Complete) ProcessUpgradeMachinegunTutorial();
        else if (!Profile.PrizeTutorialShown && PrizeUnlocked && PrizeReady) ProcessPrizeTutorial();
        else if (!Profile.ArmorUpgradeTutorialShown && Armor is { Level: 0, Affordable: true }) ProcessArmorTutorial();
    }

    SceneObject ShowCover(string name)
    {
        var cover = Owner.Need(name);
        cover.Active = true;
        cover.MoveToFront();
        cover.Need("Hand").ScaleTo(0.85f, 0.45f).Ease(Ease.InOutSine).Loop(-1, yoyo: true);
        return cover;
    }

    void ProcessUpgradeMachinegunTutorial()
    {
        upgradeMachinegunTutorActive = true;
        var cover = ShowCover("UpgradeMachinegunTutorialCover");
        var button = allUpgradeButtons.Find(button => button.Name == weaponButtons[0].Name)!;
        machinegunHome = WeaponsScrollContentRT.Owner.ToLocal(button.Position);
        button.SetParent(cover);
        cover.Need("Hint").MoveToFront();
        PlaceMachinegunCard();
        int missing = PlayerBalance.WeaponsUpgradesCost[(int)WeaponTypes.machinegun][1] - Profile.Money;
        if (missing > 0) Profile.IncreaseMoney(missing);
    }

    /// <summary>Keeps the machine gun's card over its place in the list, also when the window changes its shape.</summary>
    void PlaceMachinegunCard()
    {
        var cover = Owner.Need("UpgradeMachinegunTutorialCover");
        cover.Need(weaponButtons[0].Name).Position = cover.Need("Hint").Position = WeaponsScrollContentRT.Owner.ToWorld(machinegunHome);
    }

    /// <summary>The machine gun's card leaves the cover and goes back among the others.</summary>
    void EndMachinegunTutorial(SceneObject button)
    {
        if (!upgradeMachinegunTutorActive) return;
        upgradeMachinegunTutorActive = false;
        button.SetParent(WeaponsScrollContentRT.Owner);
        Owner.Need("UpgradeMachinegunTutorialCover").Need("Hint").Active = false;
    }

    void ProcessPrizeTutorial()
    {
        prizeTutorActive = Profile.PrizeTutorialShown = true;
        ShowCover("PrizeTutorialCover");
        PrizeButton.MoveToFront();
        Sound.PlayRewadWinSound();
    }

    void ProcessArmorTutorial()
    {
        upgradeArmorTutorActive = Profile.ArmorUpgradeTutorialShown = true;
        var cover = ShowCover("UpgradeArmorTutorialCover");
        cover.Need<Label>("ArmorTutorCostText").Text = Armor.PriceText;
        ShowTankLevel(cover.Need("UpgradeArmorTutorialButton"), Armor);
        cover.Bind("UpgradeArmorTutorialButton", () =>
        {
            upgradeArmorTutorActive = cover.Need("Hint").Active = false;
            UpdateUpgradeButtons();
            UpgradeButtonClick(Owner.Need(ArmorButton));
        });
    }

    /// <summary>The window gets narrow, and the lesson's one button would lie outside: the lesson comes again in the new shape.</summary>
    bool PutLessonOff()
    {
        bool inLesson = upgradeMachinegunTutorActive || upgradeArmorTutorActive || prizeTutorActive;
        if (!inLesson || UpgradeConfirmationActive || IsMessageOpen) return false;
        Profile.PrizeTutorialShown &= !prizeTutorActive;
        Profile.ArmorUpgradeTutorialShown &= !upgradeArmorTutorActive;
        return true;
    }

    // --- what they look like ---

    /// <summary>The hand's turn is counter-clockwise from pointing up.</summary>
    static SceneObject Cover(string name, Rect place, string words, Rect wordsPlace, Vector2 hand, float handTurn, int alignX = 0) =>
        new(name, active: false)
        {
            place, new Picture { Tint = Color.Ink.WithAlpha(0.85f) },
            new SceneObject("Hint")
            {
                new Rect("C"),
                Looks.Text("Words", wordsPlace, 36, words, alignX: alignX),
                new SceneObject("Hand", rotation: handTurn) { new Rect("C", hand.X, hand.Y, 84, 84), new Picture("icon-tap") { TakesTaps = false } },
            },
        };

    static SceneObject MachinegunCover() => Cover("UpgradeMachinegunTutorialCover", new("all", 0, 0, 400, 400),
        "UpgradeMachinegunTutorial", new("C/L", 135, -45, 440, 150), hand: new(80, -62), handTurn: 40, alignX: -1);

    static SceneObject PrizeCover() => Cover("PrizeTutorialCover", new("C", 0, 0, 4000, 2000),
        "PrizeTutorial", new("C", -10, 80, 420, 130), hand: new(-50, -140), handTurn: 40);

    static SceneObject ArmorCover()
    {
        var card = TankCard("UpgradeArmorTutorialButton", 142, "icon-armor");
        card.Need("CostText").Name = "ArmorTutorCostText";
        var cover = Cover("UpgradeArmorTutorialCover", new("C", 0, 0, 4000, 2000),
            "UpgradeArmorTutorial", new("C", 0, -90, 420, 140), hand: new(66, 28), handTurn: -40).With(card);
        card.SiblingIndex = 0;
        return cover;
    }
}
