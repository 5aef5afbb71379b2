using static Bravura.Game.GameplayPressController.PressState;
using static Bravura.Game.PressLevelItemMetadata;

namespace Bravura.Game;

/// <summary>Pushes its plate out and pulls it back at half the speed, again and again. Switched off, it stays where it is.</summary>
public partial class GameplayPressController : ComponentWithMetadata
{
    public enum PressState { Idle, Extending, Contracting, Broken }

    const float initialSize = 1, maxSize = 4.5f; // length of the rod
    const float rodScaleFactor = 0.5f;           // its width against its length at rest
    const float PlateLead = 0.1f;                // the plate meets things before the rod does
    const float HeadOffset = 0.3f;               // of the plate's picture
    const float ShiverTime = 0.35f, ShiverWidth = 0.03f; // before each stroke

    public static List<GameplayPressController> allPressControllers = [];

    public required BoxCollider Rod;
    public required Collider Base;
    public required Body Plate;
    public required SpriteRenderer PressRodSprite, UpperLayer;

    readonly List<IntVector2> OccupiedMapPoints = []; // all cells that the plate has been in
    float currentSize = initialSize, nextStateSwitchTS = float.MaxValue, initialDelay, interval, secondsPerUnit;
    bool isActive;
    SceneObject? rodModel; // in the tilted look; it is one cell long

    public PressState State { get; private set; }

    bool CanPlaySound => App.IsOnScreenPlusOneCell(Owner.Position) || App.IsOnScreenPlusOneCell(Plate.Owner.Position);
    static bool GameplayStopped => Gameplay.levelStateController.GameplayStopped;

    [Template("Templates/GameplayPress2D")]
    static SceneObject Template()
    {
        var (rod, block) = (new BoxCollider(initialSize), new BoxCollider(GlobalCommons.GRID_SIZE));
        var plate = new Body { Freeze = Freeze.All }; // frozen, not kinematic: a kinematic body would pass through walls
        var rodPicture = new SpriteRenderer("press-rod") { Layer = SortingLayers.Walls, Order = -1, Fit = SpriteFit.Tiled, Shadow = 8 };
        var stripe = new SpriteRenderer("press-plate-top/player") { Layer = SortingLayers.Walls, Order = 2 };
        return new("GameplayPress2D", layer: "Obstacles")
        {
            new Body { Freeze = Freeze.All },
            rod,
            new GameplayPressController { Rod = rod, Base = block, Plate = plate, PressRodSprite = rodPicture, UpperLayer = stripe },
            new SceneObject("Base", layer: "Obstacles")
            {
                new Body { Kind = BodyKind.Static }, block, new SpriteRenderer("press") { Layer = SortingLayers.Walls, Shadow = 8 },
            },
            new SceneObject("PressRodSprite") { rodPicture },
            new SceneObject("PressPhysicsFix") // on no layer of obstacles: nothing is crushed against the plate itself
            {
                plate,
                new BoxCollider(0.98f, 0.45f) { Offset = new(0, 0.275f) },
                new SceneObject("Head", y: HeadOffset)
                {
                    new SpriteRenderer("press-plate") { Layer = SortingLayers.Walls, Order = 1, Shadow = 8 },
                    new SceneObject("UpperLayer") { stripe },
                },
            },
        };
    }

    public static void ResetAllPressControllers() => allPressControllers = [];

    /// <summary>Has a plate ever been within that distance, on both axes?</summary>
    public static bool CheckPressNear(Vector3 position, float distance)
    {
        foreach (var press in allPressControllers)
            foreach (var cell in press.OccupiedMapPoints)
            {
                var way = Vector2.Abs((cell.Position - position).XY());
                if (way.X <= distance && way.Y <= distance) return true;
            }
        return false;
    }

    public override void Init(EditorItemMetadata metadata)
    {
        base.Init(metadata);
        allPressControllers.Add(this);
        (isActive, damageSettings) = (metadata.activeOnStart, metadata.damageSettings ?? damageSettings);
        Owner.SetupLevelItemRotationFromMetadata(metadata);

        var settings = metadata.pressLevelItemMetadata ?? new();
        initialDelay = Math.Clamp(settings.InitialDelay, InitialDelayMin, InitialDelayMax);
        interval = Math.Clamp(settings.Interval, IntervalMin, IntervalMax);
        secondsPerUnit = Math.Clamp(settings.ModifiedSpeed, SpeedMin, SpeedMax);
        UpdateOccupiedPoints();
        UpperLayer.Tint = ItemColor;
        rodModel = PressRodSprite.Owner.Avatar()?.Owner;
    }

    public override void Begin() => nextStateSwitchTS = Clock.PhysicsTime + initialDelay;
    public override void ProcessActivation() => isActive = true;
    public override void ProcessDeactivation() => isActive = false;
    public override void ProcessToggle() => isActive = !isActive;

    protected override void Update()
    {
        if (State == Broken) Effects.SpawnSmoke(Owner.Position, Clock.FrameNumber % 8 == 0 ? 1 : 0, 0.5f);
        else if (!isActive || GameplayStopped) return;
        else if (State == Extending) Extend();
        else if (State == Contracting) Contract();
        else if (Clock.PhysicsTime >= nextStateSwitchTS)
        {
            State = Extending;
            Play(Sounds.pressStart, 0.4f);
            if (!damageSettings.damagesEnemies) WakeEnemiesAhead();
        }
    }

    void Extend()
    {
        currentSize = MathF.Min(currentSize + Clock.Delta / secondsPerUnit, maxSize);
        UpdateOccupiedPoints();
        if (currentSize == maxSize) State = Contracting;
    }

    void Contract()
    {
        currentSize = MathF.Max(currentSize - 0.5f * Clock.Delta / secondsPerUnit, initialSize);
        UpdateOccupiedPoints();
        if (currentSize > initialSize) return;
        (State, nextStateSwitchTS) = (Idle, Clock.PhysicsTime + interval);
        Play(Sounds.pressSettle);
    }

    void UpdateOccupiedPoints()
    {
        var cell = PathController.GetMapPositionFromWorldCoords(Plate.Owner.Position);
        if (!OccupiedMapPoints.Contains(cell)) OccupiedMapPoints.Add(cell);
    }

    protected override void PhysicsUpdate()
    {
        if (State == Broken || GameplayStopped) return;
        float stroke = currentSize - initialSize;
        (Rod.Size, Rod.Offset) = (new(rodScaleFactor * initialSize, currentSize), new(0, stroke / 2));
        Plate.MoveTo(Owner.Position2D + Owner.Up * (State == Idle ? 0 : stroke + PlateLead));
        if (isActive && State != Idle) TestSquash();
    }

    protected override void LateUpdate()
    {
        // The rod's picture spans from the base to where the plate is drawn
        float length = Plate.Owner.LocalPosition.Y + HeadOffset;
        PressRodSprite.Size = new(PressRodSprite.Sprite!.WorldSize.X, length);
        PressRodSprite.Owner.LocalPosition = new(0, length / 2, 0);
        rodModel?.LocalScale = new(1, length / GlobalCommons.GRID_SIZE, 1);

        bool shivers = State == Idle && isActive && !GameplayStopped && nextStateSwitchTS - Clock.PhysicsTime < ShiverTime;
        UpperLayer.Owner.Parent!.LocalPosition = new(shivers ? ShiverWidth * MathF.Sin(Clock.Time * 70) : 0, HeadOffset, 0);
    }

    protected override void ContactStarted(Contact contact)
    {
        if (State != Extending || contact.Other == Base) return;
        if (!IsImmovableObstacle(contact.Other) && contact.Other.Owner.Layer != PhysicsLayers.EnemiesSpawner.LayerId) return;
        ProcessImmovableObstacleCollision();
        if (!CanPlaySound) return;
        Play(Sounds.pressHit);
        Effects.ProcessDestructableObstacleDestructionEffect(Plate.Owner.Position);
    }

    public void ProcessImmovableObstacleCollision()
    {
        if (State != Broken) State = Contracting;
    }
}
