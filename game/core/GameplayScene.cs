namespace Bravura.Game;

/// <summary>The scene of every level. The rest of it is built from the level's rows.</summary>
static class GameplayScene
{
    [Scene(Scenes.SCENECODE_GAMEPLAY)]
    static SceneObject[] Gameplay() =>
    [
        new("Main Camera") { new Camera { Background = CloudFog.Lilac }, new CameraController() },
        GameplayUIController.Display(),
        new("Gameplay") { new GameplayCommons(), new TouchesController(), new LevelStateController(), new VisibilityController(), new LevelBuilder() },
        new("Survival") { new SurvivalModeController() },
        TileMap.New(),
    ];
}
