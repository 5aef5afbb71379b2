using static Bravura.Game.PlayersTankController;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>A turret in the tilted look: it shows the model of a weapon, tells where shots and shells leave it, and spins its barrels.</summary>
public class TankTurret3DAvatarController : Component
{
    const float BounceScale = 1.3f, BounceTime = 0.15f;
    const float SpinSpeed = 2200; // degrees per second, right after a shot

    static readonly WeaponTypes[] mainMenuEligibleWeaponTypes =
        [triple, cannon, flamethrower, gold, homingRocket, laser, minigun, machinegun, shocker, railgun, ricochet, homingRocket, shotgun];

    public bool bossMode;
    /// <summary>Shows the turrets of players, which are round, from the next UpdateTurretType on.</summary>
    public bool playerMode;

    public SceneObject? turretTransform { get; private set; }
    public SceneObject? SleevesEmitPoint { get; private set; }
    public SceneObject? AnimatedBarrel { get; private set; }
    ThreeDimensionalAvatarController? InternalBarrel;

    AvatarMaterialsAssigner? materials;
    AvatarVisibilityState visibilityState = AvatarVisibilityState.Visible;
    readonly List<SceneObject> barrelPoints = [];
    int currentBarrelPointIndex;
    float barrelRotationSpeed; // 1 to 0 within a second
    float? initialLocalScale;

    protected override void Started() => Initialize();

    public void Initialize()
    {
        if (turretTransform == null) UpdateTurretType(machinegun, doBounce: false);
    }

    /// <summary>Shows that weapon or, if none is named, any that suits the menus. Returns the weapon shown.</summary>
    public WeaponTypes UpdateTurretType(WeaponTypes? selectedWeapon, bool doBounce)
    {
        var weapon = selectedWeapon ?? Dice.Pick(mainMenuEligibleWeaponTypes);
        turretTransform?.Destroy();
        var turret = turretTransform = (bossMode ? Templates.bossTankTurretTemplates3D : Templates.tankTurretTemplates3D)[weapon].Spawn(Owner);
        var renderer = turret.Need<ModelRenderer>();
        if (playerMode) renderer.Model = Model.Need($"player-turret-{weapon.PictureName()}");
        renderer.StandInFor(Owner.GetAbove<SpriteRenderer>());
        materials ??= new(turret);
        materials.UpdateObject(turret);
        if (doBounce) Bounce();

        barrelPoints.Clear();
        while (turret.Child($"BarrelPoint{barrelPoints.Count + 1}") is { } point) barrelPoints.Add(point);
        (SleevesEmitPoint, AnimatedBarrel) = (turret.Child("SleevesEmitPoint"), turret.Child(Model.Hub));
        InternalBarrel = AnimatedBarrel?.Avatar("InternalBarrel");
        InternalBarrel?.Appear();
        InternalBarrel?.SetVisibilityState(visibilityState);
        (currentBarrelPointIndex, barrelRotationSpeed) = (0, 0);
        return weapon;
    }

    void Bounce()
    {
        float scale = initialLocalScale ??= Owner.Scale;
        Tween.KillAll(Owner);
        Owner.LocalScale = new(scale * BounceScale);
        Owner.ScaleTo(scale, BounceTime).Unscaled();
    }

    /// <summary>Where the next shot leaves: each call moves on to the next barrel, beginning with the second. Null without barrels.</summary>
    public Vector3? GetBarrelPoint()
    {
        if (barrelPoints.Count == 0) return null;
        currentBarrelPointIndex = (currentBarrelPointIndex + 1) % barrelPoints.Count;
        return barrelPoints[currentBarrelPointIndex].Position;
    }

    public SceneObject? GetSleevesEmitPoint() => SleevesEmitPoint;

    public void SetBarrelRotationSpeed(float value) => barrelRotationSpeed = value;

    protected override void Update()
    {
        if (AnimatedBarrel == null || barrelRotationSpeed <= 0) return;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, barrelRotationSpeed * SpinSpeed * Clock.Delta * Angles.Radians);
        AnimatedBarrel.LocalOrientation = Quaternion.Normalize(AnimatedBarrel.LocalOrientation * turn);
        barrelRotationSpeed = MathF.Max(0, barrelRotationSpeed - Clock.Delta);
    }

    public void SetTurretFlash(bool flash)
    {
        materials?.UpdateMaterials(flash, force: false);
        InternalBarrel?.UpdateMaterials(flash);
    }

    public void SetVisibilityState(AvatarVisibilityState state)
    {
        Initialize();
        visibilityState = state;
        materials!.SetVisibilityState(state);
        InternalBarrel?.SetVisibilityState(state);
    }

    public void AssignCustomMaterial(Material material, int index)
    {
        Initialize();
        materials!.AssignCustomMaterial(material, index);
    }

    public void FlushCustomMaterials()
    {
        Initialize();
        materials!.FlushCustomMaterials();
    }
}
