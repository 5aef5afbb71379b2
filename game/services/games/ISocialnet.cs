namespace Bravura.Game;

/// <summary>A social network that counts how often the game is opened.</summary>
public interface ISocialnet
{
    bool IsInitialized { get; }
    /// <summary>Calls back later, whether it worked or not. The second action hears when the network hides and shows the game.</summary>
    void Init(Action done, Action<bool> gameShown);
    void ActivateApp();
}

/// <summary>Tells nobody: it writes to the log of those who work on the game.</summary>
public class LocalSocialnet : ISocialnet
{
    public bool IsInitialized { get; private set; }

    public void Init(Action done, Action<bool> gameShown) => GameLoop.AtEndOfFrame(() =>
    {
        IsInitialized = true;
        done();
    });

    public void ActivateApp() => DebugHelper.Log("Socialnet: the game was opened");
}
