namespace Bravura.Game;

/// <summary>Keeps lists of community levels for some minutes, so that going back a page asks nobody.</summary>
public class CachedWebRequests
{
    public List<ListLevelsRequest> CachedListLevelsRequests = [];

    /// <summary>Two settings limit how long an answer is kept. The shorter one applies.</summary>
    static TimeSpan Lifetime => TimeSpan.FromMinutes(
        Math.Min(GlobalCommons.LEVELSCACHE_WITHRESULT_EXPIRATION_TIMEOUT_MIN, GlobalCommons.LEVELSCACHE_NORESULT_EXPIRATION_TIMEOUT_MIN));

    /// <summary>Once a frame.</summary>
    public void UpdateCachedRequests()
    {
        int dropped = CachedListLevelsRequests.RemoveAll(static request => request.ResultTimestamp + Lifetime < Clock.Elapsed);
        if (dropped > 0) DebugHelper.Log("Cache result expired or failed...");
    }

    public void FlushCache() => CachedListLevelsRequests = [];
}
