namespace Bravura.Engine;

/// <summary>Fades all below it at once and may keep taps from it.</summary>
public sealed class Group : Component
{
    public float Alpha { get; set; } = 1;
    /// <summary>Without it, buttons below take taps but do nothing.</summary>
    public bool Interactable { get; set; } = true;
    /// <summary>Without it, taps pass through all below.</summary>
    public bool BlocksTaps { get; set; } = true;

    /// <summary>Do all groups above let an object act?</summary>
    internal static bool Lets(SceneObject it)
    {
        for (var at = it; at != null; at = at.Parent)
            if (at.Get<Group>() is { Enabled: true, Interactable: false }) return false;
        return true;
    }
}
