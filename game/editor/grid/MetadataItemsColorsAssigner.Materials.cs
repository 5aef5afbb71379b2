namespace Bravura.Game;

// Colours as the models of the tilted look wear them
public static partial class MetadataItemsColorsAssigner
{
    static readonly Dictionary<Color, Material> CachedMaterials = [];

    /// <summary>The same colour gives the same material.</summary>
    public static Material GetMaterialForColor(Color color)
    {
        if (!CachedMaterials.TryGetValue(color, out var material)) CachedMaterials[color] = material = new(color.Hex) { Paint = color.Hex };
        return material;
    }

    public static void ResetColoredMaterials() => CachedMaterials.Clear();
}
