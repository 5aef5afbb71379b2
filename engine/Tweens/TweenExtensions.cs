namespace Bravura.Engine;

/// <summary>What can be tweened. For any other number there is <see cref="Tween.Value(object, Func{float}, Action{float}, float, float)"/>.</summary>
public static class TweenExtensions
{
    static Tween New<T>(T it, Func<T, Vector4> read, Action<T, Vector4> write, Vector4 to, float seconds) where T : class =>
        new ValueTween<T>(it, it, read, write, to, seconds);

    // --- objects ---

    public static Tween MoveTo(this SceneObject it, Vector3 to, float seconds) =>
        New(it, static it => new(it.Position, 0), static (it, at) => it.Position = at.AsVector3(), new(to, 0), seconds);

    public static Tween ScaleTo(this SceneObject it, float to, float seconds) => it.ScaleTo(new Vector3(to), seconds);

    public static Tween ScaleTo(this SceneObject it, Vector3 to, float seconds) =>
        New(it, static it => new(it.LocalScale, 0), static (it, scale) => it.LocalScale = scale.AsVector3(), new(to, 0), seconds);

    /// <summary>About z relative to its parent, the short way.</summary>
    public static Tween TurnTo(this SceneObject it, float degrees, float seconds) => new Turn(it, degrees, seconds);

    /// <summary>Swings out by so much and settles on the old scale. Vibrato is strokes a second; with elasticity 0 it never swings past that scale.</summary>
    public static Tween PunchScale(this SceneObject it, Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        new Punch<SceneObject>(it, static it => new(it.LocalScale, 0), static (it, scale) => it.LocalScale = scale.AsVector3(),
            new(by, 0), seconds, vibrato, elasticity);

    public static Tween PunchRotation(this SceneObject it, float degrees, float seconds, int vibrato = 10, float elasticity = 1) =>
        new Punch<SceneObject>(it, static it => new(it.LocalRotation), static (it, angle) => it.LocalRotation = angle.X,
            new(degrees), seconds, vibrato, elasticity);

    // --- in the world ---

    public static Tween FadeTo(this Renderer it, float alpha, float seconds) =>
        New(it, static it => new(it.Alpha), static (it, alpha) => it.Alpha = alpha.X, new(alpha), seconds);

    public static Tween TintTo(this Renderer it, Color to, float seconds) =>
        New(it, static it => Numbers(it.Tint), static (it, tint) => it.Tint = Tint(tint), Numbers(to), seconds);

    public static Tween VolumeTo(this AudioSource it, float to, float seconds) =>
        New(it, static it => new(it.Volume), static (it, volume) => it.Volume = volume.X, new(to), seconds);

    // --- on the canvas ---

    public static Tween FadeTo(this Widget it, float alpha, float seconds) =>
        New(it, static it => new(it.Alpha), static (it, alpha) => it.Alpha = alpha.X, new(alpha), seconds);

    public static Tween FadeTo(this Group it, float alpha, float seconds) =>
        New(it, static it => new(it.Alpha), static (it, alpha) => it.Alpha = alpha.X, new(alpha), seconds);

    public static Tween TintTo(this Widget it, Color to, float seconds) =>
        New(it, static it => Numbers(it.Tint), static (it, tint) => it.Tint = Tint(tint), Numbers(to), seconds);

    public static Tween MoveTo(this Rect it, Vector2 anchored, float seconds) =>
        New(it, static it => new(it.Position, 0, 0), static (it, at) => it.Position = new(at.X, at.Y), new(anchored, 0, 0), seconds);

    public static Tween MoveXTo(this Rect it, float x, float seconds) =>
        New(it, static it => new(it.Position.X), static (it, x) => it.Position = it.Position with { X = x.X }, new(x), seconds);

    public static Tween MoveYTo(this Rect it, float y, float seconds) =>
        New(it, static it => new(it.Position.Y), static (it, y) => it.Position = it.Position with { Y = y.X }, new(y), seconds);

    /// <summary>Jolts it to and fro, at most strength away from its place, where it settles. Vibrato is jolts a second; randomness, by how
    /// many degrees each jolt may miss the direction opposite to the last.</summary>
    public static Tween Shake(this Rect it, float seconds, float strength, int vibrato = 10, float randomness = 90, bool fading = true) =>
        new Shake(it, seconds, strength, vibrato, randomness, fading);

    static Vector4 Numbers(Color color) => new(color.R, color.G, color.B, color.A);
    static Color Tint(Vector4 numbers) => new(numbers.X, numbers.Y, numbers.Z, numbers.W);
}
