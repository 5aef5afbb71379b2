namespace Bravura.Game;

/// <summary>What a tap picked: a target, or a point on the ground.</summary>
public class ForceSelectedEntity(Vector2 point)
{
    public readonly Vector2 SimplePathWorldPoint = point;

    // At most one of these
    public EnemyTankController? SelectedEnemyTank;
    public EnemySpawnerController? SelectedSpawner;
    public DestructableObstacleController? SelectedObstacle;

    /// <summary>A target was picked, which may be gone by now.</summary>
    public bool IsHPBearerEntity;

    /// <summary>None for the ground and once the target is gone.</summary>
    public Vector3? GetWorldPosition() => GetColliderGO()?.Position;

    /// <summary>The object that shots hit.</summary>
    public SceneObject? GetColliderGO()
    {
        var it = SelectedEnemyTank.IsAlive() ? SelectedEnemyTank.TankBase : SelectedSpawner.IsAlive()
            ? SelectedSpawner.Owner
            : SelectedObstacle.IsAlive() ? SelectedObstacle.Owner : null;
        return it.IsAlive() ? it : null;
    }

    public IntVector2? GetMapPoint() => GetWorldPosition() is { } at ? PathController.GetMapPositionFromWorldCoords(at) : null;

    public void SelectionFlash() => (SelectedEnemyTank?.ItemFlasher ?? SelectedSpawner?.ItemFlasher ?? SelectedObstacle?.ItemFlasher)?.SelectionFlash();

    public void ShowHPBar() => ((HPBarBearer?)SelectedEnemyTank ?? (HPBarBearer?)SelectedSpawner ?? SelectedObstacle)?.ShowHPBar();
}
