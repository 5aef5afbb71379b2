using System.Runtime.CompilerServices;
using System.Text;
using System.Text.RegularExpressions;

namespace Bravura.Tests;

/// <summary>
/// In the flat look a level's ground and walls are tiles of one sheet for each season. The sheets are put together here from the
/// single pictures of assets/pictures, so that a wall looks the same alone and on the ground.
/// </summary>
public class FloorAtlasTests
{
    const int Cells = 6, Pitch = 84, Tile = 80, Margin = 2; // tiles in a row; pixels of a sheet of 512

    // {0}: the season. Ground lies under the corners.
    static readonly string[] tiles =
    [
        "floor-{0}-9", "floor-{0}-8", "floor-{0}-7", "floor-{0}-6", "floor-{0}-5", "floor-{0}-4",
        "floor-{0}-3", "floor-{0}-1", "floor-{0}-5", "floor-{0}-8", "floor-{0}-2", "floor-{0}-1",
        "floor-{0}-9", "floor-{0}-8", "floor-{0}-7", "floor-{0}-6", "floor-{0}-5", "floor-{0}-4",
        "floor-{0}-3", "floor-{0}-2", "floor-{0}-1", "wall-wood", "wall-special", "wall-steel-2",
        "wall-steel", "wall-steel-cracked", "wall-hard", "floor-{0}-1 wall-brick-corner-top",
        "floor-{0}-1 wall-brick-corner-top-left", "floor-{0}-1 wall-brick-corner-bottom",
        "floor-{0}-1 wall-brick-corner-bottom-left", "floor-{0}-1 wall-steel-corner-top", "floor-{0}-1 wall-steel-corner-top-left",
        "floor-{0}-1 wall-steel-corner-bottom", "floor-{0}-1 wall-steel-corner-bottom-left", "wall-brick",
    ];

    [Theory]
    [InlineData("summer")]
    [InlineData("desert")]
    [InlineData("winter")]
    public void The_sheet_of_each_season_is_up_to_date_with_its_single_pictures(string season)
    {
        string file = Path.Combine(PicturesFolder(), $"floor-atlas-{season}.svg"), sheet = Draw(season);
        if (File.Exists(file) && File.ReadAllText(file) == sheet) return;
        File.WriteAllText(file, sheet);
        Assert.Fail($"{file} was out of date and has been drawn anew. Look at it and commit it.");
    }

    static string Draw(string season)
    {
        var names = tiles.Select(tile => string.Format(tile, season).Split(' ')).ToArray();
        var svg = new StringBuilder("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 512 512\">\n<defs>\n");
        foreach (var name in names.SelectMany(tile => tile).Distinct()) svg.Append($"<g id=\"{name}\">{Content(name)}</g>\n");
        svg.Append("</defs>\n");
        for (int i = 0; i < names.Length; i++)
        {
            int x = Margin + i % Cells * Pitch, y = Margin + i / Cells * Pitch;
            // First a little larger, as a margin, so that no neighbour shines through at the edges of a tile.
            foreach (var name in names[i]) svg.Append($"<use href=\"#{name}\" transform=\"translate({x - Margin} {y - Margin}) scale(.65625)\"/>");
            foreach (var name in names[i]) svg.Append($"<use href=\"#{name}\" transform=\"translate({x} {y}) scale(.625)\"/>");
            svg.Append('\n');
        }
        return svg.Append("</svg>\n").ToString();
    }

    static string Content(string name)
    {
        string svg = File.ReadAllText(Path.Combine(PicturesFolder(), name + ".svg"));
        string content = svg[(svg.IndexOf('>') + 1)..svg.LastIndexOf("</svg>")].Trim();
        return Regex.Replace(content, "(id=\"|url\\(#)", "$1" + name + "-");
    }

    static string PicturesFolder([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "..", "..", "assets", "pictures");
}
