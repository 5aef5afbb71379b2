using static Bravura.Game.NetplayMultiplayerController;

namespace Bravura.Tests;

/// <summary>
/// One of two programs at a real server. It uploads a level, fights a short public match against the other, and wins the other's level.
/// Whatever goes wrong throws. Only the games' own clocks count, so a slow machine just takes longer.
/// </summary>
static class BotDuel
{
    const int MatchSeconds = 25;
    const float Patience = 300; // seconds, for the other program

    static readonly string[] map =
    [
        "99999999",
        "91000029",
        "90400409",
        "90000009",
        "99999999",
    ];

    public static void Play(string server, int seed, bool tilted)
    {
        using var game = new HeadlessGame(seed, tilted);
        var desk = new CommunityDesk(game);
        desk.Boot(server);
        Profile.LevelShareNickname = $"Bot {seed}";
        Upload(game, desk);
        string rival = Fight(game, seed);
        WinLevelOf(rival, game, desk);
    }

    static void Upload(HeadlessGame game, CommunityDesk desk)
    {
        desk.BuildWinAndOpenDialog();
        game.TapOnTop("OKButton");
        string answer = Stage.Find<Label>("UploadedLevelId")!.Text;
        Assert.StartsWith(Localized("LevelIDIsTxt"), answer);
        Console.WriteLine(answer);
    }

    /// <summary>Gives the rival's name.</summary>
    static string Fight(HeadlessGame game, int seed)
    {
        game.AfterFrame = () => Thread.Sleep(TimeSpan.FromSeconds(Clock.FrameLength));
        game.EnterLobby(GlobalCommons.MultiplayerMode.Global);
        (MULTIPLAYER_FFA_FORCED_START_SEC, MULTIPLAYER_FFA_MATCH_DURATION_SEC) = (0, MatchSeconds);
        SmallMultiplayerMaps = [new() { lc = [.. map.Reverse()], sc = 0 }];
        game.RunUntil(() => Session!.IsUnderWay, Patience);
        var match = Session!;
        string rival = match.AllMatchPlayers.Single(player => !player.IsLocal).Name;

        // Only up to the first kill: one in the very last moment would count in one game alone.
        var bot = new Bot(game, Bot.Skill.Expert, seed);
        List<ScoreTableRecord> score = [];
        game.RunUntil(() =>
        {
            if (Netplay.InRoom) score = match.ReadScore().ScoreRecords;
            if (score.Exists(record => record.Score > 0)) Controls.ReleaseAll();
            else bot.PlayFrame();
            return Stage.First<MatchResultsScoreboardController>() != null;
        }, Patience);
        game.AfterFrame = null;
        Assert.Contains(score, record => record.Score > 0);
        var lines = score.Select(record => $"{match.AllMatchPlayers.Single(player => player.UserId == record.PlayerId).Name}: {record.Score}");
        Console.WriteLine($"Kills of {string.Join(", ", lines)}");
        return rival;
    }

    static void WinLevelOf(string rival, HeadlessGame game, CommunityDesk desk)
    {
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_USERLEVELS);
        desk.WaitForList();
        desk.OpenRow(Array.FindIndex(desk.RowTexts, row => row.EndsWith(rival)));
        desk.Play();
        desk.DriveRightAndWin();
        Console.WriteLine($"Has won the level of {rival}");
    }
}
