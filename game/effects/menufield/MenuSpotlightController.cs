namespace Bravura.Game;

/// <summary>A pool of light that wanders over the battlefield behind the menus, and breathes.</summary>
public class MenuSpotlightController : Component
{
    Vector3 OriginalScale;

    Vector3 AnyScale => OriginalScale * Any(8, 11);
    static Vector3 AnyPoint => Dice.Aside(() => RandomPoints.GetRandomMovePoint(TiltedLook ? -1 : 97.8f));
    static float Any(float from, float to) => Dice.Aside(() => Dice.Range(from, to));

    public static void InitSpotlight(TileMap.TilesType tilesType) =>
        Templates.MenuVertexSpotlight.Spawn(AnyPoint).Need<MenuSpotlightController>().Initialize(tilesType);

    void Initialize(TileMap.TilesType tilesType)
    {
        OriginalScale = Owner.LocalScale;
        Owner.LocalScale = AnyScale;
        var (light, settings) = (Owner.Need<PointLight>(), LightingSettings.Instance);
        light.Color = TileMap.GetFieldOfViewColor(tilesType);
        (light.Intensity, light.Range) = (settings.MenuVertexSpotightIntensity, settings.MenuVertexSpotightRange);
        light.Enabled = GlobalCommons.VertexLightingEnabled;
        MoveToAnotherPoint();
    }

    void MoveToAnotherPoint()
    {
        float delay = Any(0.25f, 0.75f), duration = Any(4, 7);
        Owner.MoveTo(AnyPoint, duration).Ease(Ease.InOutQuad).Delay(delay).Then(MoveToAnotherPoint);
        Owner.ScaleTo(AnyScale, duration).Delay(delay);
    }
}
