namespace Bravura.Game;

static class BushTemplates
{
    [Template("Templates/Bush2D", "bush-summer", TileMap.TilesType.SummerTiles)]
    [Template("Templates/BushSnow2D", "bush-winter", TileMap.TilesType.WinterTiles)]
    [Template("Templates/BushDesert2D", "bush-desert", TileMap.TilesType.DesertTiles)]
    static SceneObject Bush(string picture, TileMap.TilesType season) =>
        new(picture) { new SpriteRenderer(picture) { Layer = SortingLayers.Bushes, Shadow = 8 }, new BushController { TilesType = season } };
}
