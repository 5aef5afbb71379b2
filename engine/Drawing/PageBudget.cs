namespace Bravura.Engine;

/// <summary>
/// Tells when pages of painted things are to be thrown away. Painting anew what is still seen takes several frames' time, so it waits
/// for the next scene, which begins behind a fade.
/// </summary>
/// <param name="usual">Pages on a screen of 720 lines. A larger one gets more.</param>
sealed class PageBudget(int usual)
{
    int? needed; // pages that the first frame filled after all had been thrown away

    /// <summary>Ask before each frame. Within a scene, painting ever new things uses it up; merely showing many does not.</summary>
    public bool IsSpent(int pages, bool newScene)
    {
        if (pages > 0) needed ??= pages;
        float budget = usual * Math.Max(1, Screen.Height / 720);
        return pages >= (newScene ? budget : needed + 2 * budget);
    }

    /// <summary>The pages were thrown away.</summary>
    public void Renew() => needed = null;
}
