namespace Bravura.Game;

// TODO: the scene, and working out the reward
/// <summary>Pays for watching an ad.</summary>
public class PlayRewardedAdSceneController : Component
{
    public enum RewadResetLocation { Upgrades, LevelResults, MultiplayerResults }

    public static bool CanMultiply => false;

    /// <summary>What the next ad will pay; without an exact amount it is worked out anew.</summary>
    public static int SetNextRewardValue(RewadResetLocation location, int exactAmount = -1) => Math.Max(exactAmount, 0);
}
