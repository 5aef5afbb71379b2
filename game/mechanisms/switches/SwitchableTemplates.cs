namespace Bravura.Game;

/// <summary>Switches, lasers and what they move; pits.</summary>
static class SwitchableTemplates
{
    static SceneObject Thing(string picture, Component controller) => new(picture) { new SpriteRenderer(picture), controller };

    [Template("Templates/LaserShooter2D")]
    static SceneObject LaserShooter() => Thing("laser-shooter", new LaserShooterController());

    [Template("Templates/Walls/LaserMirror2D", "laser-mirror")]
    [Template("Templates/Walls/LaserMirrorRound2D", "laser-mirror-round")]
    [Template("Templates/Walls/LaserMirrorSquare2D", "laser-mirror-square")]
    static SceneObject Mirror(string picture) => Thing(picture, new LaserMirrorController());

    [Template("Templates/Gameplay/LaserShooterTarget", "laser-target")]
    [Template("Templates/Gameplay/RoundLaserShooterTarget2D", "laser-target-round")]
    [Template("Templates/Gameplay/FullSquareLaserShooterTarget2D", "laser-target-square")]
    static SceneObject Target(string picture) => Thing(picture, new LaserShooterTargetController());

    [Template("Templates/GameplayButton")]
    static SceneObject Button() => Thing("floor-button", new GameplayButtonController());

    [Template("Templates/Gameplay/ControlledGates2D")]
    static SceneObject Gates() => Thing("gates", new ControlledGatesController());

    [Template("Templates/LaserHazard2D")]
    static SceneObject LaserHazard() => Thing("laser-hazard", new LaserHazardController());

    [Template("Templates/GameplayPress2D")]
    static SceneObject Press() => Thing("press", new GameplayPressController());

    [Template("Templates/Gameplay/ControlledBomb2D")]
    static SceneObject Bomb() => Thing("controlled-bomb", new ControlledBombController());

    [Template("Templates/Gameplay/PitfallTile")]
    static SceneObject Pitfall() => new("PitfallTile", layer: "PitfallTile")
    {
        // The collider is for enemies: they choose ways that it does not cross
        new SpriteRenderer("pit"), new BoxCollider(1) { Trigger = true }, new PitfallTileController(),
    };
}
