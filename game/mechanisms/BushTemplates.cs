namespace Bravura.Game;

static class BushTemplates
{
    [Template("Templates/Bush2D", "bush-summer")]
    [Template("Templates/BushSnow2D", "bush-winter")]
    [Template("Templates/BushDesert2D", "bush-desert")]
    static SceneObject Bush(string picture) => new(picture) { new SpriteRenderer(picture) { Layer = SortingLayers.Bushes, Shadow = 8 }, new BushController() };
}
