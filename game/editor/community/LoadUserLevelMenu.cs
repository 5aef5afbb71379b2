using static Bravura.Game.EditorLooks;

namespace Bravura.Game;

/// <summary>Fetches a level by its number, or any level, from the older level service. No menu leads here.</summary>
public class LoadUserLevelMenu : Component
{
    const float ArrivalTime = 0.25f;
    static readonly string[] keys = ["id", "data", "levelname", "nickname", "playcount", "wincount"];

    WebCall? request; // while it is under way
    WaitingDots? dots;
    bool requestFired, loadSuccessful;

    Rect OKButton => field ??= Owner.Need<Rect>("OKButton");
    Rect CancelButton => field ??= Owner.Need<Rect>("CancelButton");
    TextInput IdField => field ??= Owner.Need<TextInput>("PlayerNameInputField");

    public static LoadUserLevelMenu Show() => Templates.LoadUserLevelMenu.Open<LoadUserLevelMenu>();

    protected override void Started()
    {
        Owner.Arm("OKButton", OKButtonClick, Feel.Still).OnKey(Key.Enter);
        Owner.Arm("CancelButton", Owner.Destroy, Feel.Still);
        Owner.Arm("RandomButton", () => WaitFor(RequestsHandler.Instance.LoadRandomLevel()), Feel.Still);
        IdField.Done += _ => OKButton.Owner.Need<Button>().Click();
    }

    protected override void Update()
    {
        if (request == null) return;
        dots?.Step();
        if (request.Answer is not { } answer) return;
        request = null;
        string? failure = answer.Success ? ShowLevel(answer.Text) : "LoadingCustomFailed";
        loadSuccessful = failure == null;
        if (failure != null) Owner.Write("LevelCodeText", Localized(failure));
        ShowWayOn();
    }

    void OKButtonClick()
    {
        if (loadSuccessful) Play();
        else if (requestFired) Owner.Destroy();
        else if (IdField.Text == "") Screens.Tell("MessageEnterLevelID");
        else if (int.TryParse(IdField.Text, out int id)) WaitFor(RequestsHandler.Instance.LoadLevel(id));
        else Screens.Tell("NonIntLevelIdTextError");
    }

    static void Play()
    {
        App.gameplayMode = GameplayMode.CustomLevel;
        Sound.FadeOutMusic();
        Stage.First<LevelSelectionMenuController>()?.ProcessUserLevelLoad();
        MenuWays.GoTo(Scenes.SCENECODE_LOADING);
    }

    void WaitFor(WebCall call)
    {
        request = call;
        requestFired = true;
        dots = new(Owner.Need<Label>("LevelCodeText"));
        Owner.Write("HeaderText", Localized("LoadingCustomLevelTxt"));
        IdField.Owner.Active = Owner.Need("RandomButton").Active = OKButton.Owner.Active = false;
        CancelButton.MoveXTo(0, seconds: 0);
    }

    /// <summary>"key:value::key:value..."; none unless it has all the keys of a level, each once, and no others.</summary>
    static Dictionary<string, string>? ReadItems(string reply)
    {
        Dictionary<string, string> items = [];
        foreach (string item in reply.Split("::"))
            if (item.Split(':', 2) is not [var key, var value] || !keys.Contains(key) || !items.TryAdd(key, value)) return null;
        return items.Count == keys.Length ? items : null;
    }

    /// <summary>Returns the key of the text that says why the level cannot be played, or none if it can.</summary>
    string? ShowLevel(string reply)
    {
        if (ReadItems(reply) is not { } level || !int.TryParse(level["playcount"], out int plays) || !int.TryParse(level["wincount"], out int wins))
            return "LoadingCustomNoLevelForID";
        if (!LevelEditorController.LoadCustomLevel(level["data"])) return "LoadingCustomIncompatible";

        LevelEditorController.LoadedCustomLevelID = level["id"];
        LevelEditorController.LoadedCustomLevelCreatorID = null; // this service does not tell
        string Name(string key) => level[key].CutTo(Wire.LongestLevelName);
        Owner.Saying($"\"{Name("levelname")}\" - {Name("nickname")}", "HeaderText");
        Owner.Write("LevelCodeText",
            plays > 0 ? LocalizedText.Join(Localized("CustomLevelWasPlayed"), plays) : Localized("CustomLevelWasNeverPlayed"));
        if (plays > 0)
            Owner.Write("LevelNameText", Localized("CustomLevelPercentSuccessful", "{0}", $"{LoadLevelMenu.SuccessRate(Math.Min(wins, plays), plays)}"));
        return null;
    }

    /// <summary>OK plays the level, or closes the dialog if there is none.</summary>
    void ShowWayOn()
    {
        var ok = OKButton.Owner;
        ok.Active = true;
        if (loadSuccessful)
        {
            ok.Need<Picture>("Icon").Sprite = Sprite.Need("icon-play");
            ok.ScaleTo(1.3f, ArrivalTime);
            ok.Appear(ArrivalTime);
            CancelButton.MoveXTo(75, ArrivalTime);
            return;
        }
        OKButton.MoveXTo(0, seconds: 0);
        ok.OnKey(Key.Escape);
        CancelButton.Owner.Destroy();
    }

    // OK stands on the left here: Cancel ends up right of the middle, and OK grows beside it.
    [Template("Templates/UI/LevelSelection/LoadUserLevelMenu")]
    static SceneObject Menu() => new("LoadUserLevelMenu")
    {
        new Rect("all"), new LoadUserLevelMenu(),
        Looks.Dim(),
        new SceneObject("Panel")
        {
            new Rect("C", 0, 10, 620, 260), Looks.Panel(),
            Looks.Ribbon("Ribbon", new("T", 0, -6, 560, 80), "LoadByIdHeader", 34, "HeaderText"),
            Looks.Text("LevelCodeText", new("C", 0, 26, 540, 64), 34),
            Looks.Text("LevelNameText", new("C", 0, -30, 540, 36), 26, weight: TextWeight.Bold, color: Looks.Gold),
            Looks.Field("PlayerNameInputField", new("C", -66, 2, 350, 74), 10, "LevelIdPlaceholder", 34),
            Tile("RandomButton", new("C", 182, 2, 118, 78), "orange", "icon-dice", "TabRandom", 18),
            Looks.Button("OKButton", new("B", -96, 4, 140, 76), "green", "check"),
            Looks.Button("CancelButton", new("B", 96, 4, 140, 76), "violet", "cross").OnKey(Key.Escape),
        },
    };
}
