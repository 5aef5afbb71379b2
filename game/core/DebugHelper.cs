namespace Bravura.Game;

/// <summary>The log for those who work on the game. Players' games stay silent.</summary>
public static class DebugHelper
{
    const string MakersPlayerId = "DMAKER2345";

    public static void Log(string message)
    {
        if (GlobalCommons.IsDevMode || GlobalCommons.instance?.globalGameStats?.PlayerID == MakersPlayerId) Engine.Log.Info(message);
    }
}
