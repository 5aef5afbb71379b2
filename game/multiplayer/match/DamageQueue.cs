namespace Bravura.Game;

/// <summary>Gathers hits on the copy of a tank or an obstacle. Once in each sending interval, they go in one call to the game that it obeys.</summary>
public class DamageQueue(NetView view, string call)
{
    readonly List<object?> values = [];
    TimeSpan LastTimeSentData = Clock.Elapsed;

    /// <summary>The values of one hit follow those of the hit before.</summary>
    public void Add(params ReadOnlySpan<object?> hit) => values.AddRange(hit);

    /// <summary>Once a frame. True if it has sent something.</summary>
    public bool SendIfDue()
    {
        if (values.Count == 0 || Clock.Elapsed - LastTimeSentData < Session!.DataSendTimespan) return false;
        LastTimeSentData = Clock.Elapsed;
        view.CallOwner(call, [values.ToArray()]);
        values.Clear();
        return true;
    }
}
