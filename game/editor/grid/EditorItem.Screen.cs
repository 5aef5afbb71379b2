namespace Bravura.Game;

// What it looks like
public partial class EditorItem
{
    /// <summary>In canvas units. The four places of the colour mark fit this size only.</summary>
    public const float Side = 60;

    // Only the cell's own picture takes taps.
    [Template("Templates/UI/Editor/LevelEditorItem")]
    static SceneObject Cell()
    {
        var image = new Picture("editor-empty") { KeepShape = true };
        var number = Looks.Text("IdText", new("C", 0, 0, 48, 40), 32);
        var mark = Looks.Decor("ColorIndicatorImage", new("BR", 0, 0, 30, 30), "editor-link-mark");
        number.Active = mark.Active = false;
        return new("LevelEditorItem")
        {
            new Rect("C", 0, 0, Side, Side), image, number, mark,
            new EditorItem { Image = image, IdText = number.Need<Label>(), ColorIndicatorImage = mark.Need<Picture>() },
        };
    }

    /// <summary>The crossed cell for void, and for a character that the editor does not know.</summary>
    public static Sprite GetItemSpriteFromChar(char c) => Sprite.Need(LevelItems.PictureOf(c) ?? "editor-empty");
}
