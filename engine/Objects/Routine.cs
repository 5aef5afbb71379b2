namespace Bravura.Engine;

/// <summary>What a routine waits for before its next step. <c>default</c> is the next frame.</summary>
public readonly struct Wait
{
    internal enum Kind { NextFrame, Seconds, RealSeconds, EndOfFrame, Until }

    internal Kind Of { get; private init; }
    internal float Length { get; private init; }
    internal Func<bool>? Condition { get; private init; }

    public static Wait NextFrame => default;
    /// <summary>Game time, which stands still while the game is paused.</summary>
    public static Wait Seconds(float seconds) => new() { Of = Kind.Seconds, Length = seconds };
    /// <summary>Time that runs on while the game is paused or slowed down.</summary>
    public static Wait RealSeconds(float seconds) => new() { Of = Kind.RealSeconds, Length = seconds };
    public static Wait EndOfFrame => new() { Of = Kind.EndOfFrame };
    public static Wait Until(Func<bool> condition) => new() { Of = Kind.Until, Condition = condition };
}

/// <summary>Steps that run over many frames. Start one with <see cref="Component.StartRoutine"/>.</summary>
public sealed class Routine
{
    static readonly List<Routine> running = [];

    readonly IEnumerator<Wait> steps;
    readonly Component? component;
    readonly bool evenInactive;
    Wait wait;
    double due;

    public bool Running { get; private set; } = true;

    Routine(IEnumerator<Wait> steps, Component? component, bool evenInactive)
    {
        this.steps = steps;
        this.component = component;
        this.evenInactive = evenInactive;
    }

    /// <summary>Without a component it runs on when the scene changes, and its steps must be able to bear that.</summary>
    public static Routine Start(IEnumerator<Wait> steps, Component? component = null, bool evenInactive = false)
    {
        var routine = new Routine(steps, component, evenInactive);
        component?.KeepRoutine(routine);
        routine.Step();
        if (routine.Running) running.Add(routine);
        return routine;
    }

    /// <summary>Calls the action later, even if the scene has changed by then.</summary>
    public static Routine After(float seconds, Action action, bool unscaled = false) => Start(Delayed(seconds, action, unscaled));

    internal static IEnumerator<Wait> Delayed(float seconds, Action action, bool unscaled)
    {
        yield return unscaled ? Wait.RealSeconds(seconds) : Wait.Seconds(seconds);
        action();
    }

    public void Stop() => Running = false;

    void Step(Wait.Kind? moment = null)
    {
        try
        {
            if (moment is { } now && !Due(now)) return;
            if (!steps.MoveNext())
            {
                Running = false;
                return;
            }
        }
        catch (Exception e)
        {
            Log.Error($"A routine of {component?.GetType().Name ?? "the game"}", e);
            Running = false;
            return;
        }
        wait = steps.Current;
        due = wait.Of switch
        {
            Wait.Kind.Seconds => Clock.ExactTime + wait.Length,
            Wait.Kind.RealSeconds => Clock.ExactUnscaledTime + wait.Length,
            _ => Clock.FrameNumber + 1,
        };
    }

    bool Due(Wait.Kind moment) => wait.Of switch
    {
        Wait.Kind.EndOfFrame => moment == Wait.Kind.EndOfFrame,
        _ when moment != Wait.Kind.NextFrame => false,
        Wait.Kind.Seconds => Clock.ExactTime >= due - 1e-6,
        Wait.Kind.RealSeconds => Clock.ExactUnscaledTime >= due - 1e-6,
        Wait.Kind.Until => wait.Condition!(),
        _ => Clock.FrameNumber >= due,
    };

    bool Ended => component != null && (!component.IsAlive() || !component.Owner.ActiveInScene && !evenInactive);

    internal static void StepAll(Wait.Kind moment)
    {
        int count = running.Count; // those that start meanwhile have had their first step
        for (int i = 0; i < count; i++)
        {
            var routine = running[i];
            if (routine.Ended) routine.Running = false;
            if (routine.Running) routine.Step(moment);
        }
        if (moment == Wait.Kind.EndOfFrame) running.RemoveAll(static routine => !routine.Running);
    }

    internal static void Reset() => running.Clear();
}
