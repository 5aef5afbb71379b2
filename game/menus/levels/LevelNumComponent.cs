namespace Bravura.Game;

/// <summary>Remembers which level a button starts.</summary>
public class LevelNumComponent : Component
{
    public int LevelNumber;
}
