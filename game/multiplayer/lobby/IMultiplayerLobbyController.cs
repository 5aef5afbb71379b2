namespace Bravura.Game;

/// <summary>What the list of players asks of its lobby.</summary>
public interface IMultiplayerLobbyController
{
    void KickPlayer(RoomPlayer player);
    bool ShowKickButtons();
}
