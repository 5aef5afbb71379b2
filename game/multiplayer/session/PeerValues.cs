namespace Bravura.Game;

/// <summary>Reads what other games have written, which may be anything.</summary>
public static class PeerValues
{
    public const int LongestName = 20; // characters

    extension(RoomPlayer player)
    {
        /// <summary>Fit for a plain label.</summary>
        public string Name => OneLine(player.Nickname, LongestName);

        /// <summary>None unless he has told both.</summary>
        public (Color Body, Color Turret)? Colors =>
            Paint(player[NetplayMultiplayerController.PlayerPropsKey_BodyColor]) is { } body
            && Paint(player[NetplayMultiplayerController.PlayerPropsKey_TurretColor]) is { } turret ? (body, turret) : null;
    }

    /// <summary>Six digits only: with eight, a tank could be as clear as glass.</summary>
    static Color? Paint(object? value) => value is string { Length: 7 } text && Color.TryParse(text, out var color) ? color : null;

    /// <summary>Without line breaks and other control characters.</summary>
    public static string OneLine(string text, int longest) =>
        string.Concat(text.CutTo(longest).ReplaceLineEndings(" ").Select(c => char.IsControl(c) ? ' ' : c));

    /// <summary>None unless the value is such a record in JSON.</summary>
    public static T? AsRecord<T>(this object? value) where T : class
    {
        try
        {
            return value is string text ? Json.ReadWhole<T>(text) : null;
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
    }
}
