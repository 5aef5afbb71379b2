namespace Bravura.Game;

/// <summary>Shows something falling into a pit.</summary>
public class PitfallAnimationController
{
    public bool animationInProgress;
}
