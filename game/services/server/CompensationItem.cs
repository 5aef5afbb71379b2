namespace Bravura.Game;

/// <summary>A gift from whoever runs the game server.</summary>
public class CompensationItem
{
    public string item_id = "", item_count = "";
}
