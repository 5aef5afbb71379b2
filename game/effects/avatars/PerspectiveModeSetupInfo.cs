using static Bravura.Game.TileMap.TilesType;

namespace Bravura.Game;

/// <summary>The light of a level in the tilted look. It tints only the ground: enemies must keep their colours, which tell their weapons.</summary>
public sealed record PerspectiveModeSetupInfo(Material Material, Color DirectionalLightColor, Color FieldOfViewColor, Sprite? FloorSprite)
{
    const float LightOnGround = 0.2f; // share of the light's colour

    public float DirectionalLightIntensity => 1;
    public Color AmbientLightColor => new(0.557f, 0.557f, 0.557f);
    public Color GroundTint => Color.Lerp(Color.White, DirectionalLightColor, LightOnGround * DirectionalLightIntensity);

    /// <summary>Where the remote settings allow none of these, each season has one plain light.</summary>
    public static Color PlainGroundTint(TileMap.TilesType season) =>
        Color.Lerp(Color.White, Color.Parse(season switch { DesertTiles => "#FFDD99", WinterTiles => "#D7FFFE", _ => "#FFF399" }), LightOnGround);

    /// <summary>Each season has two, and chance picks.</summary>
    public static PerspectiveModeSetupInfo GetSetupInfo(TileMap.TilesType season)
    {
        bool first = season == SummerTiles ? Dice.Value < 0.75f || Mode == GameplayMode.TutorialLevel : Dice.Range(0, 2) == 0;
        var (desert, winter, summer) =
            (Materials.NewPerspectiveDesertMaterials, Materials.NewPerspectiveWinterMaterials, Materials.NewPerspectiveSummerMaterials);
        var (ground, light, cones, floor) = (season, first) switch
        {
            (DesertTiles, true) => (desert[1], "#FFE5C0", "#F3FF004C", App.Sprites.New3DFloorsDesert2),
            (DesertTiles, false) => (desert[2], "#FFDFB9", "#F3FF004C", App.Sprites.New3DFloorsDesert3),
            (WinterTiles, true) => (winter[1], "#CEE8FF", "#00EEFF65", App.Sprites.New3DFloorsSnow3),
            (WinterTiles, false) => (winter[2], "#EBEBFF", "#00EEFF65", App.Sprites.New3DFloorsSnow2),
            (_, true) => (summer[0], "#E5FF94", "#FFF5002B", App.Sprites.New3DFloorsSummer1),
            (_, false) => (summer[2], "#FFF1A3", "#ACFF005C", App.Sprites.New3DFloorsSummer3),
        };
        return new(ground.Material, Color.Parse(light), Color.Parse(cones), floor._Sprite);
    }

    public static Color ShadowColor(TileMap.TilesType season) => Color.Parse(season switch
    {
        DesertTiles => "#4a18304a",
        WinterTiles => "#2b4fae52",
        _ => "#17405a5c",
    });
}
