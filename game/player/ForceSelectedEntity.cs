namespace Bravura.Game;

/// <summary>The target that a tap picked.</summary>
public class ForceSelectedEntity
{
    public EnemyTankController? enemyTankController;
    public EnemySpawnerController? enemySpawnerController;
    public DestructableObstacleController? destructableObstacleController;

    public Vector3? GetWorldPosition() => null;
    public SceneObject? GetColliderGO() => null;
    public void SelectionFlash() { }
}
