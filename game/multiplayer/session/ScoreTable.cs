namespace Bravura.Game;

/// <summary>The kills of a match, in no order of rank. The master keeps it in the room.</summary>
public class ScoreTable
{
    /// <summary>More cannot be true.</summary>
    public const int HighestScore = 99_999;

    public List<ScoreTableRecord> ScoreRecords = [];

    /// <summary>This player's record. It is added if there is none.</summary>
    public ScoreTableRecord RecordOf(RoomPlayer player)
    {
        if (ScoreRecords.Find(record => record.PlayerId == player.UserId) is { } known) return known;
        ScoreRecords.Add(new() { PlayerId = player.UserId });
        return ScoreRecords[^1];
    }
}

public class ScoreTableRecord
{
    /// <summary>His <see cref="RoomPlayer.UserId"/>.</summary>
    public string PlayerId = "";
    public int Score;
}
