namespace Bravura.Game;

/// <summary>How the player has voted on comments. Only this device knows; a withdrawn vote is not kept.</summary>
public class UserRatingsSaveData
{
    public List<UserRating> Ratings = [];

    /// <summary>1, -1, or 0 for none.</summary>
    public int VoteOn(int commentId) => Find(commentId)?.Rating ?? 0;

    public void SetVote(int commentId, int vote)
    {
        if (vote == 0) Ratings.RemoveAll(it => it.CommentId == commentId);
        else if (Find(commentId) is { } earlier) earlier.Rating = vote;
        else Ratings.Add(new() { Rating = vote, CommentId = commentId });
    }

    UserRating? Find(int commentId) => Ratings.Find(it => it.CommentId == commentId);
}

public class UserRating
{
    public int Rating, CommentId;
}
