namespace Bravura.Game;

/// <summary>Walls, crates and barrels: what breaks.</summary>
static class DestructableObstacleTemplates
{
    [Template("Templates/Walls/BrickWall2D", "wall-brick", '1')]
    [Template("Templates/Walls/HarderBrickWall2D", "wall-hard", '8')]
    [Template("Templates/Walls/SpecialWall2D", "wall-special", 'e')]
    [Template("Templates/Walls/WoodenWall2D", "wall-wood", '┐')]
    [Template("Templates/Walls/CrackedIndestructibleWall2D", "wall-steel-cracked", 'g')]
    static SceneObject Wall(string picture, char levelMapChar) => Wall(picture, levelMapChar, new BoxCollider(GlobalCommons.GRID_SIZE));

    [Template("Templates/Walls/CornerTopRight2D", "wall-brick-corner-top", 'a', 1, 1)]
    [Template("Templates/Walls/CornerTopLeft2D", "wall-brick-corner-top-left", 'b', -1, 1)]
    [Template("Templates/Walls/CornerBottomRight2D", "wall-brick-corner-bottom", 'c', 1, -1)]
    [Template("Templates/Walls/CornerBottomLeft2D", "wall-brick-corner-bottom-left", 'd', -1, -1)]
    static SceneObject Corner(string picture, char levelMapChar, int right, int up) => Wall(picture, levelMapChar, new CornerCollider(GlobalCommons.GRID_SIZE, right, up));

    static SceneObject Wall(string picture, char levelMapChar, Collider collider) => new(picture, layer: "DestructableObstacles")
    {
        collider,
        new SpriteRenderer(picture) { Layer = SortingLayers.Walls },
        new DestructableObstacleController { LevelMapChar = levelMapChar },
    };

    [Template("Templates/BonusCrate2D", "crate-bonus")]
    [Template("Templates/ExplodingBarrel2D", "barrel-exploding")]
    [Template("Templates/Boulder2D", "boulder")]
    static SceneObject Thing(string picture) => new(picture, layer: "DestructableObstacles")
    {
        new BoxCollider(0.8f),
        new SpriteRenderer(picture) { Layer = SortingLayers.Walls, Shadow = 8 },
        new DestructableObstacleController(),
    };
}
