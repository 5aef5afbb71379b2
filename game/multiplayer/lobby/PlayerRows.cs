namespace Bravura.Game;

/// <summary>Fills in the little tanks of the online screens.</summary>
static class PlayerRows
{
    /// <summary>His name and his colours, in a row of the lobby or of the scoreboard.</summary>
    public static void ShowPlayer(this SceneObject row, RoomPlayer player)
    {
        row.Need<Label>("PlayersNameText").Text = player.Name;
        if (player.Colors is var (body, turret)) row.PaintTank(body, turret);
    }

    public static void PaintTank(this SceneObject widget, Color body, Color turret) =>
        (widget.Need<Picture>("TankBottom").Tint, widget.Need<Picture>("TankUpper").Tint) = (body, turret);
}
