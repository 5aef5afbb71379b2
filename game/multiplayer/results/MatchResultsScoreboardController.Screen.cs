namespace Bravura.Game;

// What it looks like
public partial class MatchResultsScoreboardController
{
    const float FirstRowY = 102.1f, RowStep = 48, RowX = -174.1f, RowWidth = 440, RowMiddle = 26;
    const int MostRows = 7; // more would push the button off the screen
    static readonly string[] medals = ["score-medal", "score-medal/homing-rocket", "score-medal/ricochet"];

    [Template("Templates/UI/Multiplayer/MatchResultsScoreboard")]
    static SceneObject Scoreboard() => new("MatchResultsScoreboard")
    {
        new Rect("all"), new Group(), new MatchResultsScoreboardController(),
        Looks.Rays(206), // hides the arena, which falls apart as the player leaves the room
        Looks.Image("Sun", new("C", 0, 206, 184, 184), "online-sun"),
        Looks.Image("Cup", new("C", 0, 252, 76, 76), "icon-trophy"),
        new SceneObject("Panel")
        {
            new Rect("C/T", 0, 200, 560, 0), Looks.Panel(),
            Looks.Ribbon("Title", new("T", 0, -8, 400, 72), "ScoreboardHeader", 34),
            Looks.Words("ScoreHint", new("TR/R", -44, -60, 300, 22), 17, "ScoreboardKills", Looks.Violet, alignX: 1),
            Looks.Button("OKButton", new("B", 0, 0, 250, 84), "green", words: "ContinueButton", size: 32, scale: 0.8f),
            Looks.Text("LeaverText", new("B", 0, -56, 560, 34), 24),
        },
        OnlineLooks.FeedbackButton(),
    };

    /// <summary>Once, with the number of records: makes the panel long enough and writes the places beside the rows.</summary>
    void ShowPlaces(int count)
    {
        var panel = Owner.Need("Panel");
        panel.Need<Rect>().SizeDelta = new(560, 134 + RowStep * count);
        for (int i = 0; i < count; i++)
        {
            var place = new SceneObject("Place") { new Rect("T", -222, FirstRowY - 200 - RowStep * i, 50, 50) };
            if (i < medals.Length) place.Add(new Picture(medals[i]));
            place.Add(Looks.Text("Number", new("C", 0, 1, 40, 36), 25).Saying($"{i + 1}"));
            panel.Add(place);
        }
    }

    [Template("Templates/UI/Multiplayer/MultiplayerScoreboardPlayersListItem")]
    static SceneObject Row() => new("MultiplayerScoreboardPlayersListItem")
    {
        new Rect("C", RowX, 0, RowWidth, 48) { Pivot = new(0.5f + (RowX - RowMiddle) / RowWidth, 0.5f) }, // a row placed at RowX ends up beside its rank
        Looks.Sliced("lobby-row", 20, 0.7f),
        new SceneObject("TankBG") { new Rect("L", 36, 1), OnlineLooks.Tank(48, heading: -90) },
        Looks.Text("PlayersNameText", new("L/L", 72, 2, 244, 34), 25, alignX: -1),
        Looks.Image("Blast", new("R", -92, 2, 38, 38), "flash-explosion"),
        Looks.Text("ScoreText", new("R/R", -18, 2, 56, 40), 30, color: Looks.Gold, alignX: 1),
    };
}
