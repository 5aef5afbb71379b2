namespace Bravura.Game;

/// <summary>Whether the level runs, is won or lost, and which timed bonuses help.</summary>
public partial class LevelStateController : Component
{
    public bool GameplayStopped, levelCompletionPending, objectiveCompletePanelShown, levelGoalReached;
    public bool doubleDamageActive, freezeActive, invisibilityActive;
    public float levelCompletedTimestamp;
    public List<Vector2> allWaypoints = [];
    public CurrentGameStats? currentGameStats = new();
    public ComboController? comboController;

    public bool IsDoubleDamageActive => doubleDamageActive;
    public bool IsFreezeActive => freezeActive;
    public bool IsInvisibilityActive => invisibilityActive;

    public void ShowLevelResultsPanel() { }
    public void FreezeEnemies() { }
    public void ProcessDoubleDamagePickup() { }
    public void ProcessInvisibilityPickup() { }
    public void DisableInvisibility() { }
    public void DropDoubleDamage() { }
    public void HidePlayerFromAllEnemies() { }
}
