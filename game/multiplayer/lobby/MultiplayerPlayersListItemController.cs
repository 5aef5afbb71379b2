namespace Bravura.Game;

/// <summary>A player in the lobby: his tank, his name, whether he is ready, and for the host a button that sends him away.</summary>
public class MultiplayerPlayersListItemController : Component
{
    MultiplayerPlayersListController list = null!;
    SceneObject kickButton = null!, readyImage = null!;
    bool CheckboxStatus;

    public RoomPlayer Player { get; private set; } = null!;

    public static MultiplayerPlayersListItemController SpawnNewController(MultiplayerPlayersListController list, RoomPlayer player)
    {
        var row = Templates.MultiplayerPlayersListItem.Spawn(list.Owner).Need<MultiplayerPlayersListItemController>();
        row.Initialize(list, player);
        return row;
    }

    void Initialize(MultiplayerPlayersListController owner, RoomPlayer player)
    {
        (list, Player) = (owner, player);
        Owner.ShowPlayer(player);
        kickButton = Owner.Bind("KickButton", ProcessKickClick);
        readyImage = Owner.Need("ReadyImage");
        readyImage.Active = list.Settings.EnableReadyState;
        Update();
    }

    protected override void Update()
    {
        kickButton.Active = list.Settings.EnableKicking && list.Lobby.ShowKickButtons() && Netplay.IsMaster && !Player.IsLocal;
        bool ready = Player.IsMaster || Player[NetplayMultiplayerController.PlayerPropsKey_IsReady] is true;
        if (!readyImage.Active || ready == CheckboxStatus) return;
        Owner.Tick("ReadyImage", CheckboxStatus = ready);
        Sound.PlayNotAvailableSound();
        ControlsAnimator.BumpControl(readyImage);
    }

    void ProcessKickClick()
    {
        Sound.PlayPrizePunchSound();
        Session!.RaiseSoundEvent(SoundManager.NetworkSoundType.Kick);
        list.Lobby.KickPlayer(Player);
    }
}
