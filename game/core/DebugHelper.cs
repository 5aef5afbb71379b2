namespace Bravura.Game;

/// <summary>A log for developers. In players' games it writes nothing.</summary>
public static class DebugHelper
{
    const string MakersPlayerId = "DMAKER2345";

    public static void Log(string message)
    {
        if (GlobalCommons.IsDevMode || GlobalCommons.instance?.globalGameStats?.PlayerID == MakersPlayerId) Engine.Log.Info(message);
    }
}
