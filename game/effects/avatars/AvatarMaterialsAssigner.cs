using System.Diagnostics.CodeAnalysis;
using static Bravura.Game.PlayersTankController;

namespace Bravura.Game;

/// <summary>Dresses one model: white while it flashes, else see-through while it is invisible, else in the materials of its slots.</summary>
public class AvatarMaterialsAssigner
{
    readonly List<CustomIndexedMaterial> customIndexedMaterials = [];
    ModelRenderer meshRenderer;
    AvatarVisibilityState avatarVisibilityState = AvatarVisibilityState.Visible;

    public bool isFlashed { get; private set; }

    public AvatarMaterialsAssigner(SceneObject shown) => UpdateObject(shown);

    /// <summary>Serves another model from now on, unflashed. Slots and visibility carry over.</summary>
    [MemberNotNull(nameof(meshRenderer))]
    public void UpdateObject(SceneObject shown)
    {
        meshRenderer = shown.Need<ModelRenderer>();
        UpdateMaterials(flash: false, force: true);
    }

    public void SetVisibilityState(AvatarVisibilityState state)
    {
        avatarVisibilityState = state;
        UpdateMaterials(isFlashed, force: true);
    }

    public void FlushCustomMaterials()
    {
        customIndexedMaterials.Clear();
        UpdateMaterials(isFlashed, force: true);
    }

    public void AssignCustomMaterial(Material material, int index)
    {
        int at = 0;
        while (at < customIndexedMaterials.Count && customIndexedMaterials[at].Index != index) at++;
        if (at == customIndexedMaterials.Count) customIndexedMaterials.Add(default);
        customIndexedMaterials[at] = new(material, index);
        UpdateMaterials(isFlashed, force: true);
    }

    public void UpdateMaterials(bool flash, bool force)
    {
        if (!force && flash == isFlashed) return;
        isFlashed = flash;
        bool seeThrough = !flash && avatarVisibilityState != AvatarVisibilityState.Visible;
        var material = seeThrough ? Materials.InvisibilityMaterial.Material : Materials.Base3DMaterial;
        meshRenderer.Enabled = avatarVisibilityState != AvatarVisibilityState.Invisible;
        meshRenderer.Flash = flash;
        meshRenderer.Material = material;
        meshRenderer.Dye = material.Paint;
        meshRenderer.Frame = 0;
        if (seeThrough) return;
        foreach (var (custom, _) in customIndexedMaterials) // also during a flash, so that the thing can still be recognised
        {
            if (custom.Paint != null) meshRenderer.Dye = custom.Paint;
            else meshRenderer.Frame = custom.Frame;
        }
    }
}
