namespace Bravura.Game;

/// <summary>Sign-in, leaderboard and achievements of the games service.</summary>
public class SocialWorker : Component
{
    public static SocialWorker? instance;

    public static bool SocialAuthenticated => false;
    public static string? SocialNickname => null;

    public void ReportAchievement(AchievementsTracker.Achievement achievement) { }
}
