namespace Bravura.Game;

/// <summary>Turns the rows of a level into its scene.</summary>
public partial class LevelBuilder : Component
{
    public static bool PerksEnabled => false;
}
