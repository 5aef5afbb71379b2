namespace Bravura.Game;

// What it looks like
public partial class MultiplayerRewardDialogController
{
    [Template("Templates/UI/Multiplayer/MultiplayerRewardDialog")]
    static SceneObject Dialog() => new("MultiplayerRewardDialog")
    {
        new Rect("all"), new Group(), new MultiplayerRewardDialogController(),
        Looks.Rays(130), // hides the scoreboard
        Looks.Pennants(),
        Looks.Image("Sun", new("C", 0, 132, 330, 330), "online-sun"),
        new SceneObject("Panel") { new Rect("C", 0, -74, 480, 226), Looks.Panel() },
        new SceneObject("ResolutionImage")
        {
            new Rect("C", 0, 168, 190, 230), new Picture("mascot"), // a winner gets "mascot-cheer", which has the same box
            Looks.Ribbon("Ribbon", new("B", 0, -29, 440, 80)),
            Looks.Text("ResolutionText", new("B", 0, -25, 330, 52), 38),
        },
        new SceneObject("Purse")
        {
            new Rect("C", 10, -66, 270, 68), Looks.BarSlot(),
            Looks.Image("CoinIcon", new("L", 6, 0, 82, 89), "coin"),
        },
        Looks.Text("EarningsText", new("C", 28, -65, 200, 64), 54, color: Looks.Gold),
        AdButton(),
        Looks.Button("ContinueButton", new("C", 0, -250, 250, 78), "green", words: "ContinueButton", size: 32, scale: 0.8f),
    };

    static SceneObject AdButton()
    {
        var offer = new SceneObject("InnerItemsHolder")
        {
            new Rect("all"),
            Looks.Image("AdIcon", new("L", 50, 5, 60, 60), "icon-film"),
            Looks.Text("RewardedAdText", new("C", 32, 5, 286, 54), 26),
        };
        var spinner = Looks.Spinner("SpinnerImage", new("C", 0, 5, 54, 54));
        return new("RewardedAdButton")
        {
            new Rect("C", 0, -162, 400, 80), new Group(), Looks.ButtonFace("orange"), new Button(),
            new AdReadySign { Ready = offer, Waiting = spinner }, offer, spinner,
        };
    }
}
