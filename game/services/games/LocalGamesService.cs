using System.Text.Json;

namespace Bravura.Game;

/// <summary>Stands in for a games service with files on this machine. Nothing leaves it, unless the cloud's folder is synchronised.</summary>
public class LocalGamesService : IGamesService
{
    public enum Temper { Answers, Fails, Silent }

    public record Score(long Points, DateTime Date);

    /// <summary>All that the service knows of the player.</summary>
    public class Account
    {
        public string Nickname = "";
        public Dictionary<string, List<Score>> Boards = [];
        public List<string> Achievements = [];
    }

    const string AccountFile = "games-service.json";
    const float AnswerDelay = 0.25f; // seconds

    /// <summary>Where saved games lie: a whole path, one from "~", or one within the data folder. The settings overwrite it.</summary>
    public static string CloudFolder = "cloud";

    /// <summary>For tests of what happens when a service lets the game down.</summary>
    public Temper Mood;
    /// <summary>None until the player has signed in.</summary>
    public Account? SignedIn { get; private set; }

    public bool Authenticated => SignedIn != null;
    public string? UserName => SignedIn?.Nickname;

    /// <summary>Does the work at once, since the window may close, and tells a moment later whether it went well.</summary>
    void Do(Func<bool> work, Action<GamesStatus> answer)
    {
        if (Mood == Temper.Silent) return;
        var status = Mood == Temper.Answers && work() ? GamesStatus.Success : GamesStatus.InternalError;
        Routine.After(AnswerDelay, () => answer(status), unscaled: true);
    }

    // --- the account ---

    public void Authenticate(Action<GamesStatus> answer) => Do(() =>
    {
        SignedIn = ReadAccount();
        if (SignedIn != null) return true;
        SignedIn = new() { Nickname = SmartGenerator.GenerateName(upperCase: true, allinOne: true) };
        WriteAccount();
        return true;
    }, answer);

    static Account? ReadAccount()
    {
        if (!DataFolder.Exists(AccountFile)) return null;
        try
        {
            if (Json.Read<Account>(DataFolder.ReadText(AccountFile) ?? "") is { Nickname.Length: > 0, Boards: { } boards, Achievements: not null } read
                && boards.Values.All(board => board?.TrueForAll(score => score != null) == true)) return read;
        }
        catch (JsonException)
        {
        }
        DataFolder.SetAside(AccountFile);
        return null;
    }

    bool WriteAccount() => DataFolder.Write(AccountFile, Json.Write(SignedIn));

    /// <summary>How many scores a board keeps. The score of all levels together only grows, so its earlier values say nothing.</summary>
    public static int PlacesOn(string boardId) => boardId == SocialWorker.HiScoreBoard ? 1 : 5;

    public IReadOnlyList<Score> Board(string boardId) => [.. (SignedIn?.Boards.GetValueOrDefault(boardId) ?? []).Take(PlacesOn(boardId))];

    public void ReportScore(string boardId, long score, Action<GamesStatus> answer) => Do(() =>
    {
        if (SignedIn == null) return false;
        var scores = Board(boardId).Append(new(score, Clock.Now)).DistinctBy(it => it.Points);
        SignedIn.Boards[boardId] = [.. scores.OrderByDescending(it => it.Points).Take(PlacesOn(boardId))];
        return WriteAccount();
    }, answer);

    public void UnlockAchievement(string achievementId, Action<GamesStatus> answer) => Do(() =>
    {
        if (SignedIn == null) return false;
        if (!SignedIn.Achievements.Contains(achievementId)) SignedIn.Achievements.Add(achievementId);
        return WriteAccount();
    }, answer);

    public void ShowLeaderboards() => LeaderboardSheet.Show(this);

    // --- the cloud ---

    public static string SlotFile(string name) => CloudFolder is "~" or ['~', '/' or '\\', ..]
        ? Path.Join(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify), CloudFolder[1..], name)
        : Path.Combine(CloudFolder, name);

    public void OpenSavedGame(string name, Action<GamesStatus> answer) => Do(() => Authenticated, answer);

    public void ReadSavedGame(string name, Action<GamesStatus, byte[]> answer)
    {
        byte[]? bytes = null;
        Do(() => (bytes = DataFolder.Exists(SlotFile(name)) ? DataFolder.Read(SlotFile(name)) : []) != null, status => answer(status, bytes ?? []));
    }

    public void CommitSavedGame(string name, byte[] bytes, Action<GamesStatus> answer) => Do(() => DataFolder.Write(SlotFile(name), bytes), answer);
}
