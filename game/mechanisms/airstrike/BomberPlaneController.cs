using static Bravura.Game.AirstrikeController;

namespace Bravura.Game;

/// <summary>Comes from anywhere, strews its bombs around the target and turns away. The fog lifts below it.</summary>
public class BomberPlaneController : Component
{
    /// <summary>Of its model in the tilted look.</summary>
    public const float Altitude = 2.4f;
    const float SpawnOffset = 25, Range = 100, SightRadius = 4; // units
    const float Speed = 15;                                     // units a second
    const float TurnSpeed = 100, WidestTurn = 120;              // degrees a second; degrees
    const float RollSpeed = 200;                                // degrees a second

    SceneObject? avatarTransform;
    Vector2 movementStep;
    List<Vector3> _bombPoints = [];
    float distanceTravelled, totalTurnAngle;

    public static void SpawnPlane(Vector3 target)
    {
        var from = SpawnOffset * Angles.Direction(Dice.Range(0f, 360f));
        var plane = Templates.ForLook(Templates.BomberPlane2D, Templates.BomberPlane).Spawn(target + from.AtZ(0));
        var points = new List<Vector3>();
        for (int i = 0; i < AirstrikeBombCount; i++) points.Add(target + Dice.InsideCircle(AirstrikeBombSpewRadius).AtZ(0));
        plane.Need<BomberPlaneController>().Initialize(-from, points);
    }

    public void Initialize(Vector2 direction, List<Vector3> bombPoints)
    {
        (movementStep, _bombPoints) = (direction.Unit() * Speed, bombPoints);
        avatarTransform = Owner.Avatar()?.Owner;
        FaceForward();
    }

    protected override void Update()
    {
        var step = movementStep * Clock.Delta;
        FaceForward();
        Owner.Position2D += step;
        distanceTravelled += step.Length();

        if (_bombPoints.Count > 0) DropBombs(within: 2 * step.Length() + AirstrikeBombSpewRadius);
        else TurnAway();
        Gameplay.visibilityController!.RevealAroundPoint(Owner.Position, SightRadius);
        if (distanceTravelled >= Range) Owner.Destroy();
    }

    void FaceForward() => Owner.Rotation = Angles.Of(movementStep) - 90;

    void DropBombs(float within)
    {
        for (int i = _bombPoints.Count - 1; i >= 0; i--)
        {
            if (Vector3.Distance(_bombPoints[i], Owner.Position) > within) continue;
            BomberPlaneBombController.SpawnBomb(Owner.Position, _bombPoints[i]);
            _bombPoints.RemoveAt(i);
        }
    }

    void TurnAway()
    {
        float turn = TurnSpeed * Clock.Delta;
        totalTurnAngle += turn;
        if (totalTurnAngle < WidestTurn) movementStep = movementStep.Rotate(turn);
        avatarTransform?.LocalOrientation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, RollSpeed * Clock.Delta * Angles.Radians);
    }

    [Template("Templates/Gameplay/BomberPlane2D")]
    static SceneObject BomberPlane2D() => new("BomberPlane2D", scale: 1.3f)
    {
        new SpriteRenderer("plane") { Layer = SortingLayers.Fog, Order = 11, Shadow = 150 }, // high above all that the fog covers
        new BomberPlaneController(),
    };
}
