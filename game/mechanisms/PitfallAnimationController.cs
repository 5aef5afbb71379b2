namespace Bravura.Game;

/// <summary>Shows something falling into a pit.</summary>
public class PitfallAnimationController(List<SpriteRenderer> spriteRenderers, Action? onResurrectAction, Action? onFallCompleteAction)
{
    protected readonly List<SpriteRenderer> spriteRenderers = spriteRenderers;
    protected readonly Action? onResurrectAction = onResurrectAction, onFallCompleteAction = onFallCompleteAction;

    public bool animationInProgress;

    /// <summary>False if it falls already.</summary>
    public bool AnimatePitfall() => false;
    public void RestoreSpriteRenderersAndColliders() { }
}
