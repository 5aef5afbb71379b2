using static Bravura.Game.PlayersTankController;

namespace Bravura.Game;

/// <summary>The model that shows its owner in the tilted look; see <see cref="Avatars"/>. It appears with its second frame.</summary>
public class ThreeDimensionalAvatarController : Component
{
    const float FloatHeight = 0.4f, FloatTime = 0.75f; // units, and seconds each way

    // Set by the template
    public bool randomizeRotation, floating;
    public float scaleFactor = 1;
    /// <summary>Degrees per second about z.</summary>
    public float rotationSpeed;
    /// <summary>A further picture that it stands in for, and whose tint it wears.</summary>
    public SpriteRenderer? coloredPicture;

    /// <summary>It is hidden because it stands in a closed secret room.</summary>
    public bool _secretRoomInvisibleFlag;

    AvatarMaterialsAssigner? materials; // none until it is initialised, and in the flat look
    Vector3 initialLocalScale;
    int updateCounter;
    bool tracksTicker;

    public ModelRenderer Renderer => Owner.Need<ModelRenderer>();

    protected override void Created() => Initialize();

    /// <summary>Safe to call again: owners are created before their avatars, and may need them at once.</summary>
    public void Initialize()
    {
        if (materials != null || !this.IsAlive()) return;
        if (!TiltedLook)
        {
            Owner.Destroy();
            return;
        }
        Renderer.StandInFor(Owner.GetAbove<SpriteRenderer>());
        if (coloredPicture != null) Renderer.TakeDyeFrom(coloredPicture);
        materials = new(Owner);
        if (randomizeRotation) Owner.LocalRotation += 90 * Dice.Range(0, 4);
        initialLocalScale = Owner.LocalScale * scaleFactor;
        Owner.LocalScale = Vector3.Zero; // its owner has a frame to put it into place
    }

    protected override void Update()
    {
        if (rotationSpeed != 0) Owner.Rotation += rotationSpeed * Clock.Delta;
        if (++updateCounter == 2) Appear();
    }

    /// <summary>Shows the model. Also called earlier, for owners that cannot wait for the second frame.</summary>
    public void Appear()
    {
        updateCounter = 2;
        Owner.LocalScale = initialLocalScale;
        Enabled = rotationSpeed != 0; // the others need no more updates, and a level has thousands
        if (!floating) return;
        float lowest = Owner.LocalPosition.Z;
        Tween.Value(Owner, z => Owner.LocalPosition = Owner.LocalPosition.AtZ(z), lowest, lowest - FloatHeight, FloatTime)
            .Ease(Ease.InOutSine).Loop(-1, yoyo: true);
    }

    AvatarMaterialsAssigner? Assigner
    {
        get
        {
            Initialize();
            return materials;
        }
    }

    public void SetVisibilityState(AvatarVisibilityState state) => Assigner?.SetVisibilityState(state);
    public void UpdateMaterials(bool flash, bool force = false) => Assigner?.UpdateMaterials(flash, force);
    public void FlushCustomMaterials() => Assigner?.FlushCustomMaterials();
    public void AssignCustomMaterial(Material material, int index) => Assigner?.AssignCustomMaterial(material, index);

    /// <summary>Shows the other picture of the tracks. They rest while it flashes.</summary>
    public void FlipTracksMaterial()
    {
        if (Assigner is not { isFlashed: false }) return;
        AssignCustomMaterial(tracksTicker ? Materials.Base3DMaterialShiftedTracks : Materials.Base3DMaterial, index: 0);
        tracksTicker = !tracksTicker;
    }

    public void HideInSecretRoom()
    {
        _secretRoomInvisibleFlag = true;
        SetVisibilityState(AvatarVisibilityState.Invisible);
    }

    /// <summary>The door of the secret room has fallen: shows what stands in it.</summary>
    public static void ShowSecretRoom()
    {
        foreach (var avatar in Stage.All<ThreeDimensionalAvatarController>())
            if (avatar._secretRoomInvisibleFlag) avatar.SetVisibilityState(AvatarVisibilityState.Visible);
    }
}
