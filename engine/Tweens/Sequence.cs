namespace Bravura.Engine;

/// <summary>Tweens one after another or at once: <c>new Sequence().Append(box.FadeTo(1, 0.3f)).Pause(2).Append(box.FadeTo(0, 0.3f))</c>.
/// It ends quietly when everything that it moves has been destroyed.</summary>
public sealed class Sequence : Tween
{
    readonly List<(float Start, Tween Tween)> steps = []; // sorted by start
    float lastAppended, shown;

    public Sequence() : base(0) => ease = Engine.Ease.Linear;

    /// <summary>After all that it holds so far.</summary>
    public Sequence Append(Tween tween)
    {
        lastAppended = duration;
        return Insert(duration, tween);
    }

    /// <summary>Together with the last one appended.</summary>
    public Sequence Join(Tween tween) => Insert(lastAppended, tween);

    public Sequence Pause(float seconds)
    {
        duration += seconds;
        return this;
    }

    public Sequence Insert(float at, Tween tween)
    {
        tween.JoinSequence();
        int place = steps.Count;
        while (place > 0 && steps[place - 1].Start > at) place--;
        steps.Insert(place, (at, tween));
        duration = MathF.Max(duration, at + tween.Length);
        return this;
    }

    /// <summary>Called at once when the sequence gets there, before the steps that follow.</summary>
    public Sequence Call(Action action) => Append(new Moment(action));

    /// <summary>Goes there at once, through all that lies between.</summary>
    public void JumpTo(float seconds)
    {
        if (Running && !Orphaned) GoTo(delay + seconds);
    }

    internal override bool Orphaned
    {
        get
        {
            bool movesAnything = false;
            foreach (var (_, tween) in steps)
            {
                if (tween is Moment) continue;
                if (!tween.Orphaned) return false;
                movesAnything = true;
            }
            return movesAnything;
        }
    }

    private protected override void Show(float part)
    {
        float now = part * duration;
        if (now < shown)
            for (int i = steps.Count - 1; i >= 0; i--)
            {
                var (start, tween) = steps[i];
                if (start <= shown + Hair && now < start + tween.Length && !tween.Orphaned) tween.GoTo(now - start);
            }
        else
            for (int i = 0; i < steps.Count && steps[i].Start <= now + Hair; i++)
            {
                var (start, tween) = steps[i];
                if (tween.Running && !tween.Orphaned) tween.GoTo(now - start);
            }
        shown = now;
    }

    sealed class Moment(Action action) : Tween(0)
    {
        internal override bool Orphaned => false;

        private protected override void Show(float part)
        {
            if (part == 1) action();
        }
    }
}
