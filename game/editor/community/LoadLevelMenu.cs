namespace Bravura.Game;

// TODO: the popup itself, and choosing the region after the handshake
/// <summary>The details of a community level, with its comments.</summary>
public partial class LoadLevelMenu : Component
{
    /// <summary>Whose comments are read and written; empty for everybody's.</summary>
    public static string CommentsRegion = "";
}
