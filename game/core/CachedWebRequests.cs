namespace Bravura.Game;

/// <summary>Keeps lists of community levels for some minutes, so that going back a page asks nobody.</summary>
public class CachedWebRequests
{
    public List<ListLevelsRequest> CachedListLevelsRequests = [];

    public void UpdateCachedRequests()
    {
        if (CachedListLevelsRequests.Count == 0) return;
        // Both limits hold: an answer goes when the shorter one has passed.
        var limit = TimeSpan.FromMinutes(Math.Min(GlobalCommons.LEVELSCACHE_WITHRESULT_EXPIRATION_TIMEOUT_MIN, GlobalCommons.LEVELSCACHE_NORESULT_EXPIRATION_TIMEOUT_MIN));
        int dropped = CachedListLevelsRequests.RemoveAll(request => request.ResultTimestamp + limit < Clock.Now);
        if (dropped > 0) DebugHelper.Log("Cache result expired or failed...");
    }

    public void FlushCache() => CachedListLevelsRequests = [];
}
