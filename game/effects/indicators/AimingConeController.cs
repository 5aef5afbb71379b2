namespace Bravura.Game;

/// <summary>The cone in front of the player's tank while it takes aim.</summary>
public class AimingConeController
{
    const float FadeInSpeed = 3, FadeOutSpeed = 1; // alpha per second

    static readonly WeaponTypes[] coneEnabledWeapons =
    [
        WeaponTypes.machinegun, WeaponTypes.shotgun, WeaponTypes.minigun, WeaponTypes.cannon,
        WeaponTypes.flamethrower, WeaponTypes.guidedRocket, WeaponTypes.homingRocket, WeaponTypes.triple,
    ];

    FieldOfView? _aimingCone;
    float currentAlpha;

    /// <summary>Once a frame.</summary>
    public void UpdateData(bool showCone, Vector3 position, float angle, float fov, float range)
    {
        _aimingCone ??= Templates.PlayerAimCone.Spawn().Need<FieldOfView>();
        if (currentAlpha > 0) _aimingCone.AddFieldOfViewData(position, angle, fov, range, moving: true);
        float step = showCone && TakesAim() ? FadeInSpeed : -FadeOutSpeed;
        currentAlpha = Math.Clamp(currentAlpha + step * Clock.Delta, 0, Materials.InitialPlayerAimMaterialAlpha);
        Materials.PlayerAimMaterial.Tint = Materials.PlayerAimMaterial.Tint.WithAlpha(currentAlpha);
    }

    static bool TakesAim() =>
        Profile.ShowAimingCone && !Profile.UseSimpleControls
        && !Gameplay.gamePaused && Player.PlayerActive && !Player.PitfallAnimationController.animationInProgress
        && coneEnabledWeapons.Contains(Gameplay.weaponsController.selectedWeapon)
        && !(Device.HasTouchScreen && Gameplay.touchesController.ShootTouchController is { TouchActive: false });

    [Template("Templates/Gameplay/PlayerAimCone")]
    static SceneObject Cone() => new("PlayerAimCone")
    {
        new MeshRenderer { Layer = SortingLayers.Shadows, Order = 1, Material = Materials.PlayerAimMaterial },
        new FieldOfView { Height = -0.01f, layerMask = LayerMasks.allObstacleTypesLayerMask },
    };
}
