namespace Bravura.Engine;

/// <summary>Something that draws itself at its object's place.</summary>
public abstract class Renderer : Component, IDrawn
{
    const int FullFlash = 3, ShortestFlashPause = 2; // frames
    const float BrightFlash = 0.75f, PaleFlash = 0.4f; // not 1: the thing's outlines must still be seen

    string layer = "Default";
    int layerIndex, layersVersion = -1;
    long age;
    bool flash;
    int flashBegan, flashEnded = -100; // numbers of frames

    /// <summary>One of <see cref="DrawingLayers"/>; later layers cover earlier ones.</summary>
    public string Layer { get => layer; set => (layer, layersVersion) = (value, -1); }
    /// <summary>Within a layer, higher ones cover lower ones; equal ones by depth, then the newer covers.</summary>
    public int Order { get; set; }
    public Color Tint { get; set; } = Color.White;
    public float Alpha { get => Tint.A; set => Tint = Tint.WithAlpha(value); }
    /// <summary>Drawn in white, as when hit. A flash that lasts, or comes again at once, is paler, so that the thing stays visible under steady fire.</summary>
    public bool Flash
    {
        get => flash;
        set
        {
            if (flash == value) return;
            flash = value;
            if (!flash) flashEnded = Clock.FrameNumber;
            else if (Clock.FrameNumber - flashEnded > ShortestFlashPause) flashBegan = Clock.FrameNumber;
        }
    }
    float FlashAmount => Clock.FrameNumber - flashBegan < FullFlash ? BrightFlash : PaleFlash;
    /// <summary>Drawn all in the colour of its tint, as a shadow.</summary>
    public bool Silhouette { get; set; }
    /// <summary>Adds its light to what lies below.</summary>
    public bool Additive { get; set; }
    /// <summary>Settings shared with other renderers; null changes nothing.</summary>
    public Material? Material { get; set; }

    internal override void Copied() => age = 0;

    protected internal override void Activated()
    {
        if (age == 0) age = Drawing.NextAge();
        Drawing.Add(this, age);
    }

    protected internal override void Deactivated() => Drawing.Remove(this, age);

    void IDrawn.Record(Pass pass)
    {
        if (Tint.A <= 0) return;
        if (layersVersion != DrawingLayers.Version) (layerIndex, layersVersion) = (DrawingLayers.Need(layer), DrawingLayers.Version);
        var look = new Look(layerIndex, Order, Tint) { Additive = Additive };
        if (Material is { } material)
        {
            look.Tint *= material.Tint;
            look.Additive |= material.Additive;
            look.Flash = material.FlashAmount;
        }
        if (flash) look.Flash = FlashAmount;
        if (look.Flash >= 1) look.Tint = Color.White.WithAlpha(look.Tint.A);
        if (Silhouette) look.Flash = 1;
        Record(pass, look);
    }

    private protected abstract void Record(Pass pass, in Look look);
}

/// <summary>A way of drawing that several renderers share and that code changes while the game runs.</summary>
public sealed class Material(string name)
{
    public string Name => name;
    public Color Tint { get; set; } = Color.White;
    /// <summary>0 leaves the picture as it is, 1 makes it white.</summary>
    public float FlashAmount { get; set; }
    public bool Additive { get; set; }
    /// <summary>What this material means on a model: a <see cref="ModelRenderer.Dye"/>, or else a <see cref="ModelRenderer.Frame"/>.</summary>
    public string? Paint { get; init; }
    public int Frame { get; init; }
}

/// <summary>The order in which things are drawn. Defined once by the game.</summary>
public static class DrawingLayers
{
    static readonly List<string> names = ["Default"];
    static readonly Storey[] storeys = new Storey[256];
    internal static int Version;

    public static void Define(params ReadOnlySpan<string> all)
    {
        names.Clear();
        names.AddRange(all);
        Array.Clear(storeys);
        Version++;
    }

    /// <summary>Puts this layer and all later ones into a storey. Layers below the first raised one lie on the floor.</summary>
    public static void Raise(string from, Storey storey) => storeys.AsSpan(Need(from)).Fill(storey);

    internal static Storey StoreyOf(int layer) => storeys[layer];
    internal static int LastOnFloor => Array.LastIndexOf(storeys, Storey.Floor);

    public static int Index(string name) => names.IndexOf(name);

    internal static int Need(string name)
    {
        int index = Index(name);
        if (index >= 0) return index;
        Log.Error($"There is no drawing layer '{name}', only: {string.Join(", ", names)}");
        return 0;
    }
}
