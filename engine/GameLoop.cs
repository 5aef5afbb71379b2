namespace Bravura.Engine;

/// <summary>Advances the whole game by one frame of 1/60 s.</summary>
public static class GameLoop
{
    static readonly Queue<Action> endOfFrame = new();

    /// <summary>Runs at the end of this frame, after everything has moved, even if the scene changes then.</summary>
    public static void AtEndOfFrame(Action action) => endOfFrame.Enqueue(action);

    /// <summary>Pictures a second that the window shows, 15 to 60. The game itself keeps its pace.</summary>
    public static int TargetFrameRate { get; set => field = Math.Clamp(value, 15, 60); } = 60;

    public static void Frame()
    {
        Stage.IsFresh = false;
        Web.TellAnswers();
        Clock.NextFrame();
        Netplay.Advance();
        Life.StartWaiting();
        Taps.Handle();
        Physics.Advance(Clock.FrameLength * Clock.Scale); // each step: component steps, simulation, contacts
        Life.Updates();
        Routine.StepAll(Wait.Kind.NextFrame);
        Tweens.Advance();
        Life.LateUpdates();
        Canvas.FollowCamera();
        Routine.StepAll(Wait.Kind.EndOfFrame);
        RunEndOfFrame();
        Mixer.PassTime(Clock.FrameLength);
        Life.ClearAway();
        Stage.ChangeIfAsked();
        Controls.NextFrame();
    }

    static void RunEndOfFrame()
    {
        for (int count = endOfFrame.Count; count > 0; count--)
        {
            var action = endOfFrame.Dequeue();
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log.Error("At the end of a frame", e);
            }
        }
    }

    /// <summary>The window was minimised or came back.</summary>
    public static void TellPaused(bool paused)
    {
        Mixer.Muffled = paused;
        Life.TellApp(Calls.AppPaused, paused);
    }

    /// <summary>False while another window takes the keys.</summary>
    public static bool Focused { get; private set; } = true;

    public static void TellFocused(bool focused)
    {
        Focused = focused;
        if (!focused) Controls.ReleaseAll();
        Life.TellApp(Calls.AppFocused, focused);
    }

    /// <summary>Asks the window to close.</summary>
    public static void Quit() => Quitting = true;
    public static bool Quitting { get; private set; }

    /// <summary>True while something won is still to be paid out: the closing program first runs the game on, unseen and at full speed.</summary>
    public static Func<bool>? OwesSomething { get; set; }
    const int MostLastFrames = 600;

    /// <summary>The program ends.</summary>
    public static void TellClosing()
    {
        TellPaused(true); // a phone does the same before it ends a program
        for (int frame = 0; frame < MostLastFrames && OwesSomething?.Invoke() == true; frame++) Frame();
        Web.TellClosing();
        Netplay.Disconnect(); // else the other players would notice only seconds later
        Preferences.Save(); // usually the end of a frame does it, but no frame follows
    }

    /// <summary>Forgets everything, as if the program had just started, for the first time or with the files it has. For tests.</summary>
    public static void Reset(int seed = 1, bool keepFiles = false)
    {
        Log.Reset();
        Netplay.Reset();
        Stage.Reset();
        endOfFrame.Clear();
        Quitting = false;
        Focused = true;
        TargetFrameRate = 60;
        OwesSomething = null;
        Life.Reset();
        Canvas.Reset();
        Taps.Reset();
        TextInput.Reset();
        Routine.Reset();
        Tweens.Reset();
        Mixer.Reset();
        Physics.Reset();
        Drawing.Reset();
        Clock.Reset();
        Dice.Seed(seed);
        Controls.Reset();
        Web.Reset();
        if (!keepFiles) HomeServer.Reset();
        if (keepFiles) Preferences.Reset();
        else DataFolder.Reset();
    }
}
