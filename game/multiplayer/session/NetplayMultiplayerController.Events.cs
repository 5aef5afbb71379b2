using Bravura.Protocol;
using static Bravura.Game.GlobalBalance;

namespace Bravura.Game;

// The events of the room: who may send which, and those about score, chat and kicks. Those of the battle have a file of their own.
public partial class NetplayMultiplayerController
{
    public const int MAX_CHAT_LINES = 50, LongestChatLine = 60;
    /// <summary>In place of a player's number, for a line of chat that no player has written.</summary>
    public const int SystemLine = int.MinValue;
    const int LargestChatLine = 4 * LongestChatLine, LargestChat = 32_000; // bytes, unpacked

    // Each of these makes the master send a whole table again. If he sent too much, the server would cut him off.
    readonly Allowance deaths = new(count: 5, perSecond: 2), ownLines = new(count: 5, perSecond: 0.5f), allLines = new(count: 30, perSecond: 4);

    public void RaisePlayerKilledEvent(string killerId, string victimId, short weaponType) =>
        Netplay.Raise(NETPLAY_PLAYERKILLEDEVENT, [killerId, victimId, weaponType], To.All, reliable: true);

    public void RaiseMatchEndedEvent() => Netplay.Raise(NETPLAY_MATCHENDED_EVENT, [], To.Others, reliable: true);
    public void RaiseKickEvent(RoomPlayer player) => Netplay.Raise(NETPLAY_PLAYERKICK_EVENT, [], To.Listed, reliable: true, player.Number);

    public void RaiseChatMessageEvent(string text) =>
        Netplay.Raise(NETPLAY_CHAT_MESSAGE_EVENT, [Netplay.Me.Number, Extensions.Zip(text)], To.Master, reliable: true);

    /// <summary>The content may be anything; only the sender is certain.</summary>
    void ProcessNetplayEvent(byte code, object?[] content, RoomPlayer sender)
    {
        switch (code, content)
        {
            case (NETPLAY_PLAYERKILLEDEVENT, [string killerId, string victimId, short weapon]):
                if (victimId == sender.UserId) HearOfDeath(killerId, victim: sender, (WeaponTypes)weapon);
                break;
            case (NETPLAY_PLAYERKICK_EVENT, _):
                if (sender.IsMaster) Stage.First<MultiplayerPrivateGameLobbyController>()?.ProcessPlayerKickedEvent();
                break;
            case (NETPLAY_CHAT_MESSAGE_EVENT, [int, byte[] zipped]):
                if (Netplay.IsMaster && ownLines.Take(sender) && Extensions.Unzip(zipped, LargestChatLine) is { Length: > 0 } line)
                    AppendChatText(PeerValues.OneLine(line, LongestChatLine), sender.Number);
                break;
            case (NETPLAY_SOUNDEVENT, [(short)SoundManager.NetworkSoundType.Kick, ..]): // the only sound of the lobby
                if (sender.IsMaster) Sound.PlayPrizePunchSound();
                break;
            default:
                if (IsUnderWay) HearOfBattle(code, content, sender);
                break;
        }
    }

    // --- score ---

    /// <summary>By the ids of the killers. Every game counts them, since it may become the master.</summary>
    readonly Dictionary<string, int> killsHeard = [];

    void HearOfDeath(string killerId, RoomPlayer victim, WeaponTypes weapon)
    {
        if (!GameStarted || weapon != WeaponTypes.suicide && Templates.GetWeaponTemplatePath(weapon) == "") return;
        if (Netplay.Players.FirstOrDefault(player => player.UserId == killerId) is not { } killer || !deaths.Take(victim)) return;
        Gameplay.GameplayTextMessagesController
            .ShowMessage(killer.Name, victim.Name, GameplayTextMessagesController.WeaponTypeToGameplayTextIconType(weapon));
        if (weapon == WeaponTypes.suicide || killer == victim) return;
        killsHeard[killerId] = killsHeard.GetValueOrDefault(killerId) + 1;
        if (Netplay.IsMaster && GetMatchTimeLeft() > TimeSpan.Zero) UpdateScore(killer, victim); // later, others may have their results
    }

    /// <summary>For a new master: the last one may have fallen silent seconds before he was lost.</summary>
    void AddMissedKills()
    {
        if (GetMatchTimeLeft() <= MastersGrace) return; // he may have ended the match: his results are without them
        var table = ReadScore();
        foreach (var record in table.ScoreRecords) record.Score = Math.Max(record.Score, killsHeard.GetValueOrDefault(record.PlayerId));
        WriteScore(table);
    }

    public void UpdateScore(RoomPlayer killerPlayer, RoomPlayer victimPlayer)
    {
        var table = ReadScore();
        table.RecordOf(killerPlayer).Score++;
        table.RecordOf(victimPlayer);
        WriteScore(table);
    }

    /// <summary>One record at most for each who was in the room, and no others.</summary>
    public ScoreTable ReadScore() => new()
    {
        ScoreRecords =
        [
            .. (GetRoomProperty(RoomPropsKey_Score).AsRecord<ScoreTable>()?.ScoreRecords ?? [])
                .Where(record => record.Score is >= 0 and <= ScoreTable.HighestScore)
                .Where(record => AllMatchPlayers.Exists(player => player.UserId == record.PlayerId))
                .DistinctBy(record => record.PlayerId),
        ],
    };

    void WriteScore(ScoreTable table) => SetRoomProperty(RoomPropsKey_Score, Json.Write(table));

    void WriteFirstScore() =>
        WriteScore(new() { ScoreRecords = [.. Netplay.Players.Select(player => new ScoreTableRecord { PlayerId = player.UserId })] });

    // --- chat ---

    /// <summary>Each line follows a line feed, also the first. What a master has written beyond the limits is cut off.</summary>
    public string ChatText => LastLines(Extensions.Unzip(GetRoomProperty(RoomPropsKey_ChatText) as byte[] ?? [], LargestChat));

    /// <summary>For the master.</summary>
    public void AppendChatText(string MessageText, int ActorId)
    {
        if (!allLines.Take(Netplay.Me)) return;
        string line = ActorId == SystemLine ? MessageText : $"{Netplay.PlayerWith(ActorId)?.Name}: {MessageText}";
        SetRoomProperty(RoomPropsKey_ChatText, Extensions.Zip(LastLines($"{ChatText}\n{line}")));
    }

    static string LastLines(string text)
    {
        var lines = Extensions.RemoveFirstLines(text, Extensions.CountLines(text) - MAX_CHAT_LINES).Split('\n').TakeLast(MAX_CHAT_LINES);
        return string.Join('\n', lines.Select(line => PeerValues.OneLine(line, PeerValues.LongestName + ": ".Length + LongestChatLine)));
    }
}
