namespace Bravura.Game;

/// <summary>A rocket that crosses the menus' battlefield and explodes on whatever it touches. Then the next one comes.</summary>
public class MainMenuGuidedRocket : Component
{
    const float linearMoveFactor = 0.3f, torqueFactor = 0.006f;
    const float BlastRadius = 1.5f;

    Body rocketRigidBody = null!;
    MainMenuTanksController mmtc = null!;
    Vector2 targetVector;         // through the middle of the view
    float distanceCoefficient;    // how far outside the view it starts
    float lastTimeEmittedSmoke;
    Vector3 smokeEmitCoord;       // the place of the last puff: smoke trails one step behind
    SceneObject? smokeSpawnTransform; // of its model
    bool IsExploding;

    [Template("Templates/MainMenuRocket2D")]
    static SceneObject MainMenuRocket2D() => new("MainMenuRocket2D")
    {
        new Body { Mass = 0.013f, Inertia = 0.00003f, Drag = 4, AngularDrag = 10 },
        new BoxCollider(0.16f, 0.4f),
        new SpriteRenderer("rocket-homing-enemy") { Layer = SortingLayers.Bullets },
        new MainMenuGuidedRocket(),
    };

    protected override void Created() => rocketRigidBody = Owner.Need<Body>();

    public void InitRocket(MainMenuTanksController mmtc)
    {
        this.mmtc = mmtc;
        smokeSpawnTransform = Owner.Find("SmokeSpawnPoint");
        ResetRocket();
        smokeEmitCoord = Owner.Position;
    }

    public void ResetRocket()
    {
        distanceCoefficient = TiltedLook ? MainMenuTanksController.PerspectiveModeBoundsMultiplier : Dice.Range(1.2f, 1.5f);
        Owner.Position = RandomPoints.GetRandomOffScreenPoint() * distanceCoefficient;
        targetVector = -Owner.Position2D;
    }

    protected override void Update()
    {
        if (Clock.PhysicsTime - lastTimeEmittedSmoke >= Rocket.smokeEmitTimeout)
        {
            lastTimeEmittedSmoke = Clock.PhysicsTime;
            if (smokeSpawnTransform is { } tail) mmtc.effectsSpawner!.PlaySmokeBurstWhiteParticleSystem(tail.Position, Owner.Orientation);
            else mmtc.effectsSpawner!.SpawnSmoke(smokeEmitCoord, 1, 0);
            smokeEmitCoord = Owner.Position;
        }
        if (!App.IsOnScreenWithCoefficient(Owner.Position, distanceCoefficient * 1.05f)) ResetRocket();
    }

    protected override void PhysicsUpdate()
    {
        rocketRigidBody.SteerTo(targetVector, torqueFactor);
        rocketRigidBody.AddForce(linearMoveFactor * Owner.Up);
    }

    protected override void ContactStarted(Contact contact) => ExplodeRocket();

    /// <summary>Takes tanks and other rockets nearby with it.</summary>
    public void ExplodeRocket()
    {
        IsExploding = true;
        var at = Owner.Position;
        mmtc.effectsSpawner!.CreateExplosionEffect(at, radius: 1, playSound: true, spawnDarkSmoke: true, explosionSoundVolume: 0.5f);
        mmtc.effectsSpawner.SpawnExplosionDecal(at);
        foreach (var tank in mmtc.tanks)
            if (IsNear(tank.TankBase)) tank.ResetTank(showExplosion: false);
        foreach (var rocket in mmtc.rockets)
            if (!rocket.IsExploding && IsNear(rocket.Owner)) rocket.ExplodeRocket();
        ResetRocket();
        IsExploding = false;
        mmtc.ShakeCamera(5);

        bool IsNear(SceneObject other) => Vector2.Distance(other.Position2D, at.XY()) <= BlastRadius;
    }
}
