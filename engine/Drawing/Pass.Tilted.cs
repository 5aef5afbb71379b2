namespace Bravura.Engine;

public sealed partial class Pass
{
    Matrix4x4 perspective;
    Vector3 eye;

    /// <summary>Its camera has a <see cref="Tilt"/>.</summary>
    public bool Tilted { get; private set; }
    public Solids Solids { get; } = new();

    internal void SeeThrough(Tilt tilt, SceneObject camera)
    {
        Tilted = true;
        perspective = tilt.ViewProjection(camera);
        eye = tilt.Eye(camera);
        Solids.Begin(tilt, camera);
    }

    /// <summary>
    /// To be applied after an object's own matrix: it undoes the slant of a tilted view around this point in the air,
    /// so that writing stands upright.
    /// </summary>
    public Matrix4x4 Upright(Vector2 at)
    {
        if (!Tilted) return Matrix4x4.Identity;
        var middle = Pixel(at);
        Vector2 right = Pixel(at + new Vector2(0.1f, 0)) - middle, up = Pixel(at + new Vector2(0, 0.1f)) - middle;
        Matrix3x2.Invert(new(right.X, right.Y, up.X, up.Y, 0, 0), out var back);
        var unslant = Matrix3x2.CreateScale(right.Length()) * back;
        return new(Matrix3x2.CreateTranslation(-at) * unslant * Matrix3x2.CreateTranslation(at));

        Vector2 Pixel(Vector2 point)
        {
            var seen = Vector4.Transform(point.AtZ(Tilt.Air), perspective);
            return new Vector2(seen.X, seen.Y) / seen.W * Screen.Size;
        }
    }

    /// <summary>Where and how large a picture must lie on the floor to be seen just like one in the air.</summary>
    internal (Vector3 At, float Size) OnFloor(Vector3 at, float size)
    {
        if (!Tilted) return (at, size);
        float farther = eye.Z / (eye.Z - Tilt.Air);
        return (Vector2.Lerp(eye.XY(), at.XY(), farther).AtZ(at.Z), size * farther);
    }

    /// <summary>Valid after <see cref="Sort"/>: how many of the sorted items lie on the floor, under the solids; 0 in a flat view.</summary>
    internal int CountOnFloor => Tilted ? EndOf(Storey.Floor, 0) : 0;

    /// <summary>Valid after <see cref="Sort"/>: how many of the sorted items belong to the world, which the <see cref="ScreenWave"/> bends.</summary>
    internal int CountBelowDisplay
    {
        get
        {
            int end = count;
            while (end > 0 && StoreyAt(end - 1) == Storey.Screen) end--;
            return end;
        }
    }

    /// <summary>Valid after <see cref="Sort"/>: the projection for the item at this place, and the next place that needs another one.</summary>
    internal (Matrix4x4 View, int End) ViewAt(int first)
    {
        if (!Tilted) return (ViewProjection, count);
        var storey = StoreyAt(first);
        var flattened = Matrix4x4.CreateScale(1, 1, 0);
        var view = storey switch
        {
            Storey.Floor => flattened * perspective,
            Storey.Air => flattened * Matrix4x4.CreateTranslation(0, 0, Tilt.Air) * perspective,
            Storey.Free => perspective,
            _ => ViewProjection,
        };
        return (view, EndOf(storey, first));
    }

    Storey StoreyAt(int place) => DrawingLayers.StoreyOf((int)(keys[place] >> 56));

    int EndOf(Storey storey, int from)
    {
        while (from < count && StoreyAt(from) == storey) from++;
        return from;
    }
}
