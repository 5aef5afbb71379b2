namespace Bravura.Game;

/// <summary>A community level in a list of the game server, or among the favourites.</summary>
public class UserLevelInfo
{
    public int id;
    public string nickname = "", level_name = "";
    public int app_version;

    public void CutNames() => (nickname, level_name) = (nickname.CutTo(Wire.LongestLevelName), level_name.CutTo(Wire.LongestLevelName));
}
