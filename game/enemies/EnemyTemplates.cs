namespace Bravura.Game;

static class EnemyTemplates
{
    [Template("Templates/EnemyTank")]
    static SceneObject EnemyTank() => new("EnemyTank") { new SpriteRenderer("enemy-hull-machinegun") { Layer = SortingLayers.Tanks }, new EnemyTankController() };

    [Template("Templates/Spawners/EnemiesSpawner2D")]
    static SceneObject EnemiesSpawner() => new("EnemiesSpawner2D", layer: "EnemiesSpawner")
    {
        new BoxCollider(1), new SpriteRenderer("spawner") { Layer = SortingLayers.Walls, Shadow = 8 }, new EnemySpawnerController(),
    };
}
