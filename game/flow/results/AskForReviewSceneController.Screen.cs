namespace Bravura.Game;

// What it looks like
public partial class AskForReviewSceneController
{
    static Sprite CheckboxChecked => Sprite.Need("ui-check-on");
    static Sprite CheckboxUnchecked => Sprite.Need("ui-check-off");
    static Sprite PlayButtonSprite => Sprite.Need("ui-button-round/green + icon-play");

    [Scene(Scenes.SCENECODE_ASKFORREVIEW)]
    static SceneObject[] AskForReview() => [new("Main Camera") { new Camera() }, Question()];

    static SceneObject Question()
    {
        var check = Looks.Check("DoNotAskAgainCheckbox", new("C", -112, -244), "ReviewDoNotAskAgain");
        var words = check.Need("Text");
        words.Name = "DoNotAskAgainText";
        words.Need<Label>().TakesTaps = true;

        var canvas = new SceneObject("Canvas")
        {
            new Canvas(), new AskForReviewSceneController(),
            Looks.Rays(130),
            Looks.Image("Sun", new("C", 0, 136, 330, 330), "online-sun"),
            Looks.Image("Tankman", new("C", 0, 146, 223, 270), "mascot"),
            new SceneObject("Panel") { new Rect("C", 0, -62, 620, 290), Looks.Panel() },
            Looks.Ribbon("Ribbon", new("C", 0, 70, 680, 80)),
            Looks.Text("HeaderText", new("C", 0, 74, 560, 52), 34, "ReviewHeader"),
            Answer("DoNotRateButton", -100, 84, "violet + icon-time", "ReviewLater"),
            Answer("RateButton", 100, 96, "green + icon-star", "ReviewRate"),
            check,
        };
        for (int i = 1; i <= Stars; i++) canvas.Add(Looks.Image($"RateStar{i}", new("C", (i - 3) * 94, -16, 88, 88), "review-star"));
        return canvas;
    }

    /// <summary>A button of a single picture, which RateButtonClick swaps, with its word in "Tag".</summary>
    static SceneObject Answer(string name, float x, float width, string face, string words)
    {
        var button = Looks.PictureButton(name, new("C/B", x, -164, width, width * 1.083f), $"ui-button-round/{face}");
        button.Add(Looks.Text("Tag", new("B", 0, -2, 180, 32), 24, words));
        return button;
    }
}
