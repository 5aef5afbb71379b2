namespace Bravura.Game;

// Pause, bullet time and the time scale. The choice of weapons and the ways out of a level set the desired scale too, but only this
// class lets the clock follow it.
public partial class GameplayCommons
{
    const float SpeedUpPerSecond = 4; // from a standstill to full speed in a quarter of a second

    public float desiredTimeScale = 1;
    public bool gamePaused;
    public float LastTimeActivatedBulletTime, BulletTimeRechargeTimespan = 60, BulletTimeWearoffTimespan = 4; // seconds

    bool pauseOwed = !GameLoop.Focused; // the window has no focus: pause as soon as possible

    public bool GamePaused => gamePaused;
    public void SetDesiredTimeScale(float value) => desiredTimeScale = value;

    void UpdateTimeScale()
    {
        if (levelStateController.GameplayStopped) desiredTimeScale = 1;
        float target = BulletTimeActive ? desiredTimeScale / 2 : desiredTimeScale;
        Clock.Scale = Math.Min(target, Clock.Scale + SpeedUpPerSecond * Clock.UnscaledDelta); // slows down at once, speeds up gradually
        StruckStill &= Clock.Scale < target;
    }

    public void TogglePause()
    {
        if (!LevelFullyInitialized || levelStateController.GameplayStopped || Mode == GameplayMode.SkirmishLevel) return;
        // Once the fight is decided, no new pause begins; but one that began in the frame of the victory can still be ended
        if (!gamePaused && (levelStateController.LevelCompletionPending || playersTankController.HPPercentage <= 0)) return;

        gamePaused = !gamePaused;
        if (gamePaused)
        {
            effectsSpawner!.KillOverUIBarFlyoffEffects();
            desiredTimeScale = 0;
        }
        else
        {
            desiredTimeScale = App.GameSpeed;
            touchesController.ResetAllTouches();
        }
        canvas.Owner.GetBelow<PauseMenuController>()?.SetState(gamePaused);
        DebugHelper.Log($"Toggled pause, new state is: {gamePaused}");
    }

    protected override void AppFocused(bool focused)
    {
        pauseOwed = !focused;
        PauseIfOwed();
    }

    /// <summary>Pauses after the window has lost the focus; during loading, the choice of perks or a defeat, only once the fight goes on.</summary>
    void PauseIfOwed()
    {
        if (!pauseOwed || PerkSelectionDialogController.DialogIsOpen || Mode == GameplayMode.TutorialLevel) return;
        if (!gamePaused) TogglePause();
        pauseOwed = !gamePaused;
    }

    // --- bullet time: everything at half speed for a while ---

    float SinceBulletTime => Clock.Time - LastTimeActivatedBulletTime;

    public bool BulletTimeActive =>
        !levelStateController.GameplayStopped && !levelStateController.LevelCompletionPending && SinceBulletTime < BulletTimeWearoffTimespan;
    /// <summary>Share of the bullet time that is left, from 1 down; below 0 when it is over.</summary>
    public float BulletTimePercentage => (BulletTimeWearoffTimespan - SinceBulletTime) / BulletTimeWearoffTimespan;
    public float GetBulletTimeReadinessFactor() => Math.Clamp(SinceBulletTime / BulletTimeRechargeTimespan, 0, 1);

    /// <summary>False while it recharges.</summary>
    public bool ActivateBulletTime()
    {
        if (SinceBulletTime <= BulletTimeRechargeTimespan) return false;
        LastTimeActivatedBulletTime = Clock.Time;
        return true;
    }

    /// <summary>From a <see cref="ProcessHitStopEffect"/> until time runs at its usual speed again. Unlike in a pause, effects are shown.</summary>
    public bool StruckStill { get; private set; }

    /// <summary>Time stands still for a moment after a great blow.</summary>
    public void ProcessHitStopEffect()
    {
        if (Mode == GameplayMode.SkirmishLevel || !App.RemoteConfigReader.SettingsProfile.effects_hitstop) return;
        Clock.Scale = 0;
        StruckStill = true;
    }
}
