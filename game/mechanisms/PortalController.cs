namespace Bravura.Game;

/// <summary>One end of a pair that carries tanks to the other.</summary>
public class PortalController : Component
{
    public void Initialize(char itemCharacter) { }
}
