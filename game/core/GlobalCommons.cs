namespace Bravura.Game;

/// <summary>The app itself: created once, in the boot scene, it lives for the whole run.</summary>
public partial class GlobalCommons : Component
{
    public enum GameplayMode { RegularLevel, ArenaLevel, SurvivalLevel, TutorialLevel, EditorLevel, CustomLevel, SkirmishLevel }
    public enum MultiplayerMode { Global, Private }

    /// <summary>Side of a cell in world units.</summary>
    public const float GRID_SIZE = 1.09f;

    public static GlobalCommons instance = null!;
    public static GlobalCommons Instance => instance;

    public GlobalGameStats globalGameStats = null!;
    public GameplayMode gameplayMode;
    public int SelectedLevel = -1;

    public int SelectedLevelBalanceFactor => Math.Max(SelectedLevel, 1);
}
