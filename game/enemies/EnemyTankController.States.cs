using static Bravura.Game.EffectsSpawner.EmotionEffectType;
using static Bravura.Game.EnemyTankController.EnemyState;
using static Bravura.Game.EnemyTankController.EnemyTypes;

namespace Bravura.Game;

// What it does from frame to frame: sleep, idle, wander, chase, search
public partial class EnemyTankController
{
    public enum StrafeDirection { Clockwise, CounterClockwise, DoNotStrafe }

    const float idleTimeoutMIN = 1, idleTimeoutMAX = 4;
    const float lostPlayerTimeoutMIN = 4.5f, lostPlayerTimeoutMAX = 6;
    const float enabledCheckTimeoutMax = 0.1f, disableTimeout = 5;
    static float OffScreenFactor => TiltedLook ? 1.15f : 1.45f;
    const float travelWaypointReachedTreshhold = 0.4f, chaseWaypointReachedTreshhold = 0.1f;

    // Seconds; remote settings may change them
    public static float PLAYER_CHASE_TIMEOUT_MIN = 4.5f, PLAYER_CHASE_TIMEOUT_MAX = 6;

    /// <summary>
    /// It is awake: has been on the screen lately, or something woke it. Asleep it stands there, but has no collider: rays and queries miss it.
    /// Ask <see cref="Cells"/> whether a place is free, or <see cref="EnemiesTracker.Wake"/> it first.
    /// </summary>
    public bool enemyEnabled;
    EnemyState currentState;
    int logicFramesToSkip, wallBumpCheckTicker = 10;
    float idleStarted, idleTimeout;
    float chasingInvisiblePlayerTimestamp, lostPlayerTimestamp;
    readonly float chasingInvisiblePlayerTimeout = Dice.Range(PLAYER_CHASE_TIMEOUT_MIN, PLAYER_CHASE_TIMEOUT_MAX);
    readonly float lostPlayerTimeout = Dice.Range(lostPlayerTimeoutMIN, lostPlayerTimeoutMAX);
    float showQuestionMarkTimestamp = Never;
    float lastTimeEnabled, lastTimeEnabledChecked, enabledCheckTimeout = enabledCheckTimeoutMax;
    bool firstEnabledCheckCompleted;

    bool doStrafe;
    StrafeDirection strafeDirection = StrafeDirection.DoNotStrafe;
    float strafeDirectionSwitchTimestamp = Never, strafeDirectionSwitchDelay;

    public EnemyState CurrentState => currentState;
    /// <summary>It knows where the player is, or was a moment ago.</summary>
    public bool IsEngagingPlayer => currentState is chasingVisiblePlayer or chasingInvisiblePlayer;
    /// <summary>It hurries: it chases or looks for the player.</summary>
    public bool IsInAlertedState => currentState is chasingVisiblePlayer or chasingInvisiblePlayer or lostPlayer;
    public bool IsMoving => currentState is not (spawning or idling);

    protected override void Update()
    {
        UpdateEnabledState(force: false);
        UpdateStrafeDirection();
        GrowSight();
        if (playerVisionState) _chasePathRebuildsLeft = _chasePathRebuildsLeftMAX;
        if (!enemyEnabled || PerkSelectionDialogController.DialogIsOpen) return;

        CheckSleepyEmoji();
        ObjectOnFireProcessor.Update();
        if (!this.IsAlive()) return; // destroyed by fire
        TankTurret.Position = TankBase.Position;
        hpBar.Update(HullPosition, visible: Clock.Scale > 0.1f && !IsFalling);
        ItemFlasher.Update();
        if (!ItemFlasher.ItemFlashed) AnimateTracks();
        ShowIce(IsFrozenAndNotOnFire);
        if (IsFrozenAndNotOnFire)
        {
            weaponController.Update(false);
            return;
        }

        EmitSmoke();
        ShowFieldOfView();
        ProcessTurretRotationUpdate();
        if (waypointArrivedTo is { } arrived && Vector2.Distance(arrived, HullPosition) > 2 * travelWaypointReachedTreshhold) waypointArrivedTo = null;
        UpdateSight();

        if (--logicFramesToSkip >= 0) return; // it thinks in every second or third frame
        logicFramesToSkip = Dice.Range(1, 3);
        UpdateState();
        SetPlayerVisionAndUpdateWeapon(playerVisionState, enemiesAheadState);
    }

    protected override void PhysicsUpdate()
    {
        if (!enemyEnabled || IsFrozenAndNotOnFire) return;
        switch (currentState)
        {
            case moving: Wander(); break;
            case chasingVisiblePlayer: ChaseVisiblePlayer(); break;
            case chasingInvisiblePlayer: ChaseInvisiblePlayer(); break;
            case lostPlayer: SearchForPlayer(); break;
        }
    }

    void UpdateState()
    {
        switch (currentState)
        {
            case spawning:
                SetNewState(immediateRolloutFlag ? moving : idling);
                break;
            case idling when canMove && Clock.PhysicsTime - idleStarted > idleTimeout:
                SetNewState(moving);
                break;
            case chasingVisiblePlayer when playerVisionState:
                ProcessTellOthers(force: false);
                break;
            case chasingInvisiblePlayer:
                if (playerVisionState) ProcessTellOthers(force: false);
                if (--wallBumpCheckTicker <= 0)
                {
                    wallBumpCheckTicker = 15 + Dice.Range(0, 10);
                    if (currentAstarPath == null && playerChasePoints.Count > 0 && !IsInClearLine(playerChasePoints.Peek()))
                        SetNewState(lostPlayer, skipEmoticon: true);
                }
                if (Clock.PhysicsTime - chasingInvisiblePlayerTimestamp > chasingInvisiblePlayerTimeout) SetNewState(lostPlayer);
                break;
            case lostPlayer:
                if (Clock.PhysicsTime - lostPlayerTimestamp > lostPlayerTimeout) SetNewState(idling);
                if (showQuestionMarkTimestamp == Never || Clock.PhysicsTime < showQuestionMarkTimestamp) break;
                showQuestionMarkTimestamp = Never;
                ShowEmoji(Question);
                break;
        }
    }

    public void SetNewState(EnemyState newState, bool skipEmoticon = false)
    {
        float now = Clock.PhysicsTime;
        if (newState is not (chasingVisiblePlayer or chasingInvisiblePlayer))
        {
            currentAstarPath = null;
            DebugAstarDrawPath();
        }
        if (currentState == lostPlayer) showQuestionMarkTimestamp = Never;
        if (newState is not (chasingInvisiblePlayer or spawning)) playerChasePoints.Clear();

        switch (newState)
        {
            case idling:
                if (currentState == lostPlayer && !IsFrozenAndNotOnFire) ShowEmoji(Threedots);
                lastPlayerSeenPoint = null;
                StartIdling();
                return;
            case moving:
                waypointToGo = FindWaypointToGo();
                if (waypointToGo == null)
                {
                    StartIdling();
                    return;
                }
                lastTimeMoved = now;
                break;
            case chasingVisiblePlayer:
                lastTimeToldOthers = now;
                currentTellOthersInterval = Dice.Range(tellOthersIntervalMin, tellOthersIntervalMax);
                waypointToGo = null;
                break;
            case chasingInvisiblePlayer:
                chasingInvisiblePlayerTimestamp = now;
                break;
            case lostPlayer:
                if (!IsFrozenAndNotOnFire && currentState != lostPlayer && !skipEmoticon) showQuestionMarkTimestamp = now + Dice.Range(1f, 2f);
                (lastPlayerSeenPoint, waypointToGo) = (null, null);
                lostPlayerTimestamp = now;
                break;
        }
        currentState = newState;
    }

    void StartIdling()
    {
        currentState = idling;
        idleStarted = Clock.PhysicsTime;
        idleTimeout = Dice.Range(idleTimeoutMIN, idleTimeoutMAX);
    }

    // --- what others do to its mind ---

    /// <summary>The player has vanished before its eyes.</summary>
    public void HidePlayerFromEnemy()
    {
        if (IsEngagingPlayer) SetNewState(lostPlayer);
    }

    public void ProcessTeleportCompleted() => SetNewState(IsInAlertedState ? lostPlayer : idling);

    /// <summary>The level's freeze has ended.</summary>
    public void Unfreeze() => SetNewState(enemyEnabled ? lostPlayer : idling);

    /// <summary>It and another tank push against each other and get nowhere.</summary>
    public void ProcessOtherTankStuckBump()
    {
        if (canMove) SetNewState(IsEngagingPlayer ? lostPlayer : moving);
    }

    void ShowEmoji(EffectsSpawner.EmotionEffectType mood) => Effects.CreateEmotionEffect(mood, GetEmojiPosition(), this);

    /// <summary>Now and then, when nothing has happened for long, a single enemy shows that it is sleepy.</summary>
    void CheckSleepyEmoji()
    {
        if (Clock.Time - lastTimeSeenPlayer <= 5 * PLAYER_CHASE_TIMEOUT_MAX || Dice.Value <= 0.99985f || Gameplay.gamePaused || hitPoints <= 0) return;
        if (Clock.PhysicsTime - Gameplay.globalSleepyEmojiTimestamp < 4
            || Gameplay.enemiesTracker.AllEnemies.Exists(static enemy => enemy.IsInAlertedState)) return;
        ShowEmoji(Sleepy);
        Gameplay.globalSleepyEmojiTimestamp = Clock.PhysicsTime;
    }

    // --- sleep ---

    /// <summary>Wakes it at once.</summary>
    public void ForceEnableEnemy() => UpdateEnabledState(force: true);

    void UpdateEnabledState(bool force)
    {
        float now = Clock.PhysicsTime;
        if (!force && firstEnabledCheckCompleted && now - lastTimeEnabledChecked < enabledCheckTimeout) return;
        firstEnabledCheckCompleted = true;
        lastTimeEnabledChecked = now;
        enabledCheckTimeout = enabledCheckTimeoutMax + Dice.Range(0f, 0.1f);

        if (force || App.IsOnScreenWithCoefficient(TankBase.Position, OffScreenFactor))
        {
            lastTimeEnabled = now;
            SetEnabled(true);
        }
        else if (!IsInAlertedState && !hpBar.IsShowing && now - lastTimeEnabled >= disableTimeout) SetEnabled(false);
    }

    void SetEnabled(bool on) => enemyEnabled = TankBase.Active = TankTurret.Active = on;

    void UpdateStrafeDirection()
    {
        if (!doStrafe || Clock.PhysicsTime <= strafeDirectionSwitchTimestamp + strafeDirectionSwitchDelay) return;
        strafeDirectionSwitchTimestamp = Clock.PhysicsTime;
        strafeDirectionSwitchDelay = Dice.Range(0.5f, 1.5f);
        strafeDirection = Dice.Chance(0.5f) ? StrafeDirection.Clockwise : StrafeDirection.CounterClockwise;
    }
}
