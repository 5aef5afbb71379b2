namespace Bravura.Engine;

public enum Ease
{
    Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint, InCirc, OutCirc, InOutCirc, InBounce, OutBounce, InOutBounce,
}

/// <summary>A value on its way. It runs from the next tween step on; set it up in one go:
/// <c>label.FadeTo(0, 0.3f).Delay(1).Then(Owner.Destroy);</c></summary>
public class Tween
{
    public bool Running => false;

    public Tween Ease(Ease ease) => this;
    public Tween Delay(float seconds) => this;
    /// <summary>Runs on while the game is paused or slowed down.</summary>
    public Tween Unscaled(bool unscaled = true) => this;
    /// <summary>Called when it begins to move, after its delay.</summary>
    public Tween OnStart(Action action) => this;
    public Tween OnUpdate(Action action) => this;
    /// <summary>Called at the end of the frame in which it completes, even if the scene has changed.</summary>
    public Tween Then(Action action) => this;
    /// <summary>Repeats so often (-1: for ever), back and forth if asked.</summary>
    public Tween Loop(int times, bool yoyo = false) => this;

    public void Kill(bool complete = false) { }

    /// <summary>Ends all tweens of a target: the component or object that they were asked of. Completing puts them at their end and calls back.</summary>
    public static void KillAll(object target, bool complete = false) { }

    /// <summary>Any number, from its value now. The target is what <see cref="KillAll"/> knows it by; if it dies, the tween ends quietly.</summary>
    public static Tween Value(object target, Func<float> get, Action<float> set, float to, float seconds) => new();
    public static Tween Value(object target, Action<float> set, float from, float to, float seconds) => new();
}

/// <summary>Tweens one after another or at once.</summary>
public sealed class Sequence : Tween
{
    /// <summary>After all that it holds so far.</summary>
    public Sequence Append(Tween tween) => this;
    /// <summary>Together with the last one appended.</summary>
    public Sequence Join(Tween tween) => this;
    public Sequence Pause(float seconds) => this;
    public Sequence Insert(float at, Tween tween) => this;
    public Sequence Call(Action action) => this;
    public void JumpTo(float seconds) { }
}

/// <summary>What can be tweened.</summary>
public static class TweenExtensions
{
    public static Tween MoveTo(this SceneObject it, Vector3 to, float seconds) => new();
    public static Tween MoveLocalTo(this SceneObject it, Vector3 to, float seconds) => new();
    public static Tween ScaleTo(this SceneObject it, float to, float seconds) => new();
    public static Tween ScaleTo(this SceneObject it, Vector3 to, float seconds) => new();
    /// <summary>About z, the short way.</summary>
    public static Tween TurnTo(this SceneObject it, float degrees, float seconds) => new();
    public static Tween PunchScale(this SceneObject it, Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) => new();
    public static Tween PunchRotation(this SceneObject it, float degrees, float seconds, int vibrato = 10, float elasticity = 1) => new();
    public static Tween FadeTo(this Renderer it, float alpha, float seconds) => new();
    public static Tween TintTo(this Renderer it, Color to, float seconds) => new();
    public static Tween VolumeTo(this AudioSource it, float to, float seconds) => new();

    public static Tween FadeTo(this Widget it, float alpha, float seconds) => new();
    public static Tween TintTo(this Widget it, Color to, float seconds) => new();
    public static Tween MoveTo(this Rect it, Vector2 anchored, float seconds) => new();
    public static Tween MoveXTo(this Rect it, float x, float seconds) => new();
    public static Tween MoveYTo(this Rect it, float y, float seconds) => new();
    public static Tween Shake(this Rect it, float seconds, float strength, int vibrato = 10, float randomness = 90, bool fading = true) => new();
}
