namespace Bravura.Game;

/// <summary>A switchable thing of the level, set up from an item record.</summary>
public abstract class ComponentWithMetadata : Component
{
    public EditorItemMetadata? editorItemMetadata;
    public virtual void Init(EditorItemMetadata metadata) => editorItemMetadata = metadata;
    public virtual void ProcessActivate() { }
    public virtual void ProcessDeactivate() { }
    public virtual void ProcessToggle() { }
}
