namespace Bravura.Game;

/// <summary>The app itself: created once, in the boot scene, it lives for the whole run.</summary>
public partial class GlobalCommons : Component
{
    /// <summary>Side of a cell in world units.</summary>
    public const float GRID_SIZE = 1.09f;

    public static GlobalCommons instance = null!;
}
