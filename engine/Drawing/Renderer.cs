namespace Bravura.Engine;

/// <summary>Something that draws itself at its object's place.</summary>
public abstract class Renderer : Component
{
    /// <summary>One of <see cref="DrawingLayers"/>; later layers cover earlier ones.</summary>
    public string Layer { get; set; } = "Default";
    /// <summary>Within a layer, higher ones cover lower ones; equal ones by depth, then the newer covers.</summary>
    public int Order { get; set; }
    public Color Tint { get; set; } = Color.White;
    public float Alpha { get => Tint.A; set => Tint = Tint.WithAlpha(value); }
    /// <summary>Drawn all in white, as when hit.</summary>
    public bool Flash { get; set; }
    /// <summary>Adds its light to what lies below.</summary>
    public bool Additive { get; set; }
}

/// <summary>The order in which things are drawn. Defined once by the game.</summary>
public static class DrawingLayers
{
    static readonly List<string> names = ["Default"];

    public static void Define(params ReadOnlySpan<string> all)
    {
        names.Clear();
        names.AddRange(all);
    }

    public static int Index(string name) => names.IndexOf(name);
}

public enum SpriteFit { Stretched, Sliced, Tiled }

public sealed class SpriteRenderer : Renderer
{
    public SpriteRenderer() { }
    public SpriteRenderer(string picture) => Sprite = Sprite.Load(picture);

    public Sprite? Sprite { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }
    /// <summary>World size; empty for the sprite's own.</summary>
    public Vector2? Size { get; set; }
    public SpriteFit Fit { get; set; }
}

/// <summary>A band through world points.</summary>
public sealed class LineRenderer : Renderer
{
    public List<Vector3> Points { get; } = [];
    public float StartWidth { get; set; } = 0.1f;
    public float EndWidth { get; set; } = 0.1f;
    public Color StartTint { get; set; } = Color.White;
    public Color EndTint { get; set; } = Color.White;
    /// <summary>Repeated along the line; its own height is the line's width.</summary>
    public Sprite? Sprite { get; set; }
    /// <summary>Moves the picture along the line, in pictures.</summary>
    public float Scroll { get; set; }
}

/// <summary>Triangles that may change every frame, in the object's space.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh Mesh { get; set; } = new();
    public Sprite? Sprite { get; set; }
}

public sealed class Mesh
{
    public readonly List<Vector3> Points = [];
    /// <summary>0 to 1 over the sprite, y down.</summary>
    public readonly List<Vector2> TexturePoints = [];
    public readonly List<Color> Colors = [];
    public readonly List<int> Triangles = [];

    /// <summary>Call after changes.</summary>
    public void Changed() => Version++;
    internal int Version;
}
