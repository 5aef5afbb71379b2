namespace Bravura.Game;

/// <summary>Which parts the level editor offers: winning levels brings new ones.</summary>
public static class EditorItemsLevelResolver
{
    public static void CheckLevelChanged() { }
}
