namespace Bravura.Engine;

/// <summary>All times of the game. It advances in frames of 1/60 s, its physics in steps of 0.02 s of game time.</summary>
public static class Clock
{
    public const float FrameLength = 1 / 60f;
    public const float UsualPhysicsStep = 0.02f;

    /// <summary>Seconds of game time. A new scene does not reset it: whoever shortens it for one scene must put it back.</summary>
    public static float PhysicsStep
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            field = value;
            foreach (var body in Simulation.Bodies) body.ApplyDrag();
        }
    } = UsualPhysicsStep;

    /// <summary>How fast the game runs: 1 is normal, 0 stands still.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Game time since the last frame; in a physics step, the length of the step.</summary>
    public static float Delta => InPhysics ? PhysicsStep : FrameLength * Scale;
    /// <summary>Time since the last frame, whatever the scale.</summary>
    public static float UnscaledDelta => InPhysics ? PhysicsStep : FrameLength;

    /// <summary>Game time, only to measure spans within a scene: a new scene may set it back. In a physics step, the time of that step.</summary>
    public static float Time => (float)((InPhysics ? ExactPhysicsTime : ExactTime) - zero);
    public static float PhysicsTime => (float)(ExactPhysicsTime - zero);
    /// <summary>Seconds since the program started, whatever the scale. Each frame counts as 1/60 s, however long it really took.</summary>
    public static double UnscaledTime => ExactUnscaledTime;
    /// <summary>Game time since the scene began.</summary>
    public static float SceneTime => (float)(ExactTime - sceneStart);
    public static int FrameNumber { get; private set; }
    public static bool InPhysics { get; internal set; }

    /// <summary>The system's clock, replaceable in tests.</summary>
    public static TimeProvider Wall { get; set; } = TimeProvider.System;
    /// <summary>Date and time of day. They jump when summer time begins or ends, and when somebody sets the clock.</summary>
    public static DateTime Now => Wall.GetLocalNow().DateTime;
    /// <summary>To tell how long ago something was in this run: real time, which never jumps, whatever the game and the date do.</summary>
    public static TimeSpan Elapsed => Wall.GetElapsedTime(0);

    internal static double ExactTime, ExactUnscaledTime, ExactPhysicsTime;
    static double sceneStart;

    // Game time is handed out as a float, which after a day is too coarse for the pause between two shots. So each new scene sets it back
    // to this many seconds at most; no rule looks back farther.
    const double MostAtSceneStart = 1000;
    static double zero;

    internal static void NextFrame()
    {
        FrameNumber++;
        ExactTime += FrameLength * (double)Scale;
        ExactUnscaledTime += FrameLength;
    }

    internal static void SceneBegins()
    {
        sceneStart = ExactTime;
        zero = Math.Max(zero, ExactTime - MostAtSceneStart);
    }

    internal static void Reset()
    {
        ExactTime = 0;
        ExactUnscaledTime = 0;
        ExactPhysicsTime = 0;
        sceneStart = 0;
        zero = 0;
        Scale = 1;
        FrameNumber = 0;
        InPhysics = false;
        Wall = TimeProvider.System;
        PhysicsStep = UsualPhysicsStep;
    }
}
