using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.EditorItemMetadata;

namespace Bravura.Game;

/// <summary>One cell of the editor's grid. It shows a character of the level, the number of a portal and the colour of a link.</summary>
public partial class EditorItem : Component
{
    public required Picture Image, ColorIndicatorImage;
    public required Label IdText;

    LevelEditorController? editor; // none for a button of the palette

    public char ItemChar { get; private set; } = VoidChar;
    /// <summary>From the top left.</summary>
    public Point2 GridPosition { get; private set; }
    /// <summary>In canvas units, from the top left corner of what scrolls.</summary>
    public Vector2 AnchoredPosition { get; private set; }
    public bool Visible { get => Owner.Active; set => Owner.Active = value; }

    public void InitializeItem(LevelEditorController owner)
    {
        editor = owner;
        Image.Rect.AnchorMin = Image.Rect.AnchorMax = new(0, 1);
    }

    public void Place(Point2 gridPosition, Vector2 anchoredPosition)
    {
        GridPosition = gridPosition;
        Image.Rect.Position = AnchoredPosition = anchoredPosition;
        ForgetMetadata();
    }

    /// <summary>Replacing one end of a portal clears the other, unless that check is to be ignored.</summary>
    public void UpdateItem(char newChar, bool ignorePortalSiblingCheck = false)
    {
        if (!ignorePortalSiblingCheck && EditorChars.IsPortalItemChar(ItemChar) && newChar != ItemChar) editor?.RemoveSiblingPortals(this);
        if (newChar != ItemChar) Image.Sprite = GetItemSpriteFromChar(newChar);
        ItemChar = newChar;
        IdText.Owner.Active = EditorChars.IsPortalItemChar(newChar);
        if (IdText.Owner.Active) IdText.Text = $"{LevelEditorController.GetPortalIndexForChar(newChar)}";
        UpdateColor();
    }

    /// <summary>Floor, barrels and crates vary in shade, by their place alone.</summary>
    public void UpdateColor()
    {
        float darkest = ItemChar switch { ClearChar => 0.8f, ExplosiveBarrelChar or BonusCrateChar => 0.85f, _ => 1 };
        uint mixed = (uint)Math.Abs(17 * GridPosition.y - 12 * GridPosition.x) * 2654435761;
        mixed = (mixed ^ mixed >> 15) * 2246822519;
        float shade = MathF.Min(1, darkest + (mixed >> 8) % 100_000 / 1e6f);
        Image.Tint = new(shade, shade, shade);
    }

    public void UpdateFromMetadata(EditorItemMetadata record)
    {
        EditorItemFacingDirectionSectionController.RotateTransformToDirectionFromMetadata(Owner, record.editorItemDirection, immediate: true);
        ColorIndicatorImage.Owner.Active = record.ShowColorInEditor;
        ColorIndicatorImage.Tint = record.color == MetadataItemsColorsAssigner.DefaultColorText ? Color.White : record.Color;
        ColorIndicatorImage.Rect.Position = record.editorItemDirection switch // the same corner, however the cell is turned
        {
            EditorItemDirection.Left => new(-49.83f, 10.18f),
            EditorItemDirection.Right => new(-10.19f, 49.9f),
            EditorItemDirection.Down => new(-49.9f, 49.7f),
            _ => new(-10.15f, 10.16f),
        };
    }

    /// <summary>It stands upright again, without a colour mark.</summary>
    public void ForgetMetadata()
    {
        Owner.LocalRotation = 0;
        ColorIndicatorImage.Owner.Active = false;
    }
}
