namespace Bravura.Game;

/// <summary>Counts what is destroyed in one go.</summary>
public class ComboController
{
    public void Kick(bool networkKillCombo) { }
}
