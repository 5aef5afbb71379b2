namespace Bravura.Game;

public class LevelStateController : Component
{
    public bool GameplayStopped;
}
