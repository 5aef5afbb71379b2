namespace Bravura.Game;

/// <summary>What homing and guided rockets have in common: thrust, steering, a trail, a blast at their end.</summary>
public abstract class Rocket : Component
{
    internal const float smokeEmitTimeout = 0.1f; // seconds

    protected Body rocketRigidBody = null!;
    protected float launchedTimestamp, explosionDamage;
    protected Vector3 prevPosition; // a step ago: outside the wall that it may have hit
    float lastTimeEmittedSmoke;
    bool exploded;

    protected static GameStatistics Statistics => Profile.GameStatistics;

    protected virtual Vector3 SmokePoint => Owner.Position;
    protected abstract void Burst();

    protected override void Created()
    {
        rocketRigidBody = Owner.Need<Body>();
        (launchedTimestamp, lastTimeEmittedSmoke, prevPosition) = (Clock.PhysicsTime, Clock.PhysicsTime, Owner.Position);
    }

    protected void Launch(float rotation)
    {
        Owner.Rotation = rotation;
        rocketRigidBody.AddImpulse(Owner.Up * 0.1f);
    }

    protected void Thrust(float force)
    {
        rocketRigidBody.AddForce(Owner.Up * force);
        prevPosition = Owner.Position;
    }

    protected override void Update()
    {
        if (Clock.PhysicsTime - lastTimeEmittedSmoke < smokeEmitTimeout) return;
        lastTimeEmittedSmoke = Clock.PhysicsTime;
        Effects.SpawnSmoke(SmokePoint, 1, 0);
    }

    /// <summary>Blows it up.</summary>
    public void ProcessDestruction()
    {
        if (exploded) return;
        exploded = true; // first: what the blast brings about may end all rockets
        Burst();
        Owner.Destroy();
    }
}
