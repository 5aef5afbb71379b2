namespace Bravura.Game;

public enum GamesStatus { Success, InternalError }

/// <summary>The games service of the device: who plays, his best scores, his achievements and his saved games.
/// Answers come later, on the main thread, or never.</summary>
public interface IGamesService
{
    bool Authenticated { get; }
    string? UserName { get; }

    void Authenticate(Action<GamesStatus> answer);

    void ReportScore(string boardId, long score, Action<GamesStatus> answer);
    void UnlockAchievement(string achievementId, Action<GamesStatus> answer);
    /// <summary>Opens the service's own screen.</summary>
    void ShowLeaderboards();

    /// <summary>Must be called before each reading and each writing of the saved game.</summary>
    void OpenSavedGame(string name, Action<GamesStatus> answer);
    /// <summary>One that was never written has no bytes.</summary>
    void ReadSavedGame(string name, Action<GamesStatus, byte[]> answer);
    void CommitSavedGame(string name, byte[] bytes, Action<GamesStatus> answer);
}
