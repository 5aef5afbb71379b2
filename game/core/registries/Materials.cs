namespace Bravura.Game;

/// <summary>A material by its path. All it has is a paint, a frame of the running tracks and an opacity.</summary>
public sealed class MaterialInfo(string path, string? paint = null, int frame = 0, float alpha = 1)
{
    public string MaterialPath => path;
    public Material Material { get; } = new(path) { Paint = paint, Frame = frame, Tint = Color.White.WithAlpha(alpha) };
}

/// <summary>The materials that many things share.</summary>
public static class Materials
{
    /// <summary>The cones of what enemies see; each season has its colour.</summary>
    public static readonly Material FieldOfViewMaterial = new("FieldOfView");
    /// <summary>The cone before the player's turret.</summary>
    public static readonly Material PlayerAimMaterial = new("PlayerAim") { Tint = Color.Cream.WithAlpha(InitialPlayerAimMaterialAlpha) };
    public const float InitialPlayerAimMaterialAlpha = 0.26f;

    // Grounds
    public static readonly MaterialInfo GroundMaterialSummer = Ground("GroundMaterialSummer");
    public static readonly MaterialInfo GroundMaterialDesert = Ground("GroundMaterialDesert");
    public static readonly MaterialInfo GroundMaterialWinter = Ground("GroundMaterialWinter");
    public static readonly MaterialInfo GroundMaterialSummerVertexLit = Ground("GroundMaterialSummerVertexLit");
    public static readonly MaterialInfo GroundMaterialDesertVertexLit = Ground("GroundMaterialDesertVertexLit");
    public static readonly MaterialInfo GroundMaterialWinterVertexLit = Ground("GroundMaterialWinterVertexLit");
    public static readonly MaterialInfo groundMaterialSummer3D = Ground("GroundMaterialSummer3D");
    public static readonly MaterialInfo groundMaterialDesert3D = Ground("GroundMaterialDesert3D");
    public static readonly MaterialInfo groundMaterialWinter3D = Ground("GroundMaterialWinter3D");
    public static readonly MaterialInfo groundMaterialSummer3DShadows = Ground("GroundMaterialSummer3DShadows");
    public static readonly MaterialInfo groundMaterialDesert3DShadows = Ground("GroundMaterialDesert3DShadows");
    public static readonly MaterialInfo groundMaterialWinter3DShadows = Ground("GroundMaterialWinter3DShadows");
    public static readonly MaterialInfo groundMaterialSummer3DVertexLit = Ground("GroundMaterialSummer3DVertexLit");
    public static readonly MaterialInfo groundMaterialDesert3DVertexLit = Ground("GroundMaterialDesert3DVertexLit");
    public static readonly MaterialInfo groundMaterialWinter3DVertexLit = Ground("GroundMaterialWinter3DVertexLit");
    public static readonly MaterialInfo[] NewPerspectiveSummerMaterials = PerspectiveGrounds("Summer", 4);
    public static readonly MaterialInfo[] NewPerspectiveDesertMaterials = PerspectiveGrounds("Desert", 3);
    public static readonly MaterialInfo[] NewPerspectiveWinterMaterials = PerspectiveGrounds("Winter", 3);

    // Models
    public static readonly MaterialInfo base3DMaterial = new("Materials/Base3DMaterial");
    public static readonly MaterialInfo base3DMaterialShiftedTracks = new("Materials/Base3DMaterialShiftedTracks", frame: 1);
    public static readonly MaterialInfo base3DVertexLitMaterial = new("Materials/Base3DVertexLitMaterial");
    public static readonly MaterialInfo PlayerTank3DMaterial = new("Materials/PlayerTank3DMaterial");
    public static readonly MaterialInfo PlayerTank3DGlossyMaterial = new("Materials/PlayerTank3DGlossyMaterial");
    public static readonly MaterialInfo PlayerTank3DGlossyPlayerMaterial = new("Materials/PlayerTank3DGlossyPlayerMaterial");
    public static readonly MaterialInfo InvisibilityMaterial = new("Materials/InvisibilityMaterial", paint: "shocker", alpha: 0.55f);

    public static Material Base3DMaterial => base3DMaterial.Material;
    public static Material Base3DMaterialShiftedTracks => base3DMaterialShiftedTracks.Material;

    /// <summary>The season's ground in this look, where the level has no light of its own.</summary>
    public static Material GetGroundMaterial(TileMap.TilesType season)
    {
        var (summer, winter, desert) = (TiltedLook, GlobalCommons.VertexLightingEnabled) switch
        {
            (false, false) => (GroundMaterialSummer, GroundMaterialWinter, GroundMaterialDesert),
            (false, true) => (GroundMaterialSummerVertexLit, GroundMaterialWinterVertexLit, GroundMaterialDesertVertexLit),
            (true, true) => (groundMaterialSummer3DVertexLit, groundMaterialWinter3DVertexLit, groundMaterialDesert3DVertexLit),
            _ when Profile.EnableShadows => (groundMaterialSummer3DShadows, groundMaterialWinter3DShadows, groundMaterialDesert3DShadows),
            _ => (groundMaterialSummer3D, groundMaterialWinter3D, groundMaterialDesert3D),
        };
        return (season switch { TileMap.TilesType.WinterTiles => winter, TileMap.TilesType.DesertTiles => desert, _ => summer }).Material;
    }

    static MaterialInfo Ground(string name) => new($"Materials/GroundMaterialS/{name}");

    static MaterialInfo[] PerspectiveGrounds(string season, int count) =>
        [.. Enumerable.Range(1, count).Select(number => Ground($"NewPerspectiveMaterials/NewPerspectiveGroundMaterial{season}{number}"))];
}
