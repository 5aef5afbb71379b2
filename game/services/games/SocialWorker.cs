namespace Bravura.Game;

using static AchievementsTracker;

/// <summary>Signs the player in to the games service, and reports his scores and achievements to it. There is no signing out.</summary>
public partial class SocialWorker : Component
{
    public const string HiScoreBoard = "hi-score", SurvivalBoard = "survival";

    /// <summary>The ids of achievements in the games service, which knows only these.</summary>
    static readonly Dictionary<Achievement, string> achievementIds = new()
    {
        [Achievement.TanksDestroyer] = "tanks-destroyer",
        [Achievement.TowersDestroyer] = "towers-destroyer",
        [Achievement.SpawnersDestroyer] = "spawners-destroyer",
        [Achievement.WallsDestroyer] = "walls-destroyer",
        [Achievement.BravuraCombo] = "bravura-combo",
    };

    public static SocialWorker? instance;

    public IGamesService Service { get; set; } = new LocalGamesService();

    bool signingIn, socialAuthenticated;

    public static bool SocialAuthenticationInProgress => instance is { signingIn: true };
    public static bool SocialAuthenticated => instance is { socialAuthenticated: true, Service.Authenticated: true };
    /// <summary>None while nobody is signed in.</summary>
    public static string? SocialNickname => SocialAuthenticated ? instance!.Service.UserName : null;

    /// <summary>The window that asks for the sign-in tells by itself how it goes, so no other message is needed.</summary>
    static bool GateIsOpen => SocialLoginAndServerAuthRequiredWindowController.IsOpen;

    protected override void Created()
    {
        if (instance.IsAlive()) Remove();
        else instance = this;
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    // --- signing in ---

    public static string GetSocialServiceName() => "PlayServices";

    public static string GetLoginMessage() => SocialAuthenticationInProgress
        ? Localized("SocialAuthInProgress", "{servicename}", GetSocialServiceName())
        : $"{LocalizedText.Join(Localized("LogInToText"), GetSocialServiceName())}\n{Localized("MessageToEnableGameSaving")}";

    /// <summary>For buttons that need the service: they act if the player is signed in, and sign him in if he is not.</summary>
    public static void DoOrSignIn(Action action)
    {
        if (SocialAuthenticated) action();
        else if (SocialAuthenticationInProgress) App.MessagesController.ShowSimpleMessage(GetLoginMessage());
        else StartAuthenticationProcess();
    }

    /// <summary>The very first time the player is told what it is for, and nothing starts until he has read it.</summary>
    public static void StartAuthenticationProcess()
    {
        if (instance is not { } worker) return;
        if (!GateIsOpen)
        {
            if (!Profile.DidLoginWithSocialService)
            {
                Screens.Tell("LogInToSocialServices", worker.ProcessAuth);
                return;
            }
            Screens.Tell("LogInInitiatedMsg");
        }
        worker.ProcessAuth();
    }

    /// <summary>For the start of the game: a player who has signed in once is signed in silently from then on.</summary>
    public void ForceEarlyInit() => ProcessAuth();

    public void ProcessAuth()
    {
        if (signingIn) return;
        signingIn = true;
        try
        {
            Service.Authenticate(ProcessAuthResult);
        }
        catch (Exception e) // a service may fail in any way
        {
            DebugHelper.Log($"Signing in could not start: {e.Message}");
            ProcessAuthResult(GamesStatus.InternalError);
        }
    }

    void ProcessAuthResult(GamesStatus status)
    {
        signingIn = false;
        if (status != GamesStatus.Success)
        {
            App.MessagesController.ShowSimpleMessage(Localized("FailedSocialLogin", "{servicename}", GetSocialServiceName()));
            return;
        }
        socialAuthenticated = true;
        if (Profile.DidLoginWithSocialService) return;
        if (!GateIsOpen) Screens.Tell("SuccessfulSocialLogin");
        Profile.DidLoginWithSocialService = true;
        App.SaveGame();
    }

    // --- scores and achievements ---

    public static void ShowLeaderboards() => instance?.Service.ShowLeaderboards();

    public void ReportHiScore()
    {
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.post_score,
            new(MetricsInitializer.MetricsParameterAlias_ParameterCharacter, "player"),
            new(MetricsInitializer.MetricsParameterAlias_ParameterLevel, $"{Profile.LevelsCompleted}"),
            new(MetricsInitializer.MetricsParameterAlias_ParameterScore, $"{Profile.IntHiScore}"));
        Post(HiScoreBoard, Profile.IntHiScore);
    }

    public void ReportSurvivalEnemiesCrushed() =>
        Post(SurvivalBoard, Gameplay.levelStateController.currentGameStats!.GameStatistics.GetStat(GameStatistics.Stat.TanksDestroyed));

    void Post(string boardId, int score)
    {
        if (socialAuthenticated) Service.ReportScore(boardId, score, status => DebugHelper.Log($"Posting {score} to {boardId}: {status}"));
    }

    public void ReportAchievement(Achievement achievement)
    {
        if (socialAuthenticated && achievementIds.TryGetValue(achievement, out var id))
            Service.UnlockAchievement(id, status => DebugHelper.Log($"Unlocking {id}: {status}"));
    }
}
