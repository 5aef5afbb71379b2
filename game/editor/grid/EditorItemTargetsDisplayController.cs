namespace Bravura.Game;

/// <summary>Shows the links of one thing while its targets are chosen.</summary>
public class EditorItemTargetsDisplayController(LevelEditorController editor)
{
    readonly List<EditorItemsTargetPathTracer> tracers = [];

    /// <summary>In place of those shown before.</summary>
    public void ShowTargetsOf(EditorItemMetadata? record)
    {
        DisableAllTargets();
        if (record?.targetIds == null || editor.GetItemFromMetadata(record) is not { } from) return;
        foreach (int id in record.targetIds)
            if (LevelEditorController.GetMetadataItemWithId(id) is { } target && editor.GetItemFromMetadata(target) is { } to)
                tracers.Add(EditorItemsTargetPathTracer.InitNew(from, to));
    }

    public void DisableAllTargets()
    {
        foreach (var tracer in tracers) tracer.DestroyTracer();
        tracers.Clear();
    }
}
