namespace Bravura.Engine;

/// <summary>Shows a model at its object's place, z included, and only before a tilted camera. Of its tint only the alpha counts.</summary>
public sealed class ModelRenderer(Model model) : Renderer
{
    public ModelRenderer(string name) : this(Model.Need(name)) { }

    public Model Model { get; set; } = model;
    /// <summary>For what the model has in "main": a named paint, or a colour such as "#6de400". None leaves the model's own.</summary>
    public string? Paint { get; set; }
    /// <summary>Likewise for what it has in "trim". None makes that the main paint.</summary>
    public string? Trim { get; set; }
    /// <summary>Chooses among the pictures of its stickers.</summary>
    public int Frame { get; set; }
    /// <summary>Replaces the picture of its stickers: what a token shows.</summary>
    public Sprite? Face { get; set; }
    public bool Shadow { get; set; } = true;

    private protected override void Record(Pass pass, in Look look)
    {
        if (!pass.Tilted) return;
        var world = Owner.World;
        if (!pass.Solids.Shows(Model, world)) return;
        int main = ToneSheet.Row(Paint ?? Model.Paint), trim = Trim == null ? main : ToneSheet.Row(Trim);
        pass.Solids.Add(Model, world, new(main, trim, look.Flash, look.Tint.A, Frame, Face, Shadow));
    }
}
