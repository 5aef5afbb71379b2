using static Bravura.Game.EditorItemMetadata;
using static Bravura.Game.EditorLooks;

namespace Bravura.Game;

/// <summary>Which way a thing faces.</summary>
public class EditorItemFacingDirectionSectionController : EditorItemSection
{
    const float TurnTime = 0.25f;

    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        var image = Owner.Need("ItemImage");
        image.Need<Picture>().Sprite = EditorItem.GetItemSpriteFromChar(item.itemChar);
        RotateTransformToDirectionFromMetadata(image, item.editorItemDirection, immediate: true);
        if (item.itemChar == EditorCharsHolder.LaserMirrorChar) Owner.Need("Arrows").LocalRotation = 45; // its face lies on the diagonal

        foreach (var direction in Enum.GetValues<EditorItemDirection>())
            Owner.Arm($"{direction}ArrowButton", () =>
            {
                item.editorItemDirection = direction;
                RotateTransformToDirectionFromMetadata(image, direction, immediate: false);
            });
    }

    public static void RotateTransformToDirectionFromMetadata(SceneObject it, EditorItemDirection direction, bool immediate)
    {
        float degrees = direction switch
        {
            EditorItemDirection.Left => 90,
            EditorItemDirection.Right => -90,
            EditorItemDirection.Down => 180,
            _ => 0,
        };
        if (immediate) it.LocalRotation = degrees;
        else
        {
            Tween.KillAll(it);
            it.TurnTo(degrees, TurnTime);
        }
    }

    [Template(Folder + "EditorItemFacingDirectionSection")]
    static SceneObject Facing() => new("EditorItemFacingDirectionSection")
    {
        new Rect("C", 0, 0, 230, 230), new EditorItemFacingDirectionSectionController(),
        new SceneObject("Mat") { new Rect("C", 0, 0, 112, 112), Mat("summer") },
        Looks.Decor("ItemImage", new("C", 0, 0, 88, 88), "editor-laser-shooter"),
        new SceneObject("Arrows")
        {
            new Rect("C"),
            Arrow("UpArrowButton", 0, 1, 0).OnKey(Key.Up), Arrow("LeftArrowButton", -1, 0, 90).OnKey(Key.Left),
            Arrow("DownArrowButton", 0, -1, 180).OnKey(Key.Down), Arrow("RightArrowButton", 1, 0, -90).OnKey(Key.Right),
        },
    };

    static SceneObject Arrow(string name, int x, int y, float rotation) =>
        new(name, rotation: rotation) { new Rect("C", x * 90, y * 90, 58, 58), new Picture("ui-arrow"), new Button() };
}
