namespace Bravura.Engine;

/// <summary>Moves up to four numbers of something. The functions are static, so that a tween is a single small object.</summary>
class ValueTween<T> : Tween
{
    readonly object target;
    readonly T it;
    readonly Component? component; // "it", if that is a component
    readonly Func<T, Vector4> read;
    readonly Action<T, Vector4> write;
    bool appliedAtOnce;

    private protected Vector4 From, To;

    public ValueTween(object target, T it, Func<T, Vector4> read, Action<T, Vector4> write, Vector4 to, float seconds) : base(seconds)
    {
        this.target = Tweens.TargetOf(target);
        this.it = it;
        component = it as Component;
        this.read = read;
        this.write = write;
        To = to;
        if (duration > 0 || Orphaned) return;
        Begin();
        Show(1);
        appliedAtOnce = true;
    }

    internal override object Target => target;

    internal override bool Orphaned => IsGone(target) || component != null && !component.IsAlive();

    static bool IsGone(object target) => target switch
    {
        SceneObject thing => thing.Dead,
        Component component => !component.IsAlive(),
        _ => false,
    };

    private protected override void StartsLater()
    {
        if (!appliedAtOnce) return;
        appliedAtOnce = false;
        Show(0);
    }

    private protected override void Begin()
    {
        if (!appliedAtOnce) From = read(it);
    }

    private protected override void Show(float part)
    {
        if (!appliedAtOnce) write(it, part <= 0 ? From : part >= 1 ? End : At(part));
    }

    private protected virtual Vector4 End => To;
    private protected virtual Vector4 At(float part) => From + (To - From) * Easing.At(ease, part);
}

/// <summary>Turns about z, the short way.</summary>
sealed class Turn(SceneObject it, float to, float seconds)
    : ValueTween<SceneObject>(it, it, static it => new(it.LocalRotation), static (it, angle) => it.LocalRotation = angle.X, new(to), seconds)
{
    private protected override void Begin()
    {
        base.Begin();
        To = new(From.X + Angles.Between(From.X, To.X));
    }
}

/// <summary>Swings out by the punch, then to and fro, ever less and slower, and settles on the old value.</summary>
sealed class Punch<T>(T it, Func<T, Vector4> read, Action<T, Vector4> write, Vector4 by, float seconds, int vibrato, float elasticity)
    : ValueTween<T>(it, it, read, write, default, seconds) where T : class
{
    readonly float strokes = MathF.Max(2, MathF.Floor(vibrato * seconds)); // out, back, out...; vibrato is strokes a second

    private protected override Vector4 End => From;

    private protected override Vector4 At(float part)
    {
        float stroke = strokes * part * (2 - part);
        float swing = MathF.Sin(stroke * MathF.PI / 2);
        if (swing < 0) swing *= elasticity; // beyond the old value
        if (stroke > 1) swing *= (strokes - stroke) / (strokes - 1);
        return From + by * swing;
    }
}

/// <summary>Jolts to and fro in directions that differ by chance, and settles on the old value.</summary>
sealed class Shake(Rect it, float seconds, float strength, int vibrato, float randomness, bool fading)
    : ValueTween<Rect>(it, it, static it => new(it.Position, 0, 0), static (it, at) => it.Position = new(at.X, at.Y), default, seconds)
{
    readonly int jolts = Math.Max(2, (int)(vibrato * seconds)); // the last one leads back
    int jolt = -1;
    float direction;
    Vector2 last, next;

    private protected override Vector4 End => From;

    private protected override Vector4 At(float part)
    {
        float at = part * jolts;
        while (jolt < (int)at)
        {
            jolt++;
            last = next;
            direction = jolt == 0 ? Dice.Range(0f, 360f) : direction + 180 + Dice.Range(-randomness, randomness);
            next = jolt == jolts - 1 ? default : Angles.Direction(direction) * strength * (fading ? 1 - jolt / (float)jolts : 1);
        }
        return From + new Vector4(Vector2.Lerp(last, next, Easing.At(Engine.Ease.OutQuad, at - jolt)), 0, 0);
    }
}
