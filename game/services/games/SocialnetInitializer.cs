namespace Bravura.Game;

/// <summary>Tells the social network that the game was opened. If that fails, the game goes on without.</summary>
public static class SocialnetInitializer
{
    public static ISocialnet Network = new LocalSocialnet();

    public static void Initialize()
    {
        if (Network.IsInitialized) Network.ActivateApp();
        else Network.Init(InitCallback, OnHideEngine);
    }

    public static void InitCallback()
    {
        if (Network.IsInitialized) Network.ActivateApp();
        else Log.Info("Failed to Initialize the Socialnet SDK");
    }

    public static void OnHideEngine(bool isGameShown) { }
}
