namespace Bravura.Game;

/// <summary>
/// Makes what a map's cells hold for all games together: walls that break, crates, barrels and item spawners. That is the master's work.
/// The others keep a list of it, for he may be lost before he has done.
/// </summary>
public sealed class RoomBuilder
{
    readonly List<(string Template, Vector3 Place)> leftToMaster = [];
    readonly HashSet<Vector3> made = []; // also where it has been destroyed since

    /// <summary>None unless this game is the master, and no master before it has made it.</summary>
    public SceneObject? Make(string template, Vector3 place)
    {
        if (Netplay.IsMaster) return made.Add(place) ? Netplay.Spawn(template, place, ofRoom: true) : null;
        leftToMaster.Add((template, place));
        return null;
    }

    /// <summary>A thing of the room has come from another game.</summary>
    public void NoteMade(Vector3 place) => made.Add(place);

    /// <summary>For a new master.</summary>
    public void MakeWhatIsMissing()
    {
        foreach (var (template, place) in leftToMaster.ToArray()) Make(template, place);
    }
}
