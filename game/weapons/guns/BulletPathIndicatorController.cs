namespace Bravura.Game;

/// <summary>A shot that hits at once. What one sees is a streak that flies the same way afterwards.</summary>
public class BulletPathIndicatorController : Component
{
    /// <summary>Online matches send these numbers.</summary>
    public enum BulletType { Machinegun, Shotgun, Minigun, Triple }

    public const float LongestPath = GlobalBalance.BULLETDISAPPEARDISTANCE * 1.1f;
    const float ShortestPath = GlobalBalance.BULLETDISAPPEARDISTANCE * 0.9f;
    const float TailAlpha = 0.15f, HeadAlpha = 0.75f;
    const float EdgeWidth = 0.025f, EdgeAlpha = 0.6f;

    static int angleFlag; // which of the triple gun's three directions comes next

    LineRenderer line = null!;
    LineRenderer edge = null!; // dark, or it would not show on snow
    Vector3 start, direction;
    float pathSpeed;  // units a frame
    float pathLength; // of the streak
    float LinePassedLength, LineTargetLength;

    [Template("Templates/BulletPathIndicator")]
    static SceneObject Template() => new("BulletPathIndicator")
    {
        new LineRenderer { Order = 1 },
        new BulletPathIndicatorController(),
        new SceneObject("Edge") { new LineRenderer { StartTint = Color.Ink.WithAlpha(0), EndTint = Color.Ink.WithAlpha(EdgeAlpha) } },
    };

    public static Color GetBulletColor(BulletType bulletType) => bulletType == BulletType.Triple ? new(0, 1, 0) : Color.White;

    public static float GetPathLineWidth(BulletType bulletType) =>
        bulletType == BulletType.Triple ? 0.1f : Mode == GameplayMode.SkirmishLevel ? 0.05f : 0.07f;

    public static WeaponTypes BulletTypeToWeapon(BulletType bulletType) => bulletType switch
    {
        BulletType.Machinegun => WeaponTypes.machinegun,
        BulletType.Shotgun => WeaponTypes.shotgun,
        BulletType.Minigun => WeaponTypes.minigun,
        BulletType.Triple => WeaponTypes.triple,
        _ => throw new ArgumentException("BulletTypeToWeapon fail"),
    };

    protected override void Created() => (line, edge) = (Owner.Need<LineRenderer>(), Owner.Need<LineRenderer>("Edge"));

    /// <summary>Fires it. The spread is in degrees, both sides together.</summary>
    public void Initialize(Vector3 position, float angleFix, EnemyTankController? etc, float bulletDamage, BulletType bulletType)
    {
        var shooter = new Shooter(etc);
        float fan = bulletType == BulletType.Triple ? NextFanAngle() : 0;
        var way = shooter.Turret.Up.Rotate(fan + Dice.Range(-angleFix, angleFix) / 2);
        float length = Dice.Range(ShortestPath, LongestPath);
        var end = position.XY() + way * length;
        Victim victim = default;
        if (Physics.RayCast(position.XY(), way, length, shooter.TargetsMask, out var hit))
        {
            (end, victim) = (hit.Point, Victim.OfBeam(hit.Collider.Owner));
            ShowHit(end.AtZ(0));
            victim.ApplyDamage(bulletDamage, DamageTypes.bulletDamage, BulletTypeToWeapon(bulletType));
            if (victim is { Who: null, Rival: null } && hit.Collider.Owner.Parent == null) Sound.PlayBulletHitObstacleSound(DamageTypes.bulletDamage);
        }
        else ShowHit(end.AtZ(position.Z));

        if (shooter.IsPlayer) Profile.GameStatistics.CountShot(hit: victim.IsTarget);
        SetupLine(position, end.AtZ(position.Z), bulletType, SortingLayers.Bullets);
        Session?.QueueBulletPathEvent([position.XY(), end], bulletType);
    }

    /// <summary>Only shows it: another player has fired it.</summary>
    public void Initialize(Vector2[] pathPoints, BulletType bulletType)
    {
        ShowHit(pathPoints[1].AtZ(0));
        SetupLine(pathPoints[0].AtBarrelHeight(), pathPoints[1].AtBarrelHeight(), bulletType, SortingLayers.BulletSleeves);
    }

    static float NextFanAngle()
    {
        float fan = 10 - 10 * angleFlag;
        angleFlag = (angleFlag + 1) % 3;
        return fan;
    }

    static void ShowHit(Vector3 point)
    {
        Effects.CreateHitEffect(point);
        Effects.SpawnBulletHitSparksEffect(point);
    }

    void SetupLine(Vector3 from, Vector3 to, BulletType bulletType, string layer)
    {
        Gameplay.objectPools.InitializeLight(from, Color.White, 1, 2, 0.15f);
        Gameplay.objectPools.InitializeLight(to, Color.White, 1, 2, 0.15f);
        var color = GetBulletColor(bulletType);
        line.Layer = layer;
        line.StartTint = color.WithAlpha(TailAlpha);
        line.EndTint = color.WithAlpha(HeadAlpha);
        line.StartWidth = line.EndWidth = GetPathLineWidth(bulletType);
        edge.Layer = layer;
        edge.StartWidth = edge.EndWidth = line.EndWidth + 2 * EdgeWidth;

        start = from;
        direction = (to - from).XY().Unit().AtZ(0);
        LineTargetLength = Vector3.Distance(from, to);
        pathSpeed = Dice.Range(0.8f, 1.2f) * 0.7f;
        pathLength = pathSpeed * Dice.Range(1.1f, 1.3f) * 2;
        LinePassedLength = -pathSpeed;
        UpdateFlightBulletAnimation();
    }

    protected override void Update() => UpdateFlightBulletAnimation();

    /// <summary>Near the end the streak shrinks.</summary>
    void UpdateFlightBulletAnimation()
    {
        LinePassedLength += pathSpeed * Clock.Delta / Clock.FrameLength;
        float rest = LineTargetLength - LinePassedLength - pathSpeed;
        var tail = start + direction * LinePassedLength;
        line.Points.Clear();
        line.Points.Add(tail);
        line.Points.Add(tail + direction * (rest < pathSpeed ? rest : pathLength));
        edge.Points.Clear();
        edge.Points.AddRange(line.Points);
        if (LinePassedLength >= LineTargetLength) Gameplay.objectPools.ReturnBulletPathIndicator(this);
    }
}
