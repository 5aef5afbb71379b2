namespace Bravura.Game;

// TODO: drawing boards; it hands out the survival level
/// <summary>Draws arenas. So far it knows one.</summary>
public static class BoardCreator
{
    public record Board(List<string> Level);

    public static Board GenerateLevel(bool addBorders, bool addItems) => new(App.levelsContainer.GetSurvivalLevel);
}
