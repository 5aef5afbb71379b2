namespace Bravura.Game;

// TODO: what is asked for, and asking
/// <summary>One page of the list of community levels, and its answer once it has arrived.</summary>
public class ListLevelsRequest
{
    public DateTime? ResultTimestamp;
    public string ResponseText = "";
}
