using System.Runtime.InteropServices;

namespace Bravura.Engine;

/// <summary>
/// Turns the models of a frame into finished triangles on the screen: culled, lit, projected and outlined.
/// Whoever draws them needs to know nothing of models.
/// </summary>
public sealed partial class Solids
{
    public const int MostLights = 8;

    const float StickerLift = 1.5f, FootHeight = 56; // picture units
    const int FootSteps = 15;

    static readonly uint[] footTints = // sides darken towards the floor
        [.. Enumerable.Range(0, FootSteps + 1).Select(i => Color.Lerp(new(0.74f, 0.7f, 0.84f), Color.White, (float)i / FootSteps).Packed)];

    /// <summary>The batches of either the opaque models or the see-through ones.</summary>
    sealed class Sheaf(bool hides)
    {
        public readonly Batch Skins = new(ToneSheet.Texture.Id, hides), Lines = new(ToneSheet.Texture.Id);
        public readonly List<Batch> Stickers = []; // one for each page of pictures

        public Batch StickersOn(ushort texture)
        {
            foreach (var batch in Stickers)
                if (batch.Texture == texture) return batch;
            Stickers.Add(new(texture));
            return Stickers[^1];
        }
    }

    readonly Sheaf opaque = new(hides: true), clear = new(hides: false);
    readonly Batch clearDepths = new(ToneSheet.Texture.Id, hides: true); // so that only the nearest of see-through skins shows
    readonly ShadowMat shadows = new();
    readonly List<(Model Model, Matrix4x4 Place, Coat Coat)> shown = [];
    readonly List<(Vector3 At, float Range, float Strength)> lights = [];

    Tilt tilt = new();
    Matrix4x4 view;
    Vector3 eye;
    Vector2 halfScreen;
    float near, pixelsPerUnit; // the distance at which the depth is 0; screen pixels per picture unit

    // Of the solid at hand
    readonly Vector3[] projected = new Vector3[Loft.MostPoints];
    readonly int[] made = new int[4 * Loft.MostPoints]; // which corner of the batch each vertex has become
    readonly bool[] facing = new bool[Loft.MostPoints + 2];

    /// <summary>The models in view, and where.</summary>
    public IEnumerable<(Model Model, Vector3 Position)> Shown => shown.Select(one => (one.Model, one.Place.Translation));
    public int Triangles => Bodies.Indices.Count / 3 + Details.Sum(batch => batch.Indices.Count / 3);

    /// <summary>The opaque skins. They may be drawn before the floor, which then is not filled under them.</summary>
    internal Batch Bodies => opaque.Skins;
    /// <summary>All else, in the order of drawing, after the floor.</summary>
    internal List<Batch> Details { get; } = [];

    /// <summary>Raises the tone of what stands within its range, in this frame. The first <see cref="MostLights"/> count.</summary>
    public void AddLight(Vector3 at, float range, float strength)
    {
        if (lights.Count < MostLights) lights.Add((at, range, strength));
    }

    internal void Clear()
    {
        Bodies.Clear();
        foreach (var batch in Details) batch.Clear();
        shown.Clear();
        lights.Clear();
    }

    internal void Begin(Tilt through, SceneObject camera)
    {
        tilt = through;
        view = through.ViewProjection(camera);
        eye = through.Eye(camera);
        halfScreen = Screen.Size / 2;
        near = -eye.Z / 2;
        pixelsPerUnit = through.PixelsPerUnit / Sprite.UnitsPerWorld;
    }

    /// <summary>Would anything of it be seen there, or of its shadow?</summary>
    internal bool Shows(Model model, in Matrix4x4 place)
    {
        var middle = Vector4.Transform(place.Translation, view);
        float reach = model.Radius * Math.Max(place.X.Length(), place.Y.Length()) * pixelsPerUnit * 1.3f;
        return MathF.Abs(middle.X) <= middle.W * (1 + reach / halfScreen.X)
            && MathF.Abs(middle.Y) <= middle.W * (1 + reach / halfScreen.Y)
            && MathF.Abs(place.GetDeterminant()) > 1e-6f
            && tilt.Conceals?.Invoke(place.Translation.XY()) != true;
    }

    internal void Add(Model model, in Matrix4x4 place, in Coat coat) => shown.Add((model, place, coat));

    /// <summary>When all is recorded, the lights too.</summary>
    internal void Build(Pass pass)
    {
        bool shaded = tilt.ShadowColor.A > 0;
        if (shaded) shadows.Begin(pass.ReachFrom, pass.ReachTo);
        foreach (ref var one in CollectionsMarshal.AsSpan(shown))
        {
            var world = Model.ToObject * one.Place;
            if (shaded && one.Coat.Shadow)
                foreach (var extremes in one.Model.Shadows) shadows.Add(extremes, world, one.Coat.Alpha);
            Build(one.Model, world, Math.Min(1, one.Place.X.Length() * 1.5f), one.Coat);
        }
        if (shaded) shadows.Record(pass, tilt.ShadowColor);

        foreach (var corner in clear.Skins.Corners) clearDepths.Corners.Add(corner with { Tint = 0 });
        clearDepths.Indices.AddRange(clear.Skins.Indices);
        Details.Clear();
        Details.AddRange(opaque.Stickers);
        Details.AddRange(opaque.Lines, clearDepths, clear.Skins);
        Details.AddRange(clear.Stickers);
        Details.Add(clear.Lines);
    }

    /// <param name="lineShare">Below 1 for a model that is scaled down far: its lines are thinner.</param>
    void Build(Model model, in Matrix4x4 world, float lineShare, in Coat coat)
    {
        Matrix4x4.Invert(world, out var back);
        var (ownEye, toScreen, sheaf) = (Vector3.Transform(eye, back), world * view, coat.Alpha < 1 ? clear : opaque);
        bool mirrored = world.GetDeterminant() > 0; // the step from the model's up to the world's is one mirroring already
        foreach (var solid in model.Solids)
        {
            for (int i = 0; i < solid.Points.Length; i++) projected[i] = Project(solid.Points[i], toScreen);
            for (int i = 0; i < solid.Faces.Length; i++) facing[i] = Plane.DotCoordinate(solid.Faces[i].Plane, ownEye) > 0;
            Fill(sheaf.Skins, solid, world, coat);
            if (!solid.Finish.Bare) Outline(sheaf.Lines, solid, mirrored, lineShare, coat);
        }
        foreach (var sticker in model.Stickers)
            if (Plane.DotCoordinate(sticker.Plane, ownEye) > 0) Stick(sheaf, sticker, toScreen, coat);
    }

    /// <summary>On the screen, with a depth that may be interpolated linearly between the corners of a triangle.</summary>
    Vector3 Project(Vector3 point, in Matrix4x4 toScreen)
    {
        var at = Vector4.Transform(point, toScreen);
        float inverse = 1 / at.W;
        return new(at.X * inverse, at.Y * inverse, 1 - near * inverse);
    }

    /// <summary>A projected point, so many picture units nearer to the eye.</summary>
    Vector3 Lifted(Vector3 at, float units) => at with { Z = at.Z - (1 - at.Z) * (1 - at.Z) / near * units / Sprite.UnitsPerWorld };

    void Fill(Batch batch, Solid solid, in Matrix4x4 world, in Coat coat)
    {
        var corner = new Corner { UV = new(0, ToneSheet.V(solid.Finish.Row(coat))), Flash = (byte)(coat.Flash * 255) };
        uint alpha = (uint)(coat.Alpha * 255) << 24 | 0xffffff;
        made.AsSpan(0, solid.Vertices.Length).Fill(-1);
        for (int face = 0; face < solid.Faces.Length; face++)
        {
            if (!facing[face]) continue;
            foreach (int i in solid.Faces[face].Triangles)
            {
                if (made[i] < 0)
                {
                    var (point, normal, shift) = solid.Vertices[i];
                    normal = Vector3.Normalize(Vector3.TransformNormal(normal, world));
                    var at = Vector3.Transform(solid.Points[point], world);
                    float overFoot = coat.Flash > 0 ? 1 : -at.Z * Sprite.UnitsPerWorld / FootHeight - normal.Z;
                    (corner.At, corner.UV.X) = (projected[point], Tone(normal, at, shift));
                    corner.Tint = footTints[Math.Clamp((int)(overFoot * FootSteps), 0, FootSteps)] & alpha;
                    made[i] = batch.Corners.Count;
                    batch.Corners.Add(corner);
                }
                batch.Indices.Add(made[i]);
            }
        }
    }

    /// <summary>0 dark, 0.5 base, 1 light. What faces up (-z) has the base tone, what leans to the top of the screen the light one.</summary>
    float Tone(Vector3 normal, Vector3 at, float shift)
    {
        float tone = 0.5f + shift - 0.14f * normal.X + 0.75f * normal.Y - 0.46f * (1 + normal.Z);
        foreach (ref var light in CollectionsMarshal.AsSpan(lights))
        {
            var way = light.At - at;
            if (way.LengthSquared() >= light.Range * light.Range) continue;
            float distance = way.Length() + 1e-4f;
            tone += light.Strength * (1 - distance / light.Range) * (0.5f + Math.Max(0, Vector3.Dot(normal, way) / distance));
        }
        return Math.Clamp(tone, 0.1f, 0.9f);
    }

    void Stick(Sheaf sheaf, Sticker sticker, in Matrix4x4 toScreen, in Coat coat)
    {
        var area = (coat.Face ?? sticker.Frames[coat.Frame % sticker.Frames.Length]).Area(sticker.Width * pixelsPerUnit);
        Vector2 from = new(area.U0, area.V0), size = new Vector2(area.U1, area.V1) - from;
        var tint = sticker.Dye == null ? Color.White : Color.Lerp(ToneSheet.Base(sticker.Dye.Row(coat)), Color.White, coat.Flash);
        var corner = new Corner { Tint = tint.WithAlpha(coat.Alpha).Packed, Flash = (byte)(coat.Flash * 255) };
        var batch = sheaf.StickersOn(area.Texture);
        for (int i = 0, first = batch.Corners.Count; i < sticker.Points.Length; i++)
        {
            (corner.At, corner.UV) = (Lifted(Project(sticker.Points[i], toScreen), StickerLift), from + size * sticker.OnPicture[i]);
            batch.Corners.Add(corner);
            if (i > 1) batch.Indices.AddRange(first, first + i - 1, first + i);
        }
    }
}
