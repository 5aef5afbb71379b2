namespace Bravura.Game;

/// <summary>Draws the cones of what somebody sees.</summary>
public class FieldOfView : Component
{
    public float Height;
    public void AddFieldOfViewData(Vector3 origin, float angle, float fov, float range, bool moving) { }
}
