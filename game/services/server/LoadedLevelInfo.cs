namespace Bravura.Game;

/// <summary>A community level as the game server sends it.</summary>
public class LoadedLevelInfo
{
    public int id;
    /// <summary>The packed level, just as its author sent it.</summary>
    public string data = "";
    public string nickname = "", level_name = "";
    public int play_count, win_count;
    /// <summary>The player's own id if he is the author, else "-".</summary>
    public string user_id = "";

    public void CutNames() => (nickname, level_name) = (nickname.CutTo(Wire.LongestLevelName), level_name.CutTo(Wire.LongestLevelName));
}
