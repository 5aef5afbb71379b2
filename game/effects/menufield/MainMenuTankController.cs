namespace Bravura.Game;

/// <summary>
/// A tank of the menus' battlefield. It idles, drives to some place in view, and keeps away from the others; one that explodes comes back
/// from outside.
/// </summary>
public class MainMenuTankController : Component
{
    public enum TankState { idling, moving }

    const float Arrival = 1; // units before the target

    public SceneObject TankBase { get; private set; } = null!;
    public TankState currentState { get; private set; }
    public Vector2 currentMovePoint { get; private set; }

    SceneObject TankTurret = null!;
    MainMenuTanksController tanksController = null!;
    Body baseRB = null!;
    TracksAnimation tracks = null!;
    TankAvatars? avatars;
    float idleStartTimestamp, currentSpeed;
    bool slowdownTanks;

    [Template("Templates/UI/MainMenu/MainMenuTank")]
    static SceneObject MainMenuTank() => new("MainMenuTank") { new MainMenuTankController() };

    public void InitTank(MainMenuTanksController tanksController, WeaponTypes weaponType, bool slowdownTanks)
    {
        (this.tanksController, this.slowdownTanks) = (tanksController, slowdownTanks);
        TankBase = Templates.ForLook(Templates.EnemyTankBase2D, Templates.enemyTankBaseTemplate).Spawn(Owner);
        TankTurret = Templates.enemyTurretTemplate.Spawn(Owner);
        TankBase.Add(new MainMenuTankBaseController(this));
        EnemyTankBaseController.SetupLight(weaponType, TankBase);
        baseRB = TankBase.Need<Body>();
        idleStartTimestamp = Clock.PhysicsTime + Dice.Range(0.5f, 2f);

        TankTurret.Need<SpriteRenderer>().Sprite = EnemyTemplates.Turret(weaponType);
        var pictures = EnemyTemplates.HullFrames(weaponType);
        var hull = TankBase.Need<SpriteRenderer>();
        hull.Sprite = pictures[0];
        avatars = TankAvatars.Of(TankBase, TankTurret);
        avatars?.ShowFoe(weapon: null);
        tracks = new(hull, pictures, avatars?.Hull);
        TankBase.Rotation = Dice.Range(0f, 360f);
        TankTurret.Rotation = Dice.Range(0f, 360f);
        TurnTurret();
    }

    void TurnTurret() =>
        TankTurret.TurnTo(Dice.Range(0f, 360f), Dice.Range(0.5f, 1f)).Ease(Ease.InOutCubic).Delay(Dice.Range(0.5f, 1.5f)).Then(TurnTurret);

    void Idle()
    {
        currentState = TankState.idling;
        idleStartTimestamp = Clock.PhysicsTime + (slowdownTanks ? Dice.Range(3f, 5f) : Dice.Range(1f, 3f));
    }

    void Drive(Vector2 to)
    {
        currentState = TankState.moving;
        currentMovePoint = to;
        currentSpeed = slowdownTanks ? Dice.Range(9f, 13f) : Dice.Range(10f, 25f);
        if (avatars != null && Stage.SceneName == Scenes.SCENECODE_MAINMENU) currentSpeed *= 1.15f;
    }

    protected override void Update()
    {
        if (currentState == TankState.moving)
        {
            if (baseRB.Velocity.LengthSquared() > 1e-10f) tracks.Update();
            if (Vector2.Distance(TankBase.Position2D, currentMovePoint) < Arrival) Idle();
        }
        else if (Clock.PhysicsTime > idleStartTimestamp) Drive(RandomPoints.GetRandomMovePoint().XY());
        TankTurret.Position2D = TankBase.Position2D;
    }

    protected override void PhysicsUpdate()
    {
        if (currentState != TankState.moving) return;
        var way = currentMovePoint - TankBase.Position2D;
        baseRB.AddForce(currentSpeed * way.Unit());
        tanksController.effectsSpawner!.SpawnTracksDirt(TankBase, baseRB.SteerTo(way, currentSpeed * 0.5f));
    }

    /// <summary>It drives straight away from the other one.</summary>
    public void ProcessOtherTankCollision(MainMenuTankController otherTank)
    {
        var here = TankBase.Position2D;
        Drive(here + Dice.Range(1f, 3f) * (here - otherTank.TankBase.Position2D));
    }

    /// <summary>Blows it up; it returns from somewhere outside the view. A rocket brings an explosion of its own.</summary>
    public void ResetTank(bool showExplosion)
    {
        var effects = tanksController.effectsSpawner!;
        var at = TankBase.Position;
        effects.CreateTankExplodedEffect(at);
        effects.CreateTankExplodedEffect(at);
        effects.SpawnExplosionDecal(at);
        if (showExplosion)
        {
            effects.CreateExplosionEffect(at, radius: 1, playSound: true, spawnDarkSmoke: true, explosionSoundVolume: 1);
            tanksController.ShakeCamera(5);
        }
        avatars?.ShowFoe(weapon: null);
        Idle();
        float distance = TiltedLook ? MainMenuTanksController.PerspectiveModeBoundsMultiplier : Dice.Range(1f, 1.5f);
        TankBase.Position = RandomPoints.GetRandomOffScreenPoint() * distance;
    }
}

/// <summary>Sits on the hull and tells its tank whom it has bumped into.</summary>
public class MainMenuTankBaseController(MainMenuTankController tankController) : Component
{
    protected override void ContactStarted(Contact contact)
    {
        if (contact.Other.Owner.Parent?.Get<MainMenuTankController>() is { } other) tankController.ProcessOtherTankCollision(other);
    }
}
