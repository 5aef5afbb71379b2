namespace Bravura.Game;

/// <summary>A switchable thing of the level, set up from its record. Its record names those that it switches.</summary>
public abstract class ComponentWithMetadata : Component
{
    /// <summary>Belongs to the level and is never changed. It may come from anybody: sections may be missing, numbers out of bounds.</summary>
    public EditorItemMetadata metadata = null!;

    /// <summary>The same for things that are linked.</summary>
    public Color ItemColor { get; private set; }

    public virtual void Init(EditorItemMetadata metadata) => (this.metadata, ItemColor) = (metadata, metadata.Color);
    /// <summary>
    /// The whole level stands: what goes by the clock begins, all at the same time. Updates come earlier, and ask for
    /// <see cref="GameplayCommons.LevelFullyInitialized"/>.
    /// </summary>
    public virtual void Begin() { }
    public virtual void ProcessActivation() { }
    public virtual void ProcessDeactivation() { }
    /// <summary>What a switch does to the things it is linked to.</summary>
    public virtual void ProcessToggle() { }

    /// <summary>The things that this one switches, in the order in which they were built. None before the level stands.</summary>
    public List<ComponentWithMetadata> GetAffectedItems() =>
        Gameplay.ComponentWithMetadataItems.FindAll(item => item != this && item.IsAlive() && IsLinkedTo(item));

    protected bool IsLinkedTo(ComponentWithMetadata item) => metadata.targetIds?.Contains(item.metadata.id) == true;

    protected void FireToggleEvent()
    {
        foreach (var item in GetAffectedItems()) item.ProcessToggle();
    }

    /// <summary>The coloured part turns white and fades back.</summary>
    protected void Blink(SpriteRenderer part, float seconds)
    {
        Tween.KillAll(part);
        part.Tint = Color.White;
        part.TintTo(ItemColor, seconds);
    }

    /// <summary>Heard only while the thing is on screen or just outside.</summary>
    protected void Play(SoundInfo sound, float volume = 1) => Sound.PlayAt(Owner.Position, sound, volume);
}
