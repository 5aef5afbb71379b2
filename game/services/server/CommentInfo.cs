namespace Bravura.Game;

/// <summary>A comment on a community level. Its id is 0 until it is posted.</summary>
public class CommentInfo(int id, string user_id, string text, int rating, int level_id, string nickname)
{
    public int id = id;
    /// <summary>The player's own id if he is the author, else "-".</summary>
    public string user_id = user_id;
    public string text = text;
    /// <summary>The sum of all votes.</summary>
    public int rating = rating;
    public int level_id = level_id;
    public string nickname = nickname;
}
