using static Bravura.Game.EditorLooks;

namespace Bravura.Game;

// What it looks like
public partial class EditorItemSetupDialogController
{
    [Template("Templates/UI/Editor/EditorItemSetupDialog")]
    static SceneObject Dialog() => new("EditorItemSetupDialog")
    {
        new Rect("all"), new Group(), new EditorItemSetupDialogController(),
        Looks.Dim(alpha: 0.75f), // without it a drawing finger would open one dialog after the other
        new SceneObject("Panel")
        {
            new Rect("C"), Looks.Panel(),
            new SceneObject("Sections") { new Rect("C") },
            Looks.Ribbon("Ribbon", new("top/C", 0, -2, -70, 76), size: 30, label: "HeaderText"),
            Tile("DeleteButton", new("B", -186, 6, 128, 72), "red", "icon-trash", "SetupDelete", 18),
            Tile("MoveButton", new("B", -46, 6, 128, 72), "violet", "icon-move", "SetupMove", 18),
            Looks.Ok(new("B", 154, 4), "BackButton"),
        },
    };

    /// <summary>Wraps the panel around what stands in "Sections". It shrinks if the window is too low for it.</summary>
    void WrapSections()
    {
        const float Side = 32, Above = 50, Below = 64, Overhang = 80, LeastWidth = 580;
        var sections = Owner.Need("Sections");
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var rect in sections.Children.Select(section => section.Need<Rect>()))
            (low, high) = (Vector2.Min(low, rect.Position + rect.Corner), Vector2.Max(high, rect.Position + rect.Corner + rect.Size));

        var size = new Vector2(MathF.Max(high.X - low.X + 2 * Side, LeastWidth), high.Y - low.Y + Above + Below);
        var panel = Owner.Need("Panel");
        panel.Need<Rect>().SizeDelta = size;
        panel.Scale = MathF.Min(1, (Canvas.Height - 12) / (size.Y + Overhang));
        sections.Need<Rect>().Position = new Vector2(0, (Below - Above) / 2) - (low + high) / 2;
    }
}
