namespace Bravura.Game;

/// <summary>Counts what is destroyed in one go.</summary>
public class ComboController
{
    const float comboWearoffTime = 3; // seconds

    float lastTimeKicked = -200;
    bool comboActive;

    /// <summary>Keeps its value after a combo has ended, until the next one begins.</summary>
    public int CurrentComboValue { get; private set; }
    public bool DisplayComboCounter => comboActive && CurrentComboValue > 1;

    static bool IsOver => Gameplay.levelStateController.LevelCompletionPending || Player.PlayerDead;

    /// <summary>Something was destroyed. In online matches that counts only with networkKillCombo, which nothing sets so far.</summary>
    public void Kick(bool networkKillCombo)
    {
        if (IsOver || Mode == GameplayMode.SkirmishLevel && !networkKillCombo) return;
        if (!comboActive) (comboActive, CurrentComboValue) = (true, 0);
        Gameplay.gameplayUIController.ShakeComboText();
        CurrentComboValue++;
        lastTimeKicked = Clock.PhysicsTime;
    }

    public void Update()
    {
        if (!comboActive || Clock.PhysicsTime - lastTimeKicked <= comboWearoffTime && !IsOver) return;
        comboActive = false;
        Profile.GameStatistics.UpdateMaxStat(GameStatistics.Stat.BiggestCombo, CurrentComboValue);
    }
}
