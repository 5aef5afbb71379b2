namespace Bravura.Game;

/// <summary>Draws arenas. So far it knows one.</summary>
public static class BoardCreator
{
    public record Board(List<string> Level);

    public static Board GenerateLevel(bool addBorders, bool addItems) => new(GlobalCommons.Instance.levelsContainer.GetSurvivalLevel);
}
