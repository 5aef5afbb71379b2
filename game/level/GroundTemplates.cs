namespace Bravura.Game;

/// <summary>Ground and walls that nothing breaks. Their pictures only fly in; then the level's mesh shows them.</summary>
static class GroundTemplates
{
    [Template("Templates/GrassTile")]
    static SceneObject GrassTile() => new("GrassTile") { new SpriteRenderer { Layer = SortingLayers.Floor }, new TileFlyIn() };

    [Template("Templates/Walls/IndestructableWall2D")]
    static SceneObject Wall() => new("IndestructableWall2D", layer: "Obstacles")
    {
        new BoxCollider(GlobalCommons.GRID_SIZE),
        new SceneObject("Picture") { new SpriteRenderer("wall-steel") { Layer = SortingLayers.Floor, Order = 1 }, new TileFlyIn() },
    };

    [Template("Templates/Walls/IndestructibleCornerTopRight2D", "wall-steel-corner-top", 1, 1)]
    [Template("Templates/Walls/IndestructibleCornerTopLeft2D", "wall-steel-corner-top-left", -1, 1)]
    [Template("Templates/Walls/IndestructibleCornerBottomRight2D", "wall-steel-corner-bottom", 1, -1)]
    [Template("Templates/Walls/IndestructibleCornerBottomLeft2D", "wall-steel-corner-bottom-left", -1, -1)]
    static SceneObject Corner(string picture, int right, int up) => new(picture, layer: "Obstacles")
    {
        new CornerCollider(GlobalCommons.GRID_SIZE, right, up),
        new SceneObject("Picture") { new SpriteRenderer(picture) { Layer = SortingLayers.Floor, Order = 1 }, new TileFlyIn() },
    };
}
