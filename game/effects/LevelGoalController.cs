namespace Bravura.Game;

/// <summary>The place to reach in a level.</summary>
public class LevelGoalController : Component
{
    public void OnGoalReached() { }
}
