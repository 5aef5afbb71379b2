namespace Bravura.Game;

/// <summary>One page of the list of community levels, and its answer once it has arrived.</summary>
public class ListLevelsRequest
{
    public DateTime? ResultTimestamp;
    public string ResponseText = "";
}
