namespace Bravura.Game;

/// <summary>The player's favourite community levels, the oldest first.</summary>
public class UserLevelsSaveData
{
    public List<UserLevelInfo> FavoriteLevels = [];
}
