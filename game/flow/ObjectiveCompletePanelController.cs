namespace Bravura.Game;

/// <summary>Tells that the objective which runs on across levels is reached.</summary>
public class ObjectiveCompletePanelController : Component
{
    public void Activate() { }
}
