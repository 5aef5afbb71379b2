namespace Bravura.Game;

/// <summary>What homing and guided rockets have in common: thrust, steering, a trail, a blast at their end.</summary>
public abstract class Rocket : Component
{
    internal static float smokeEmitTimeout => TiltedLook ? 0.05f : 0.1f; // seconds

    protected Body rocketRigidBody = null!;
    protected float launchedTimestamp, explosionDamage;
    protected Vector3 prevPosition; // a step ago: outside the wall that it may have hit
    SceneObject? smokeSpawnPointTransform; // of its model
    float lastTimeEmittedSmoke;
    bool exploded;

    protected static GameStatistics Statistics => Profile.GameStatistics;

    protected virtual Vector3 SmokePoint => Owner.Position;
    protected abstract void Burst();

    protected override void Created()
    {
        rocketRigidBody = Owner.Need<Body>();
        launchedTimestamp = Clock.PhysicsTime;
        lastTimeEmittedSmoke = Clock.PhysicsTime;
        prevPosition = Owner.Position;
        Set3DAvatarHeight(Owner.Position.Z < 0 ? Owner.Position.Z : Tilt.Air);
    }

    /// <summary>Its model flies as high as the barrel that it left; its own object stays on the floor.</summary>
    public void Set3DAvatarHeight(float z)
    {
        if (Owner.Avatar()?.Owner is not { } avatar) return;
        Owner.Position = Owner.Position.AtZ(0);
        avatar.LocalPosition = new(0, 0, z);
        smokeSpawnPointTransform = avatar.Need("SmokeSpawnPoint");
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
        if (smokeSpawnPointTransform is { } tail) Effects.PlaySmokeBurstWhiteParticleSystem(tail.Position, Owner.Orientation);
        else Effects.SpawnSmoke(SmokePoint, 1, 0);
    }

    /// <summary>Blows it up.</summary>
    public void ProcessDestruction()
    {
        if (exploded) return;
        exploded = true; // before the blast: nothing that follows from it may make this rocket burst again
        Burst();
        Owner.Destroy();
    }
}
