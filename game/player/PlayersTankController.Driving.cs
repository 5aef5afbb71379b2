namespace Bravura.Game;

// The hull: where the stick or the way leads
public partial class PlayersTankController
{
    const float PathAcceleration = 25; // units per second, each second
    const float PATH_DESTINATION_THRESHOLD = 0.05f;
    const float TorquePerQuarterTurn = 12;
    const float RollingDrag = 8; // of a tank that nobody drives
    const float Mass = 1, PushingMass = 10; // the engine works harder against a load: else a heavy one would all but stop the tank
    const int SlowUpdates = 3; // after each step in which it pushes something
    const float LeaningSpeed = 0.5f;
    const float CaughtEdge = 0.2f; // units: if no more of the hull than this catches on a corner, the tank slips past
    const int STUCK_TICKER_MAX = 20; // physics steps
    const float ProgressPerStep = 0.025f;

    float movementSpeedFactor; // units per second
    int slowdownTicker;
    readonly ContactPoint[] touching = new ContactPoint[16];

    /// <summary>Points still to reach, the nearest first.</summary>
    public List<Vector2>? CurrentPath;
    Vector2? previousPosition;
    int stuckTicker;

    /// <summary>Where it stands, then the way that is left; none without a way.</summary>
    public List<Vector2>? FullPathWithCurrentPosition => HasPath ? [TankBase.Position2D, .. CurrentPath!] : null;
    public bool HasPath => CurrentPath is { Count: > 0 };
    public void DropCurrentPath() => CurrentPath = null;
    public Vector2? GetNextPathPoint() => HasPath ? CurrentPath![0] : null;

    void UpdateTankSpeedStat() => movementSpeedFactor = PlayerBalance.speedUpgradeValues[CurrentSpeedLevel];

    /// <summary>For this level only.</summary>
    public void UpgradeTankSpeed()
    {
        if (CurrentSpeedLevel < PlayerBalance.MaxSpeedUpgradeLevel) CurrentSpeedLevel++;
        UpdateTankSpeedStat();
    }

    protected override void PhysicsUpdate()
    {
        if (!TankBase.IsAlive()) return;
        if (Profile.UseSimpleControls) CheckPathStuck();
        baseRB.Mass = slowdownTicker > 0 ? PushingMass : Mass;
        bool driven = !PlayerDead && UpdateVelocityAndProcessPath();
        baseRB.Drag = driven ? 0 : RollingDrag; // a speed that is set must not be damped
        if (!driven) return;
        float turn = baseRB.SteerTo(HasPath ? CurrentPath![0] - baseRB.Position : Gameplay.touchesController.MovementVector, TorquePerQuarterTurn);
        if (!PitfallAnimationController.animationInProgress && visibilityState == AvatarVisibilityState.Visible) Effects.SpawnTracksDirt(TankBase, turn);
    }

    /// <summary>False if the tank does not obey now.</summary>
    bool UpdateVelocityAndProcessPath()
    {
        if (!PlayerActive || Gameplay.levelStateController.GameplayStopped) return false;
        var weapons = Gameplay.weaponsController;
        // The sticks steer the rocket
        if (!Profile.UseSimpleControls && (weapons.ActiveGuidedRocket.IsAlive() || weapons.GuidedRocketAftershotPeriodActive)) return false;

        var stick = Gameplay.touchesController.MovementVector;
        if (stick != default) DropCurrentPath();
        if (PitfallAnimationController.animationInProgress) return true;

        float speed = movementSpeedFactor * App.PlayerSpeedCoefficitent;
        if (slowdownTicker > 0)
        {
            slowdownTicker--;
            speed /= 2;
        }
        // A pit's pull alone would hardly bend a speed that is set anew in each step
        if (PitfallTileController.WayDown(baseRB.Position) is { } down) baseRB.Velocity = Vectors.Towards(default, down / Clock.PhysicsStep, speed);
        else if (HasPath) FollowPath(speed);
        else baseRB.Velocity = AlongWalls(stick * speed);
        return true;
    }

    /// <summary>The wanted velocity, but with little speed into walls that the tank touches: at full speed its corners would knock
    /// against them in turn. Where only the edge of the hull meets a wall's corner, it slips past.</summary>
    Vector2 AlongWalls(Vector2 wanted)
    {
        var velocity = wanted;
        int count = baseRB.GetContacts(touching);
        for (int i = 0; i < count; i++)
        {
            if (touching[i].Other.Body != null || touching[i].NormalImpulse <= 0) continue;
            float into = -Vector2.Dot(velocity, touching[i].Normal);
            if (into <= LeaningSpeed) continue;
            velocity += touching[i].Normal * (into - LeaningSpeed) + WayPast(touching[i].Point, wanted);
        }
        return velocity;
    }

    /// <summary>A sideways velocity that takes the tank past a wall's corner; none if more than that edge of the hull is barred.</summary>
    Vector2 WayPast(Vector2 corner, Vector2 wanted)
    {
        var ahead = wanted.Unit();
        var aside = new Vector2(-ahead.Y, ahead.X);
        if (Vector2.Dot(corner - baseRB.Position, aside) > 0) aside = -aside; // away from it
        float half = hull.Size.X / 2;
        bool IsBarred(float offset) => Physics.RayCast(baseRB.Position + aside * offset, ahead, 2 * half, LayerMasks.allObstacleTypesLayerMask, out _);
        return IsBarred(half) || IsBarred(CaughtEdge - half) ? default : aside * wanted.Length() / 4;
    }

    void FollowPath(float speed)
    {
        var way = CurrentPath![0] - baseRB.Position;
        baseRB.Velocity = Vectors.Towards(baseRB.Velocity, way.Unit() * speed, PathAcceleration * Clock.Delta);
        if (way.Length() >= MathF.Max(PATH_DESTINATION_THRESHOLD, speed * Clock.PhysicsStep / 2)) return; // a fast tank must not jump over it
        CurrentPath.RemoveAt(0);
        if (!HasPath) return;
        // It must not slide out of the bend, into walls or pits
        var onwards = (CurrentPath[0] - baseRB.Position).Unit();
        baseRB.Velocity = onwards * MathF.Max(0, Vector2.Dot(baseRB.Velocity, onwards));
    }

    /// <summary>It pushes a crate or an enemy.</summary>
    internal void SlowDown() => slowdownTicker = SlowUpdates;

    /// <summary>Gives up a way that something bars.</summary>
    void CheckPathStuck()
    {
        if (!HasPath || PlayerDead) return;
        var position = baseRB.Position;
        if (previousPosition is not { } before || Vector2.Distance(before, position) >= ProgressPerStep) stuckTicker = 0;
        else if (++stuckTicker >= STUCK_TICKER_MAX)
        {
            DebugHelper.Log("DROPPED player's path, stuck");
            DropCurrentPath();
            stuckTicker = 0;
        }
        previousPosition = position;
    }
}
