namespace Bravura.Game;

// TODO: following the links
/// <summary>Gives linked things one colour.</summary>
public static partial class MetadataItemsColorsAssigner
{
    public static readonly Color DefaultColor = new(1, 0.5019608f, 0);
    public static readonly string[] Colors = ["00FF00", "FFFF00", "FF0000", "00FFFF", "FF00FF", "FFA0C0", "FFE0A0", "DBB6FF", "8D8DFF"];
}
