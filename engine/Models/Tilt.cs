namespace Bravura.Engine;

/// <summary>
/// A camera's view in perspective. The camera's object stays over the point that it follows; the eye is so far behind that point and so
/// high above it, and looks ahead by so many degrees from straight down.
/// </summary>
public sealed class Tilt(float degrees = 20, float behind = 7, float height = 20)
{
    /// <summary>The z at which shots fly and the pointer aims. The floor is at 0.</summary>
    public const float Air = -0.763f;

    /// <summary>Degrees from the lower edge of the screen to the upper one.</summary>
    public float FieldOfView { get; set; } = 30.5f;
    /// <summary>Of all shadows; a clear one switches them off.</summary>
    public Color ShadowColor { get; set; } = Color.Ink.WithAlpha(0.3f);
    /// <summary>Models that stand at such places are left out, with their shadows.</summary>
    public Func<Vector2, bool>? Conceals { get; set; }

    /// <summary>Pixels of one world unit in the middle of the screen.</summary>
    public float PixelsPerUnit => Screen.Height / 2 / (Opening * (height / MathF.Cos(degrees * Angles.Radians) + Air));

    float Opening => MathF.Tan(FieldOfView / 2 * Angles.Radians);

    internal Vector3 Eye(SceneObject camera) => (camera.Position2D - new Vector2(0, behind)).AtZ(-height);

    internal Matrix4x4 ViewProjection(SceneObject camera) =>
        Matrix4x4.CreateTranslation(-Eye(camera))
        * Matrix4x4.CreateRotationX(degrees * Angles.Radians)
        * Matrix4x4.CreateRotationZ(-camera.Rotation * Angles.Radians)
        * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * Angles.Radians, Screen.Aspect, height / 4, height * 4);

    /// <summary>Where a point is seen, -1 to 1. What is behind the eye is far off the screen.</summary>
    internal Vector2 OnScreen(SceneObject camera, Vector3 point)
    {
        var seen = Vector3.Transform(point - Eye(camera), Matrix4x4.CreateRotationX(degrees * Angles.Radians));
        return seen.XY().Rotate(-camera.Rotation) / (new Vector2(Screen.Aspect, 1) * Opening * Math.Max(seen.Z, 0.01f));
    }

    /// <summary>What is seen at a point of the screen (-1 to 1), on the level plane at that z.</summary>
    internal Vector2 PointAt(SceneObject camera, Vector2 onScreen, float z)
    {
        var across = (onScreen * new Vector2(Screen.Aspect, 1) * Opening).Rotate(camera.Rotation);
        var way = Vector3.Transform(across.AtZ(1), Matrix4x4.CreateRotationX(-degrees * Angles.Radians));
        return (Eye(camera) + way * (z + height) / Math.Max(way.Z, 0.01f)).XY();
    }
}
