namespace Bravura.Game;

/// <summary>The time that is left of an online match.</summary>
public class MultiplayerMatchTimerTextController : Component
{
    Label text = null!;
    int shownSeconds = -1;

    /// <summary>For the display of every level, left of the lag sign.</summary>
    public static SceneObject New()
    {
        var timer = Looks.Text("MatchTimerText", new("TR/R", -178, -38, 110, 42), 34, alignX: 1);
        timer.Add(new MultiplayerMatchTimerTextController());
        return timer;
    }

    protected override void Started()
    {
        text = Owner.Need<Label>();
        text.Alpha = 0;
        if (Mode != GameplayMode.SkirmishLevel) Owner.Destroy();
    }

    protected override void Update()
    {
        if (Session is not { IsUnderWay: true } match) return;
        if (shownSeconds < 0) text.FadeTo(1, 0.5f);
        var left = match.GetMatchTimeLeft();
        if (shownSeconds == (int)left.TotalSeconds) return;
        shownSeconds = (int)left.TotalSeconds;
        text.Text = $"{left.Minutes:00}:{left.Seconds:00}";
    }
}
