using static Bravura.Game.MetricsInitializer;

namespace Bravura.Game;

/// <summary>Who has destroyed how many. As it opens, the player leaves the room; it leads on to his reward, or to the next lobby.</summary>
public partial class MatchResultsScoreboardController : Component
{
    // The reward, as a share of what the player's best level has brought. The remote settings overwrite them.
    public static float MultiplayerScoreWinnerFrom = 0.8f, MultiplayerScoreWinnerTo = 0.9f;
    public static float MultiplayerScoreNonWinnerFrom = 0.3f, MultiplayerScoreNonWinnerTo = 0.4f;

    /// <summary>1 for the winner. Always 2 without a kill: nobody wins without one.</summary>
    public int CurrentPlayersPlace { get; private set; } = 2;
    public int CurrentPlayersScore { get; private set; }
    int? reward; // once it is paid

    public static void Show() => Templates.MatchResultsScoreboard.Open<MatchResultsScoreboardController>().Init(Session!);

    void Init(NetplayMultiplayerController match)
    {
        CreditsController.ArmFeedbackButton(Owner.Need("FeedbackButton"));
        Owner.Arm("OKButton", ProcessOKClick).OnKey(Key.Enter, Key.Escape);
        Owner.Appear(0.25f);
        ShowRecords(match);
        if (match.LastRivalToLeave is { } rival)
            LocalizedText.Show(Owner.Need("LeaverText"), Localized("PlayerDisconnected", "{val}", rival.Name));
        match.DisconnectExplicitly();
    }

    void ShowRecords(NetplayMultiplayerController match)
    {
        List<ScoreTableRecord> ranked = [.. match.ReadScore().ScoreRecords.OrderByDescending(record => record.Score)]; // stable: all games show ties alike
        int own = ranked.FindIndex(record => record.PlayerId == Netplay.Me.UserId);
        if (own >= 0 && ranked[own].Score > 0) (CurrentPlayersPlace, CurrentPlayersScore) = (own + 1, ranked[own].Score);
        Instance.LogEvent(MetricsEvent.finished_multiplayer_match, new ParameterWrapper("place", $"{CurrentPlayersPlace}"));
        if (own >= 0 && !match.PrivateRoomMode)
        {
            int before = Profile.TtlMltplrMatchesFnshd++;
            Profile.AvgMultplPlace = (Profile.AvgMultplPlace * before + own + 1) / (before + 1);
        }

        ShowPlaces(Math.Min(ranked.Count, MostRows));
        foreach (var (index, record) in ranked.Take(MostRows).Index())
        {
            var row = Templates.MultiplayerScoreboardPlayersListItem.Spawn(Owner);
            row.ShowPlayer(match.AllMatchPlayers.First(player => player.UserId == record.PlayerId));
            row.Need<Label>("ScoreText").Text = $"{record.Score}";
            row.Need<Rect>().Position = new(RowX, FirstRowY - RowStep * index);
        }
    }

    void ProcessOKClick()
    {
        Owner.Disarm("OKButton");
        if (CurrentPlayersScore < 1)
        {
            PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_GAMEPLAY, throughAd: true);
            return;
        }
        PayReward();
        MultiplayerRewardDialogController.ShowDialog(reward!.Value, CurrentPlayersPlace);
    }

    /// <summary>The window may be closed before the player has pressed OK: the reward is paid all the same.</summary>
    protected override void AppPaused(bool paused)
    {
        if (paused && CurrentPlayersScore > 0) PayReward();
    }

    void PayReward()
    {
        if (reward != null) return;
        float share = CurrentPlayersPlace == 1
            ? Dice.Range(MultiplayerScoreWinnerFrom, MultiplayerScoreWinnerTo)
            : Dice.Range(MultiplayerScoreNonWinnerFrom, MultiplayerScoreNonWinnerTo);
        reward = (int)MathF.Round(share * Profile.MaxLevelIncome);
        Profile.IncreaseMoney(reward.Value);
        App.SaveGame();
    }
}
