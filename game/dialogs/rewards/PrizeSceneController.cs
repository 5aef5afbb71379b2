namespace Bravura.Game;

// TODO: the prize box and its scene
/// <summary>The prize box, which bursts into coins.</summary>
public class PrizeSceneController : Component
{
    /// <summary>The player's own look, kept while scenes are shown that are always flat.</summary>
    public static bool PrePrizeSceneRenderMode;
}
