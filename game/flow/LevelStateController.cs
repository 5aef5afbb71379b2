using static Bravura.Game.BonusController.BonusType;
using static Bravura.Game.PlayersTankController.AvatarVisibilityState;

namespace Bravura.Game;

/// <summary>Whether the level runs or is won, and which timed bonuses help the player. It does not notice defeat: the player's tank does.</summary>
public class LevelStateController : Component
{
    // Seconds after the end
    const float LEVELRESULTSTIMEOUT_WON_BASE = 3.5f, LEVELRESULTSTIMEOUT_TUTORIAL = 0.875f, OBJECTIVECOMPLETEPANELTIMEOUT = 0.2f;
    public const float LEVELRESULTSTIMEOUT_FAILED = 2;
    const float BlinkingTime = 2; // seconds at the end of invisibility
    const float GoalRadius = 1;
    const float Never = float.MaxValue;

    public float levelCompletedTimestamp = Never;
    /// <summary>The level is won; the results come when the last coin has been picked up.</summary>
    public bool LevelCompletionPending;
    /// <summary>The results are shown.</summary>
    public bool GameplayStopped;
    public bool objectiveCompletePanelShown, levelGoalReached;
    public bool freezeActive, invisibilityActive, doubleDamageActive;
    /// <summary>Where enemies patrol.</summary>
    public List<Vector2> Waypoints { get; private set; } = [];
    public CurrentGameStats currentGameStats = new();
    public readonly ComboController comboController = new();

    float levelResultsTimeoutToUse;
    float lastTimePickedFreeze = -100, lastTimePickedInvisibility = -100, lastTimePickedDoubleDamage = -100;

    public bool IsFreezeActive => freezeActive;
    public bool IsInvisibilityActive => invisibilityActive || DebugFlags.invisiblePlayer;
    public bool IsDoubleDamageActive => doubleDamageActive;
    public bool IsAnyActiveBonusActive => IsFreezeActive || IsInvisibilityActive || IsDoubleDamageActive;

    public void SetWaypoints(List<Vector2> waypoints) => Waypoints = waypoints;

    protected override void Started() =>
        levelResultsTimeoutToUse = Mode == GameplayMode.TutorialLevel ? LEVELRESULTSTIMEOUT_TUTORIAL : LEVELRESULTSTIMEOUT_WON_BASE;

    protected override void Update()
    {
        if (Player == null) return; // the level is still being built
        comboController.Update();
        UpdateFreeze();
        UpdateInvisibility();
        UpdateDoubleDamage();
        UpdateCompletion();
    }

    // --- timed bonuses: one picked up again starts anew ---

    public void FreezeEnemies()
    {
        freezeActive = true;
        lastTimePickedFreeze = Clock.PhysicsTime;
        var rockets = Gameplay.enemiesTracker.AllHomingRockets;
        for (int i = rockets.Count - 1; i >= 0; i--) rockets[i].ProcessDestruction();
    }

    void UpdateFreeze()
    {
        if (!freezeActive || Clock.PhysicsTime - lastTimePickedFreeze < PlayerBalance.freezeTimeout) return;
        freezeActive = false;
        Sound.PlayUnfreezeSound();
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies) enemy.Unfreeze();
    }

    public void ProcessInvisibilityPickup()
    {
        SetInvisible(true);
        lastTimePickedInvisibility = Clock.PhysicsTime;
        Player.SetAlpha(Transparent);
        HidePlayerFromAllEnemies();
    }

    public void HidePlayerFromAllEnemies()
    {
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies) enemy.HidePlayerFromEnemy();
    }

    public void DisableInvisibility()
    {
        SetInvisible(false);
        lastTimePickedInvisibility = Clock.PhysicsTime - 100;
        Player.SetAlpha(Visible);
    }

    void SetInvisible(bool invisible)
    {
        invisibilityActive = invisible;
        Session?.SetLocalPlayerProperty(NetplayMultiplayerController.PlayerPropsKey_Invis, invisible);
    }

    void UpdateInvisibility()
    {
        if (!invisibilityActive) return;
        float left = PlayerBalance.invisibilityTimeout - (Clock.PhysicsTime - lastTimePickedInvisibility);
        if (left <= 0)
        {
            SetInvisible(false);
            Player.SetAlpha(Visible);
            Flash(Player.TankBase);
        }
        else if (left <= BlinkingTime) Player.SetAlpha((int)(left * 10) % 2 == 1 ? Transparent : Visible);
    }

    public void ProcessDoubleDamagePickup()
    {
        doubleDamageActive = true;
        lastTimePickedDoubleDamage = Clock.PhysicsTime;
    }

    public void DropDoubleDamage()
    {
        doubleDamageActive = false;
        lastTimePickedDoubleDamage = Clock.PhysicsTime - 2 * PlayerBalance.doubleDamageTimeout;
    }

    void UpdateDoubleDamage()
    {
        if (!doubleDamageActive || Clock.PhysicsTime - lastTimePickedDoubleDamage < PlayerBalance.doubleDamageTimeout) return;
        doubleDamageActive = false;
        Flash(Player.TankBase);
    }

    static void Flash(SceneObject it)
    {
        if (it.IsAlive()) Effects.CreateSpawnerSpawnEffect(it.Position);
    }

    /// <summary>How much of it is left: 1 when picked up, 0 at its end.</summary>
    public float GetActiveBonusPercentage(BonusController.BonusType bonus) => bonus switch
    {
        freezeBonus => 1 - (Clock.PhysicsTime - lastTimePickedFreeze) / PlayerBalance.freezeTimeout,
        invisibilityBonus => 1 - (Clock.PhysicsTime - lastTimePickedInvisibility) / PlayerBalance.invisibilityTimeout,
        doubleDamageBonus => 1 - (Clock.PhysicsTime - lastTimePickedDoubleDamage) / PlayerBalance.doubleDamageTimeout,
        _ => 0.5f,
    };

    /// <summary>The same for the first one that runs.</summary>
    public float GetCurrentActiveBonusPercentage() =>
        freezeActive ? GetActiveBonusPercentage(freezeBonus)
        : invisibilityActive ? GetActiveBonusPercentage(invisibilityBonus)
        : doubleDamageActive ? GetActiveBonusPercentage(doubleDamageBonus)
        : 0.5f;

    // --- victory ---

    void UpdateCompletion()
    {
        LevelCompletionPending = IsLevelCompleted();
        if (!LevelCompletionPending)
        {
            levelCompletedTimestamp = Never;
            return;
        }
        if (levelCompletedTimestamp >= Never)
        {
            levelCompletedTimestamp = Clock.PhysicsTime;
            return;
        }
        if (Gameplay.enemiesTracker.AreMoneyBonusesPresent) return; // coins that are left fly to the player first
        CheckObjective(levelCompletedTimestamp);
        CheckAndShowLevelResults();
    }

    bool IsLevelCompleted()
    {
        CheckGoal();
        if (GameplayStopped || Mode is GameplayMode.SurvivalLevel or GameplayMode.SkirmishLevel) return false;
        var enemies = Gameplay.enemiesTracker;
        if (Gameplay.levelGoalTransform != null ? !levelGoalReached : enemies.AllEnemies.Count + enemies.AllSpawners.Count > 0) return false;
        return Player is { PlayerActive: true, PlayerDead: false } && Gameplay.LevelFullyInitialized;
    }

    void CheckGoal()
    {
        if (levelGoalReached || Player.PlayerDead || Gameplay.levelGoalTransform is not { } goal) return;
        levelGoalReached = Vector3.DistanceSquared(goal.Position, Player.TankBase.Position) < GoalRadius * GoalRadius;
        if (!levelGoalReached) return;
        Flash(goal);
        goal.Get<LevelGoalController>()?.OnGoalReached();
    }

    /// <summary>
    /// Checks the objective that runs on across levels, once, a moment after victory or defeat. After a victory that does not reach it the
    /// results come sooner.
    /// </summary>
    public void CheckObjective(float endTimestamp)
    {
        if (objectiveCompletePanelShown || Mode == GameplayMode.TutorialLevel || Clock.PhysicsTime - endTimestamp <= OBJECTIVECOMPLETEPANELTIMEOUT) return;
        objectiveCompletePanelShown = true;
        if (Profile.LittleTargetsTracker.ProcessAfterLevelCheck()) Stage.First<ObjectiveCompletePanelController>()?.Activate();
        else if (LevelCompletionPending) levelResultsTimeoutToUse /= 2;
    }

    void CheckAndShowLevelResults()
    {
        if (!levelGoalReached && Clock.PhysicsTime - levelCompletedTimestamp <= levelResultsTimeoutToUse) return;
        if (Gameplay.weaponsController.ActiveGuidedRocket is { } rocket && rocket.IsAlive()) rocket.DestroyRocket();
        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.LevelsCompleted);
        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.SecondsSpentPlaying, (int)MathF.Ceiling(Clock.SceneTime));
        ShowLevelResultsPanel();
    }

    /// <summary>What a mode pays on top of the coins that were picked up.</summary>
    public static void ProcessLevelEarnings()
    {
        if (Mode == GameplayMode.SurvivalLevel) Gameplay.SurvivalModeController?.ProcessEarnings();
    }

    public void ShowLevelResultsPanel()
    {
        GameplayStopped = true;
        DisableInvisibility();
        Gameplay.cameraController.SetZoomState(false);
        if (Mode == GameplayMode.EditorLevel) EditorLevelCompletedMenu.Show();
        else LevelResultsController.ShowResults();
    }
}
