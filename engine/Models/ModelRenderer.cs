namespace Bravura.Engine;

/// <summary>Shows a model at its object's place, z included, and only before a tilted camera. Of its tint only the alpha counts.</summary>
public sealed class ModelRenderer(Model model) : Renderer
{
    public ModelRenderer(string name) : this(Model.Need(name)) { }

    public Model Model { get; set; } = model;
    /// <summary>For what the model has in "main": a named paint, or a colour such as "#6de400". None leaves the model's own.</summary>
    public string? Paint { get; set; }
    /// <summary>A further paint for its trim. On a model without any it replaces the main one.</summary>
    public string? Dye { get; set; }
    /// <summary>Chooses among the pictures of its stickers.</summary>
    public int Frame { get; set; }
    /// <summary>Replaces the picture of its stickers: what a token shows.</summary>
    public Sprite? Face { get; set; }
    public bool Shadow { get; set; } = true;

    SpriteRenderer? twin, dyer;
    (uint Tint, string? Paint) dyed;

    /// <summary>Shows the model in place of this picture, which is no longer drawn. Disabling or fading the picture now does so to the model.</summary>
    public void StandInFor(SpriteRenderer? picture)
    {
        twin = picture;
        picture?.Replaced = true;
    }

    /// <summary>This picture is no longer drawn either. Its tint becomes the model's dye, also when it changes later.</summary>
    public void TakeDyeFrom(SpriteRenderer picture) => (dyer, picture.Replaced) = (picture, true);

    private protected override void Record(Pass pass, in Look look)
    {
        float alpha = look.Tint.A * (twin == null ? 1 : twin.Enabled ? twin.Alpha : 0);
        if (!pass.Tilted || alpha <= 0) return;
        var world = Owner.World;
        if (!pass.Solids.Shows(Model, world)) return;
        if (dyer != null && dyer.Tint.WithAlpha(1).Packed is var tint && tint != dyed.Tint) dyed = (tint, dyer.Tint.Hex);
        string? dye = Dye ?? dyed.Paint;
        int main = ToneSheet.Row((Model.HasTrim ? null : dye) ?? Paint ?? Model.Paint), trim = dye == null ? main : ToneSheet.Row(dye);
        pass.Solids.Add(Model, world, new(main, trim, look.Flash, alpha, Frame, Face, Shadow));
    }
}
