namespace Bravura.Game;

public record MultiplayerPlayersListSettings(int MinimumPlayersToShow = 0, bool EnableKicking = false, bool EnableReadyState = false);

/// <summary>A row for each player in the room. It follows their coming and going by itself.</summary>
public partial class MultiplayerPlayersListController : Component
{
    readonly List<MultiplayerPlayersListItemController> rows = []; // from the top

    public MultiplayerPlayersListSettings Settings { get; private set; } = new();
    public IMultiplayerLobbyController Lobby { get; private set; } = null!;

    public static MultiplayerPlayersListController Show(SceneObject parent, MultiplayerPlayersListSettings settings, IMultiplayerLobbyController lobby)
    {
        var list = Templates.MultiplayerPlayersList.Spawn(parent).Need<MultiplayerPlayersListController>();
        (list.Settings, list.Lobby) = (settings, lobby);
        list.ShowSeats(Session!.SelectedMaxPlayers);
        list.Update();
        return list;
    }

    public void MoveTo(float x) => Owner.Need<Rect>().Position = Owner.Need<Rect>().Position with { X = x };

    protected override void Update()
    {
        var players = Netplay.Players.Count >= Settings.MinimumPlayersToShow ? Netplay.Players : [];
        Owner.Need<Group>().Alpha = players.Count > 0 ? 1 : 0;
        for (int i = rows.Count - 1; i >= 0; i--)
        {
            if (players.Contains(rows[i].Player)) continue;
            rows[i].Owner.Destroy();
            rows.RemoveAt(i);
        }
        while (rows.Count < players.Count) // newcomers are always at the end of the list
            rows.Add(MultiplayerPlayersListItemController.SpawnNewController(this, players[rows.Count]));
        for (int i = 0; i < rows.Count; i++) rows[i].Owner.Need<Rect>().Position = new(RowX, FirstRowY - RowStep * i);
    }
}
