using static Bravura.Game.LevelEditorController;

namespace Bravura.Game;

/// <summary>Grows or shrinks the level by a line of cells on any side, at once.</summary>
public class EditorResizeMenu : Component
{
    static readonly (LevelResizeDirection Side, string Expand, string Shrink)[] buttons =
    [
        (LevelResizeDirection.Up, "ResizeUpwardButton", "DownsizeUpButton"),
        (LevelResizeDirection.Right, "ResizeRightButton", "DownsizeRightButton"),
        (LevelResizeDirection.Left, "ResizeLeftButton", "DownsizeLeftButton"),
        (LevelResizeDirection.Down, "ResizeDownButton", "DownsizeDownButton"),
    ];

    public void Initialize(LevelEditorController editor)
    {
        Owner.Arm("OKButton", () => Owner.Active = false, Feel.Still);
        foreach (var (side, expand, shrink) in buttons)
        {
            Owner.Bind(expand, () => Answer(editor.ExpandLevel(side)));
            Owner.Bind(shrink, () => Answer(editor.ShrinkLevel(side)));
        }
        RefreshDimensionsText(editor.GetLevelDimensions());

        void Answer(bool resized)
        {
            if (resized) Sound.PlayEnemyEmojiSound();
            else Sound.PlayNotAvailableSound();
            RefreshDimensionsText(editor.GetLevelDimensions());
        }
    }

    void RefreshDimensionsText(Point2 size)
    {
        Owner.Write("WidthText", Named(size.x, Localized("EditorResizeWidth")));
        Owner.Write("HeightText", Named(size.y, Localized("EditorResizeHeight")));
    }

    /// <summary>Arabic words stand in display order: what follows them lies to their left.</summary>
    static string Named(int cells, string words) => LocalizationManager.Instance.ApplyArabicFix ? cells + words : words + cells;

    [Template("Templates/UI/Editor/EditorResizeMenu")]
    static SceneObject Menu() => new("EditorResizeMenu")
    {
        new Rect("all"), new EditorResizeMenu(),
        Looks.Dim(alpha: 0.4f), // the level is seen to grow
        new SceneObject("Panel")
        {
            new Rect("C", 0, 0, 520, 480), Looks.Panel(),
            Looks.Ribbon("Ribbon", new("T", 0, -6, 400, 80), "ResizeHeader", 36),
            Looks.Image("Plan", new("C", 0, 0, 280, 200), "editor-plan"),
            Looks.Text("WidthText", new("C", 0, 21, 210, 42), 34),
            Looks.Text("HeightText", new("C", 0, -23, 210, 42), 34),
            Less("DownsizeUpButton", -42, 140), More("ResizeUpwardButton", 42, 140),
            Less("DownsizeDownButton", -42, -140), More("ResizeDownButton", 42, -140),
            Less("DownsizeLeftButton", -186, -37), More("ResizeLeftButton", -186, 37),
            Less("DownsizeRightButton", 186, -37), More("ResizeRightButton", 186, 37),
            Looks.Ok(new("B", 0, 2)),
        },
    };

    static SceneObject More(string name, float x, float y) => Looks.Button(name, new("C", x, y, 76, 66), "orange", "plus", scale: 0.55f);
    static SceneObject Less(string name, float x, float y) => Looks.Button(name, new("C", x, y, 76, 66), "violet", "minus", scale: 0.55f);
}
