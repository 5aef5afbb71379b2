namespace Bravura.Game;

/// <summary>The profile holds the fixed sticks in pixels. This fits them anew when the window's size changes, also between two runs.</summary>
public class PadCentersKeeper
{
    const string WidthKey = "padsWindowWidth", HeightKey = "padsWindowHeight";

    /// <summary>Fitting always starts from what the player chose, so that rounding never adds up.</summary>
    PadCenters chosen;
    /// <summary>As the profile was left.</summary>
    PadCenters fitted;

    /// <summary>After the saved game is loaded.</summary>
    public PadCentersKeeper()
    {
        Vector2 last = new(Preferences.GetInt(WidthKey), Preferences.GetInt(HeightKey));
        bool known = last is { X: > 0, Y: > 0 } && Profile.StaticMovementPadPositionX >= 0;
        chosen = fitted = PadCenters.Stored(known ? last : Screen.Size);
        Fit();
    }

    /// <summary>Whether the window has another size than before.</summary>
    public bool Fit()
    {
        if (fitted.Window == Screen.Size) return false;
        if (PadCenters.Stored(fitted.Window) is var stored && stored != fitted) chosen = stored;
        chosen.FittedTo(Screen.Size).Store();
        fitted = PadCenters.Stored(Screen.Size);
        return true;
    }

    /// <summary>Called whenever the game is saved: stores the window's size that the profile's pixels are meant for.</summary>
    public void NoteWindow()
    {
        Preferences.Set(WidthKey, (int)fitted.Window.X);
        Preferences.Set(HeightKey, (int)fitted.Window.Y);
    }
}
