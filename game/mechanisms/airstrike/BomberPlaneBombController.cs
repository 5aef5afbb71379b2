namespace Bravura.Game;

/// <summary>Tumbles from the bomber to its place on the ground. It hurts whoever is there, the player too.</summary>
public class BomberPlaneBombController : Component
{
    const float Impulse = 5, Radius = 2.2f;
    const float Shrinking = 0.5f; // share of its size, per second

    SceneObject? avatarTransform;
    Vector3 _targetPosition, rotationAxis;
    float rotationSpeed; // degrees a second
    float fallDuration, _initTimestamp, _initialAvatarHeight;

    public static void SpawnBomb(Vector3 position, Vector3 target) =>
        Templates.BomberPlaneBomb.Spawn(position).Need<BomberPlaneBombController>().Initialize(target);

    public void Initialize(Vector3 targetPosition)
    {
        Sound.PlaySwooshInSound();
        (_targetPosition, _initTimestamp) = (targetPosition, Clock.Time);
        rotationSpeed = Dice.Range(500f, 1000f);
        fallDuration = Dice.Range(1.25f, 1.45f);
        avatarTransform = Owner.Avatar()?.Owner;
        if (avatarTransform == null) return;
        _initialAvatarHeight = avatarTransform.LocalPosition.Z;
        float up = Dice.Range(-1f, 1f);
        rotationAxis = (MathF.Sqrt(1 - up * up) * Angles.Direction(Dice.Range(0f, 360f))).AtZ(up);
    }

    protected override void Update()
    {
        if (Clock.Delta == 0) return; // a pause: the Lerp below would still move it, frame by frame
        float fallen = MathF.Min((Clock.Time - _initTimestamp) / fallDuration, 1);
        if (avatarTransform == null)
        {
            Owner.Rotation += rotationSpeed * Clock.Delta;
            Owner.Scale *= 1 - Shrinking * Clock.Delta;
        }
        else
        {
            avatarTransform.LocalOrientation *= Quaternion.CreateFromAxisAngle(rotationAxis, rotationSpeed * Clock.Delta * Angles.Radians);
            avatarTransform.LocalPosition = new(0, 0, _initialAvatarHeight * (1 - fallen));
        }
        Owner.Position = Vector3.Lerp(Owner.Position, _targetPosition, fallen);
        if (fallen == 1) Explode();
    }

    void Explode()
    {
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_LIGHT);
        new Blast(GlobalBalance.GetExplBarrelDamage() * AirstrikeController.AirstrikeBombDamageFactor, Impulse, Radius)
        {
            DamageType = DamageTypes.explosiveBarrelDamage,
            Wave = true,
        }.GoOff(Owner.Position);
        Owner.Destroy();
    }

    [Template("Templates/Gameplay/BomberPlaneBomb")]
    static SceneObject BomberPlaneBomb() => new SceneObject("BomberPlaneBomb", scale: 1.15f)
    {
        new SpriteRenderer("plane-bomb") { Layer = SortingLayers.Fog, Order = 10 },
        new BomberPlaneBombController(),
    }.Wearing("plane-bomb").Lifted(BomberPlaneController.Altitude - 0.3f);
}
