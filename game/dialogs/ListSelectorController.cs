namespace Bravura.Game;

/// <summary>A list of options to scroll and pick from.</summary>
public class ListSelectorController : Component
{
    const float RowHeight = 70, FadeDuration = 0.2f;
    const float Margin = 200; // rows further out of sight are switched off

    readonly List<Button> itemButtons = [];

    Rect ScrollContent => field ??= Owner.Need<Rect>("ScrollViewContent");

    /// <summary>Calls back with the index of the option that the player taps. Native names of languages need no Arabic fix.</summary>
    public static void Show(List<string> options, string header, Action<int>? callback, bool doNotFixArabic = false, bool scaleDown = false) =>
        Templates.ListSelector.Open<ListSelectorController>().Initialize(options, header, callback, doNotFixArabic, scaleDown);

    void Initialize(List<string> options, string header, Action<int>? callback, bool doNotFixArabic, bool scaleDown)
    {
        Owner.Appear(FadeDuration);

        float scale = scaleDown ? 0.75f : 1;
        Owner.Bind("OKButton", HandleBackButtonClick, backKey: true).LocalScale *= scale;

        var content = ScrollContent.Owner;
        content.Write("HeaderText", header);

        float top = header == "" ? 40 : 140;
        for (int i = 0; i < options.Count; i++)
        {
            int index = options.IndexOf(options[i]); // equal options all give the index of the first
            var row = Templates.SelectorListItem.Spawn(content);
            row.Need<Rect>().Position = new(0, -top - RowHeight * i * scale);
            row.LocalScale *= scale;
            row.Need<Picture>().Sprite = Looks.Row(i == 0 ? "top" : i == options.Count - 1 ? "bottom" : "middle").Sprite;
            row.Need<Label>("ItemText").Text = options[i];
            if (!doNotFixArabic) LocalizedText.ApplyArabicFixToTextComponent(row.Need("ItemText"));
            var button = row.Need<Button>();
            itemButtons.Add(button);
            button.Clicked += () =>
            {
                callback?.Invoke(index);
                HandleBackButtonClick();
            };
        }
        ScrollContent.SetSize(new(ScrollContent.Size.X, top + RowHeight * options.Count * scale + 160));
    }

    protected override void LateUpdate()
    {
        float height = Owner.Need<Rect>().Size.Y;
        foreach (var button in itemButtons)
        {
            float y = ScrollContent.Position.Y + button.Owner.Need<Rect>().Position.Y;
            button.Owner.Active = y <= Margin && y >= -Margin - height;
        }
        ShowPlace(height);
    }

    /// <summary>The bar beside the list tells how much of it is seen, and which part.</summary>
    void ShowPlace(float height)
    {
        var bar = Owner.Need("ScrollBar");
        float whole = ScrollContent.Size.Y, above = ScrollContent.Position.Y;
        bar.Active = whole > height;
        var seen = bar.Need<Rect>("Seen");
        seen.AnchorMin = new(0, 1 - Math.Clamp((above + height) / whole, 0, 1));
        seen.AnchorMax = new(1, 1 - Math.Clamp(above / whole, 0, 1));
    }

    /// <summary>Closes the list.</summary>
    public void HandleBackButtonClick()
    {
        foreach (var button in itemButtons) button.ClearClicks();
        Owner.Disarm("OKButton");
        Sound.PlayButtonClickSound();
        Owner.Vanish(FadeDuration);
    }

    [Template("Templates/UI/ListSelector/ListSelector")]
    static SceneObject ListSelector() => new("ListSelector")
    {
        new Rect("all"), new Group(), new ListSelectorController(),
        Looks.Dim(alpha: 0.96f),
        new SceneObject("QuestionAnswersScrollView")
        {
            new Rect("all") { AnchorMin = new(0.5f, 0), AnchorMax = new(0.5f, 1), SizeDelta = new(600, 0) }, new ScrollView(), new Mask(),
            new SceneObject("ScrollViewContent")
            {
                new Rect("T/T", 0, 0, 600, 600),
                Looks.Text("HeaderText", new("T", 0, -76, 560, 46), 44),
            },
        },
        new SceneObject("ScrollBar")
        {
            new Rect("C", 300, 0, 26, 320), Looks.Sliced("ui-plate", 20, 0.5f),
            new SceneObject("Seen") { new Rect("all", 0, 0, -10, -10), Looks.BarSegment("ui-bar-segment/gold") },
        },
        Looks.Button("OKButton", new("BR", -58, 68, 100, 88), "violet", "cross", scale: 0.8f), // beside the list on a screen of 4:3 too
    };

    [Template("Templates/UI/ListSelector/SelectorListItem")]
    static SceneObject SelectorListItem() => new("SelectorListItem")
    {
        new Rect("T/T", 0, 0, 560, RowHeight), Looks.Row("middle"), new Button(),
        Looks.Text("ItemText", new("C", 0, 0, 480, 40), 32),
    };
}
