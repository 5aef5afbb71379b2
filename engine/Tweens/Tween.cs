namespace Bravura.Engine;

/// <summary>Changes a value over time. It begins with the next tween step or after its delay, from the value then; set it up in one go:
/// <c>label.FadeTo(0, 0.3f).Delay(1).Then(Owner.Destroy);</c> With 0 seconds it applies at once.</summary>
public abstract class Tween
{
    /// <summary>Far less than a frame: sums of frame times miss the exact end by a hair.</summary>
    protected const float Hair = 1e-4f;

    private protected float duration; // of one round
    private protected Ease ease = Engine.Ease.OutQuad;
    private protected float delay;
    float time;
    int rounds = 1, round;
    bool unscaled, yoyo, begun, killed;
    Action? started, completed;

    private protected Tween(float seconds)
    {
        duration = MathF.Max(seconds, 0);
        Tweens.Add(this);
    }

    public bool Running => !killed && !Over;
    /// <summary>Seconds from the call to its end; an endless one counts a single round.</summary>
    public float Length => delay + duration * Math.Max(rounds, 1);
    /// <summary>Seconds since it began to move.</summary>
    public float Elapsed => MathF.Max(time - delay, 0);

    internal bool Over { get; private set; }
    internal bool InSequence { get; private set; }

    /// <summary>What <see cref="KillAll"/> knows it by.</summary>
    internal virtual object? Target => null;
    /// <summary>What it moves has been destroyed.</summary>
    internal abstract bool Orphaned { get; }

    public Tween Ease(Ease ease)
    {
        this.ease = ease;
        return this;
    }

    public Tween Delay(float seconds)
    {
        delay = MathF.Max(seconds, 0);
        if (delay > 0) StartsLater();
        return this;
    }

    /// <summary>Runs on while the game is paused or slowed down. In a sequence, only the sequence's own setting counts.</summary>
    public Tween Unscaled(bool unscaled = true)
    {
        this.unscaled = unscaled;
        return this;
    }

    /// <summary>Called at the end of the frame in which it begins to move, after its delay.</summary>
    public Tween OnStart(Action action)
    {
        started += action;
        return this;
    }

    /// <summary>Called at the end of the frame in which it completes, even if the scene changes then.</summary>
    public Tween Then(Action action)
    {
        completed += action;
        return this;
    }

    /// <summary>Makes so many rounds (-1: for ever), back and forth if asked.</summary>
    public Tween Loop(int times, bool yoyo = false)
    {
        (rounds, this.yoyo) = (times, yoyo);
        return this;
    }

    /// <summary>Ends it where it is and calls nobody, or completes it: puts it at its end and calls back. An endless one just stops.</summary>
    public void Kill(bool complete = false)
    {
        if (!Running) return;
        killed = true;
        if (complete && rounds >= 0 && !Orphaned) GoTo(Length);
        else started = completed = null;
    }

    /// <summary>
    /// Ends all tweens of a target: the component or object that they were asked of. A picture's fade and its object's
    /// slide have two targets; a rectangle and its object are one. Tweens in a sequence end with the sequence.
    /// </summary>
    public static void KillAll(object target, bool complete = false) => Tweens.KillAll(target, complete);

    /// <summary>Any number, from its value now. The target is what <see cref="KillAll"/> knows it by; if it dies, the tween ends quietly.</summary>
    public static Tween Value(object target, Func<float> get, Action<float> set, float to, float seconds) =>
        new ValueTween<(Func<float> Get, Action<float> Set)>(target, (get, set), static it => new(it.Get()),
            static (it, value) => it.Set(value.X), new(to), seconds);

    public static Tween Value(object target, Action<float> set, float from, float to, float seconds) =>
        new ValueTween<(float From, Action<float> Set)>(target, (from, set), static it => new(it.From),
            static (it, value) => it.Set(value.X), new(to), seconds);

    internal void Advance()
    {
        float step = unscaled ? Clock.UnscaledDelta : Clock.Delta;
        if (step == 0 && Length > 0) return;
        if (Orphaned) killed = true;
        else GoTo(time + step);
    }

    /// <summary>Puts it into its state at this time, which includes the delay; forwards or backwards.</summary>
    internal void GoTo(float seconds)
    {
        time = seconds;
        float moving = time - delay;
        if (!begun)
        {
            if (moving < -Hair) return;
            begun = true;
            Begin();
            if (started != null) GameLoop.AtEndOfFrame(started);
        }
        bool over = rounds >= 0 && moving >= duration * rounds - Hair;
        int now = over ? Math.Max(rounds - 1, 0) : duration > 0 ? Math.Max((int)(moving / duration), 0) : 0;
        if (now > round) Show(EndOf(round)); // no round is left unfinished between two frames
        round = now;
        Show(over ? EndOf(now) : PartOf(now, moving));
        if (over && !Over && completed != null) GameLoop.AtEndOfFrame(completed);
        Over = over;
    }

    bool GoesBack(int round) => yoyo && round % 2 == 1;
    float EndOf(int round) => GoesBack(round) ? 0 : 1;

    float PartOf(int round, float moving)
    {
        if (moving <= 0 || duration == 0) return 0;
        float part = moving / duration - round;
        return GoesBack(round) ? 1 - part : part;
    }

    internal void JoinSequence()
    {
        InSequence = true;
        StartsLater();
    }

    /// <summary>Takes note of the value it starts from.</summary>
    private protected virtual void Begin() { }
    /// <summary>Shows this share of a round.</summary>
    private protected abstract void Show(float part);
    /// <summary>It got a delay or joined a sequence. A tween of 0 seconds has set its value when it was made: it takes that back.</summary>
    private protected virtual void StartsLater() { }
}
