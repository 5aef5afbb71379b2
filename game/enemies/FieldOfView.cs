namespace Bravura.Game;

/// <summary>Draws fields of view as cones on the ground, cut off by walls. Every cone has to be added anew in each frame.</summary>
public class FieldOfView : Component
{
    static readonly Color atRim = Color.White.WithAlpha(0.6f); // it fades with the distance

    record struct FieldOfViewData(float Angle, Vector3 Origin, float Fov, float Range, bool IsMoving); // the angle is that of the left edge

    /// <summary>What cuts the cones off.</summary>
    public int layerMask;
    public float Height;

    // Degrees from ray to ray; more on weak devices
    readonly float segmentAngleWhileMoving = Device.MemoryMegabytes > 1600 ? 1 : 2, segmentAngleWhileStanding = Device.MemoryMegabytes > 1600 ? 2 : 4;
    readonly List<FieldOfViewData> fieldOfViewDataList = [];
    Mesh mesh = null!;
    int tickTock;

    protected override void Started()
    {
        mesh = Get<MeshRenderer>()!.Mesh;
        Owner.Position = Owner.Position.AtZ(99);
    }

    /// <summary>The angle is the middle of the cone.</summary>
    public void AddFieldOfViewData(Vector3 origin, float angle, float fov, float range, bool moving) =>
        fieldOfViewDataList.Add(new(angle + fov / 2, origin, fov, range, moving));

    protected override void LateUpdate()
    {
        if (!GlobalCommons.newParticleEffectsEnabled && --tickTock > 0) return; // with simple effects it draws every second frame, the cones of both
        tickTock = 2;
        mesh.Clear();
        foreach (var cone in fieldOfViewDataList) AddCone(cone);
        fieldOfViewDataList.Clear();
    }

    void AddCone(in FieldOfViewData cone)
    {
        int first = mesh.Points.Count;
        mesh.Points.Add(cone.Origin.AtZ(Height));
        mesh.Colors.Add(Color.White);

        float step = cone.IsMoving ? segmentAngleWhileMoving : segmentAngleWhileStanding;
        float angle = step * MathF.Floor(cone.Angle / step); // in steps, or the rim would tremble as the cone turns
        int segments = (int)MathF.Ceiling(cone.Fov / step);
        var from = cone.Origin.XY();
        for (int i = 0; i <= segments; i++, angle -= step)
        {
            var direction = Angles.Direction(angle);
            bool cut = Physics.RayCast(from, direction, cone.Range, layerMask, out var hit);
            mesh.Points.Add(cut ? hit.Point.AtZ(0) : (from + direction * cone.Range).AtZ(cone.Origin.Z));
            mesh.Colors.Add(atRim);
            if (i == 0) continue;
            mesh.Triangles.Add(first);
            mesh.Triangles.Add(first + i);
            mesh.Triangles.Add(first + i + 1);
        }
    }
}
