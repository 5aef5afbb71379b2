namespace Bravura.Game;

// What it looks like
public partial class MultiplayerPlayersListController
{
    const float FirstRowY = 145.5f, RowStep = 46, RowX = -47.1f, RowWidth = 348;

    [Template("Templates/UI/Multiplayer/MultiplayerPlayersList")]
    static SceneObject List() => new("MultiplayerPlayersList")
    {
        new Rect("C", 0, -22), new Group(), new MultiplayerPlayersListController(),
        new SceneObject("Panel") { new Rect("C/T", 0, FirstRowY + 42, OnlineLooks.ColumnWidth, 0), Looks.Panel(1) },
    };

    /// <summary>Once, with the room's capacity: the panel gets an empty seat for each player, on which the rows lie.</summary>
    void ShowSeats(int count)
    {
        var panel = Owner.Need("Panel");
        panel.Need<Rect>().SizeDelta = new(OnlineLooks.ColumnWidth, 48 + RowStep * count);
        for (int i = 0; i < count; i++)
            panel.Add(new SceneObject("Seat")
            {
                new Rect("T", 0, -42 - RowStep * i, RowWidth - 4, 41), Looks.Sliced("ui-slot", 20, 0.7f),
                new SceneObject("Star") { new Rect("L", 30, 0, 26, 26), new Picture("particle-star") { Tint = Color.Parse("#4a3f7d") } },
            });
    }

    [Template("Templates/UI/Multiplayer/MultiplayerPlayersListItem")]
    static SceneObject Row()
    {
        var kick = Looks.Button("KickButton", new("R", -78, 1, 58, 34), "red", scale: 0.36f); // a word: a cross beside the tick would say "not ready"
        kick.Add(Looks.Text("Text", new("C", 0, 2, 48, 22), 15, "LobbyKick"));
        kick.Add(new SceneObject("Reach") { new Rect("C", 0, 0, 62, 46), new Picture { Alpha = 0 } }); // for thumbs
        return new("MultiplayerPlayersListItem")
        {
            new Rect("C", RowX, 0, RowWidth, 46) { Pivot = new(0.5f + RowX / RowWidth, 0.5f) }, // centres a row that is placed at RowX
            Looks.Sliced("lobby-row", 20, 0.7f), new MultiplayerPlayersListItemController(),
            new SceneObject("TankBG") { new Rect("L", 34, 1), OnlineLooks.Tank(46, heading: -90) },
            Looks.Text("PlayersNameText", new("L/L", 64, 2, 174, 30), 22, alignX: -1),
            kick,
            Looks.Image("ReadyImage", new("R", -28, 1, 36, 36), "ui-check-off"),
        };
    }
}
