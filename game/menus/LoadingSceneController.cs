namespace Bravura.Game;

/// <summary>The loading screen before a level.</summary>
public class LoadingSceneController : Component
{
    /// <summary>What the mascot says during this load.</summary>
    public static string GetCurrentTankmanPhrase() => "";
}
