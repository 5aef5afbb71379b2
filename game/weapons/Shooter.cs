namespace Bravura.Game;

/// <summary>Who holds a weapon: an enemy, or the player's tank if none is named.</summary>
public readonly struct Shooter(EnemyTankController? enemy)
{
    public EnemyTankController? Enemy => enemy;
    public bool IsPlayer => enemy == null;
    public SceneObject Hull => enemy == null ? Player.TankBase : enemy.TankBase;
    public SceneObject Turret => enemy == null ? Player.TankTurret : enemy.TankTurret;
    public SceneObject SleevesPoint => enemy == null ? Player.GetSleevesEmitPointTransform() : enemy.GetSleevesEmitPointTransform();
    /// <summary>The layers that its beams and tracers hit.</summary>
    public int TargetsMask =>
        IsPlayer ? LayerMasks.obstaclesEnemiesSpawnersDestrObstaclesLayerMask : LayerMasks.obstaclesPlayerDestrObstaclesLayerMask;

    /// <summary>Call it once for each shot: every call moves on to the next barrel.</summary>
    public Vector3 GetBarrelPoint() => enemy == null ? Player.GetBarrelPoint() : enemy.GetBarrelPoint();

    /// <summary>Seen only in the tilted look, where turrets are models.</summary>
    public void SpinBarrels() => (enemy == null ? Player.avatars : enemy.avatars)?.Turret.SetBarrelRotationSpeed(1);

    public void Recoil()
    {
        if (enemy == null) Player.SetMaxTurretShiftFactor();
        else enemy.SetMaxTurretShiftFactor();
    }

    /// <summary>Where a shot leaves the turret.</summary>
    /// <param name="mirrored">Swaps left and right, as bullets, flames and ricochet shells do.</param>
    public Vector2 Direction(SimpleBullet.ShotDirection shot, bool mirrored = false) =>
        Turret.Up.Rotate(mirrored ? -DegreesFromBarrel(shot) : DegreesFromBarrel(shot));

    public static float DegreesFromBarrel(SimpleBullet.ShotDirection shot) => shot switch
    {
        SimpleBullet.ShotDirection.Backward => 180,
        SimpleBullet.ShotDirection.Left => 90,
        SimpleBullet.ShotDirection.Right => -90,
        _ => 0,
    };
}
