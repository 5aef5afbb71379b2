namespace Bravura.Game;

// TODO: which level brings which part, and the notice of new parts
/// <summary>Which parts the level editor offers: winning levels brings new ones.</summary>
public static class EditorItemsLevelResolver
{
    public static void CheckLevelChanged() { }
}
