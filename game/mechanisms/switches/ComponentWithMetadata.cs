namespace Bravura.Game;

// TODO: switching the linked things
/// <summary>A switchable thing of the level, set up from its record. Its record names those that it switches.</summary>
public abstract class ComponentWithMetadata : Component
{
    /// <summary>Belongs to the level and is never changed.</summary>
    public EditorItemMetadata metadata = null!;

    public virtual void Init(EditorItemMetadata metadata) => this.metadata = metadata;
    public virtual void ProcessActivation() { }
    public virtual void ProcessDeactivation() { }
    /// <summary>What a switch does to the things it is linked to.</summary>
    public virtual void ProcessToggle() { }

    /// <summary>The things that this one switches, in the order in which they were built. None before the level stands.</summary>
    public List<ComponentWithMetadata> GetAffectedItems() =>
        Gameplay.ComponentWithMetadataItems.FindAll(item => item != this && item.IsAlive() && metadata.targetIds?.Contains(item.metadata.id) == true);
}
