namespace Bravura.Game;

// Saving and loading the game
public partial class GlobalCommons
{
    public static bool ReportPlayersProfileOnInit;
    public bool FirstGameLaunch;
    public TimeSpan? timespanSinceLastSave;
    public static int TotalSecondsPlaying => instance.globalGameStats.RealTimeSpentSec + (int)Clock.UnscaledTime;

    public void LoadGame() { }
    public void SaveGame() { }
    public void InitStartupProfileValues() { }
}
