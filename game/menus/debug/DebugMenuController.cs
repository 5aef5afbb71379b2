namespace Bravura.Game;

/// <summary>Tools of those who work on the game. Its words are English in every language, and its buttons are silent.</summary>
public class DebugMenuController : Component
{
    const int PlayerIdLength = 10;
    static readonly Color EnabledColor = Color.Parse("#5ecb3e"), DisabledColor = Color.Parse("#6a6088");

    static readonly (string Button, string Icon, string Words, ProfileSwitch.Setting Flag)[] switches =
    [
        ("InvisiblePlayerButton", "invisibility", "Invisible", () => ref DebugFlags.invisiblePlayer),
        ("InvulnerablePlayerButton", "shield", "Invulnerable", () => ref DebugFlags.invulnerablePlayer),
        ("DisableVisionCoversButton", "vision", "No fog", () => ref DebugFlags.disableVisionCovers),
        ("EnableDebugButtonsButton", "wrench", "Debug buttons", () => ref DebugFlags.enableDebugButtons),
    ];

    bool CompensationAddInProgress;

    Label ChosenItem => Owner.Need("CompensationsItemTypeDropdown").Need<Label>("Text");

    public static void ShowMenu() => Templates.DebugMenu.Spawn(Screens.Root);

    protected override void Created()
    {
        foreach (var (button, _, _, flag) in switches)
            Owner.Bind(button, () =>
            {
                flag() ^= true;
                PaintSwitches();
            });
        Owner.Bind("PrepareAssetsCreationModeButton", PrepareAssetsCreationMode);
        Owner.Bind("ResetGameButton", ResetGame);
        Owner.Bind("CloseButton", Owner.Destroy);
        Owner.Bind("CompensationsItemTypeDropdown", () => ListSelectorController.Show([.. Compensations.ItemIds], "",
            index => ChosenItem.Text = Compensations.ItemIds[index], doNotFixArabic: true, scaleDown: true));
        Owner.Bind("AddCompensationButton", AddCompensation);
        Profile.EnableDM = true;
        PaintSwitches();
    }

    void PaintSwitches()
    {
        foreach (var (button, _, _, flag) in switches) Owner.Need<Picture>(button).Tint = flag() ? EnabledColor : DisabledColor;
    }

    void PrepareAssetsCreationMode()
    {
        Owner.Need<Picture>("PrepareAssetsCreationModeButton").Tint = EnabledColor;
        DebugFlags.PrepareForAssetsCreationMode();
        PaintSwitches();
    }

    void ResetGame()
    {
        Owner.Disarm("ResetGameButton");
        App.globalGameStats = new() { EnableDM = true };
        App.SetDefaultStaticControlsValues();
        Stage.Load(Scenes.SCENECODE_MAINMENU);
    }

    // --- a gift for any player; the server takes it from its admins only ---

    void AddCompensation()
    {
        string playerId = string.Concat(Owner.Need<TextInput>("CompensationsPlayerIdInputField").Text.Where(char.IsLetterOrDigit));
        string item = ChosenItem.Text, count = Owner.Need<TextInput>("CompensationsItemCountInputField").Text;
        if (CompensationAddInProgress) Say("compensation adding is already in progress");
        else if (playerId == "") Say("player id is not set");
        else if (playerId.Length != PlayerIdLength) Say("incorrect player id length");
        else if (item == "") Say("item id is not set");
        else
            CompensationAddInProgress =
                AsyncRestCaller.AddCompensation(playerId.ToUpperInvariant(), item, count == "" ? "0" : count, ProcessCompensationAddCallback) != null;
    }

    public void ProcessCompensationAddCallback(WebAnswer answer)
    {
        CompensationAddInProgress = false;
        Say(answer.Status == 500 ? "server returned 500" : answer.Success ? "successfully added compensation" : $"server returned error: {answer.Error}");
    }

    static void Say(string message) => App.MessagesController.ShowSimpleMessage(message);

    // --- what it looks like ---

    [Template("Templates/UI/MainMenu/DebugMenu")]
    static SceneObject Menu() => new SceneObject("DebugMenu")
    {
        new Rect("all"), new DebugMenuController(),
        Looks.Dim(),
        new SceneObject("Panel") { new Rect("C", 0, 0, 760, 480), Looks.Panel() },
        Looks.Ribbon("Title", new("C", 0, 236, 400, 80), size: 36).Saying("WORKSHOP"),
        Switch("PrepareAssetsCreationModeButton", switches.Length, "film", "Picture mode"),
        new SceneObject("CompensationsBlock")
        {
            new Rect("C", 176, 20, 340, 334), Looks.Slot(),
            Looks.Text("Text", new("C", 0, 134, 300, 34), 24).Saying("Gift for a player"),
            Looks.Field("CompensationsPlayerIdInputField", new("C", 0, 78, 300, 56), 14).Saying("Player id", "Placeholder"),
            Looks.Button("CompensationsItemTypeDropdown", new("C", 0, 14, 300, 58), "violet", "unfold", "", 24, 0.55f).Saying("coins"),
            Looks.Field("CompensationsItemCountInputField", new("C", 0, -50, 300, 56), 9).Saying("Count", "Placeholder"),
            Looks.Button("AddCompensationButton", new("C", 0, -118, 300, 64), "orange", "gift", "", 24, 0.6f).Saying("SEND"),
        },
        Looks.Button("ResetGameButton", new("C", -236, -236, 230, 64), "red", "reset", "", 20, 0.6f).Saying("WIPE GAME"),
        Looks.Ok(new("C", 0, -238), "CloseButton"),
    }.With([.. switches.Select((it, row) => Switch(it.Button, row, it.Icon, it.Words))]);

    /// <summary>Its face is grey and takes its colour from its tint.</summary>
    static SceneObject Switch(string name, int row, string icon, string words)
    {
        var button = Looks.Button(name, new("C", -178, 156 - 68 * row, 330, 62), "violet", icon, "", 24, 0.6f).Saying(words);
        var face = button.Need<Picture>();
        (face.Sprite, face.Tint) = (Sprite.Need("developer-switch/player"), DisabledColor);
        return button;
    }
}
