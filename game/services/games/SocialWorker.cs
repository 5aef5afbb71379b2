namespace Bravura.Game;

// TODO: signing in, leaderboards and achievements
/// <summary>Sign-in, leaderboard and achievements of the games service. None is connected yet: nobody is signed in.</summary>
public partial class SocialWorker : Component
{
    public static SocialWorker? instance;

    public static bool SocialAuthenticated => false;
    public static bool SocialAuthenticationInProgress => false;
    public static string? SocialNickname => null;

    public static string GetSocialServiceName() => "PlayServices";

    protected override void Created() => instance = this;

    public static void StartAuthenticationProcess() => MenuWays.TellClosed();

    public void ForceEarlyInit() { }
    public void ReportAchievement(AchievementsTracker.Achievement achievement) { }
    public void ReportHiScore() { }
    public void ReportSurvivalEnemiesCrushed() { }
}
