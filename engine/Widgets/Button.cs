namespace Bravura.Engine;

/// <summary>Acts when a finger is pressed and lifted on its object's widgets or on those below it.</summary>
public sealed class Button : Component
{
    public Button() { }
    public Button(Action clicked) => Clicked += clicked;

    public bool Interactable { get; set; } = true;
    /// <summary>These click it too, whenever a tap on its middle would.</summary>
    public List<Key> Keys { get; } = [];
    /// <summary>A finger that began on it is still down and over it.</summary>
    public bool Pressed { get; internal set; }
    public event Action? Clicked;

    /// <summary>Forgets all that it did when clicked.</summary>
    public void ClearClicks() => Clicked = null;

    /// <summary>Acts as a tap does: not while it, or a group above it, is switched off.</summary>
    public void Click()
    {
        if (!Running || !Interactable || !Group.Lets(Owner)) return;
        try
        {
            Clicked?.Invoke();
        }
        catch (Exception e)
        {
            Log.Error($"A click on {Owner.Path}", e);
        }
    }
}
