namespace Bravura.Game;

/// <summary>Stands for an ad: a tank drives along a bar. It closes by itself at the end, or earlier by its cross.</summary>
public class AdCard : PhoneSheet
{
    public const int Seconds = 5;
    const float RoadLength = 440;

    public required Rect ProgressBar, Tank;
    public required Label SecondsText;

    float shown;
    int secondsLeft;

    /// <summary>Calls back when the card closes: with true if it was watched to its end.</summary>
    public static void Show(AdFormat format, Action<bool> closed)
    {
        var card = Open<AdCard>(Templates.AdCard, closed);
        card.Owner.Write("BodyText", Localized(format == AdFormat.Rewarded ? "AdCardRewardText" : "AdCardText"));
        card.Owner.Arm("CloseButton", () => card.Answer(false), Feel.Still, backKey: true);
        card.ShowProgress();
    }

    protected override void Update()
    {
        shown += Clock.UnscaledDelta;
        if (shown < Seconds) ShowProgress();
        else Answer(true);
    }

    void ShowProgress()
    {
        float driven = RoadLength * shown / Seconds;
        ProgressBar.SizeDelta = new(driven, 22);
        Tank.Position = new(8 + driven, 2);
        int left = Seconds - (int)shown;
        if (left != secondsLeft) SecondsText.Text = $"{secondsLeft = left}";
    }

    [Template("Templates/UI/AdCard")]
    static SceneObject Card()
    {
        var bar = new SceneObject("ProgressBar") { new Rect("L/L", 8, 0, 0, 22), Looks.BarSegment("ui-bar-segment/gold") };
        var tank = Looks.PlayersTank(new("L", 8, 2, 68, 68), heading: -90);
        var seconds = Looks.Words("SecondsText", new("C", 256, -108, 64, 60), 46, color: Color.Ink);
        return new("AdCard")
        {
            new Rect("all"), new AdCard { ProgressBar = bar.Need<Rect>(), Tank = tank.Need<Rect>(), SecondsText = seconds.Need<Label>() },
            Looks.Dim("Cover", alpha: 1),
            new SceneObject("Card")
            {
                new Rect("C", 0, 0, 660, 420), Paper(),
                Looks.Image("Icon", new("C", 0, 126, 110, 110), "icon-film"),
                Looks.Words("HeaderText", new("C", 0, 44, 580, 56), 42, "AdCardHeader", Color.Ink),
                Looks.Words("BodyText", new("C", 0, -10, 580, 36), 24, color: Looks.Faint),
                new SceneObject("Road") { new Rect("C", -34, -110, RoadLength + 16, 36), Looks.BarSlot(), bar, tank },
                seconds,
                Looks.Round("CloseButton", new("TR", -14, -16, 76), "violet", "cross"),
            },
        };
    }
}
