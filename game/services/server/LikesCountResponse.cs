namespace Bravura.Game;

/// <summary>How many players like a level.</summary>
public class LikesCountResponse
{
    public int likescount;
}
