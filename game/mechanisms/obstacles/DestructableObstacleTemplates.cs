using static Bravura.Game.DestructableObstacleTypes;
using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

/// <summary>Walls, crates and barrels: what breaks.</summary>
static class DestructableObstacleTemplates
{
    [Template("Templates/Walls/BrickWall2D", "wall-brick", WallChar, brickWall)]
    [Template("Templates/Walls/HarderBrickWall2D", "wall-hard", WallHarderChar, harderBrickWall)]
    [Template("Templates/Walls/SpecialWall2D", "wall-special", SpecWallChar, specialWall)]
    [Template("Templates/Walls/WoodenWall2D", "wall-wood", WoodenBlockChar, woodenWall)]
    [Template("Templates/Walls/CrackedIndestructibleWall2D", "wall-steel-cracked", IndestructableWallCrackedChar, crackedIndestructibleWall)]
    static SceneObject Wall(string picture, char levelMapChar, DestructableObstacleTypes type) =>
        Wall(picture, levelMapChar, type, new BoxCollider(GlobalCommons.GRID_SIZE));

    [Template("Templates/Walls/CornerTopRight2D", "wall-brick-corner-top", CornerTopRightChar, 1, 1)]
    [Template("Templates/Walls/CornerTopLeft2D", "wall-brick-corner-top-left", CornerTopLeftChar, -1, 1)]
    [Template("Templates/Walls/CornerBottomRight2D", "wall-brick-corner-bottom", CornerBottomRightChar, 1, -1)]
    [Template("Templates/Walls/CornerBottomLeft2D", "wall-brick-corner-bottom-left", CornerBottomLeftChar, -1, -1)]
    static SceneObject Corner(string picture, char levelMapChar, int right, int up) =>
        Wall(picture, levelMapChar, cornerBrickWall, new CornerCollider(GlobalCommons.GRID_SIZE, right, up));

    static SceneObject Wall(string picture, char levelMapChar, DestructableObstacleTypes type, Collider collider) =>
        new(picture, layer: "DestructableObstacles")
    {
        collider,
        new SpriteRenderer(picture) { Layer = SortingLayers.Walls },
        new DestructableObstacleController { destructableObstacleType = type, LevelMapChar = levelMapChar, flammable = type == woodenWall },
    };

    // They can be pushed, but not turned: they would wedge themselves into corridors.
    [Template("Templates/BonusCrate2D", "crate-bonus", bonusCrate, "#ffe58a")]
    [Template("Templates/ExplodingBarrel2D", "barrel-exploding", explosiveBarrel, "#ff8a2b")]
    static SceneObject GlowingThing(string picture, DestructableObstacleTypes type, string glow)
    {
        var thing = Thing(picture, type, mass: 2);
        thing.Add(LightTemplates.Glow("Point Light", Color.Parse(glow)));
        return thing;
    }

    [Template("Templates/Boulder2D", "boulder", boulder, 5f)]
    static SceneObject Thing(string picture, DestructableObstacleTypes type, float mass) => new(picture, layer: "DestructableObstacles")
    {
        new Body { Mass = mass, Drag = 8, Freeze = Freeze.Rotation },
        type == bonusCrate ? new BoxCollider(0.9f) : new CircleCollider(0.43f),
        new SpriteRenderer(picture) { Layer = SortingLayers.Walls, Shadow = 8 },
        new CustomNetplayTransformView(),
        // A boulder takes no damage: a level's laser burns a share of the hit points, and would melt even the toughest in two seconds.
        new DestructableObstacleController { destructableObstacleType = type, flammable = type != boulder, TakesDamage = type != boulder },
    };
}
