namespace Bravura.Game;

static class EnemyTemplates
{
    /// <summary>The tank or turret itself makes its hull and turret when it starts.</summary>
    [Template("Templates/EnemyTank")]
    static SceneObject EnemyTank() => new("EnemyTank") { new EnemyTankController() };

    /// <summary>Drag decides the speed: force / (mass x drag), so 1.9 units/s calm, 2 to 3.8 in a hurry, 5 for kamikazes.</summary>
    [Template("Templates/EnemyTank/EnemyTankBase2D")]
    static SceneObject EnemyTankBase() => new("EnemyTankBase2D", layer: "EnemyTankBase")
    {
        new Body { Mass = 1, Drag = 8, AngularDrag = 15 }, new BoxCollider(0.9f), new EnemyTankBaseController(), new Clearing(0.5f),
        LightTemplates.Glow(),
        new SpriteRenderer { Layer = SortingLayers.Tanks, Shadow = 14, Side = 5 },
    };

    [Template("Templates/EnemyTurretBase2D")]
    static SceneObject EnemyTurretBase() => new("EnemyTurretBase2D", layer: "EnemyTankBase")
    {
        new Body { Kind = BodyKind.Static }, new BoxCollider(1), new EnemyTankBaseController(), new Clearing(0.5f),
        LightTemplates.Glow(),
        new SpriteRenderer("enemy-tower-base") { Layer = SortingLayers.Tanks, Shadow = 14 },
    };

    [Template("Templates/EnemyTank/EnemyTankTurret")]
    static SceneObject EnemyTankTurret() => new("EnemyTankTurret")
    {
        new SpriteRenderer { Layer = SortingLayers.Tanks, Order = 1, Shadow = 8, Side = 4 },
        TankAvatars.NewTurret(boss: false), TankAvatars.NewTurret(boss: true),
    };

    /// <summary>The two pictures of a hull, for its running tracks.</summary>
    public static Sprite[] HullFrames(WeaponTypes weapon)
    {
        var hull = EnemyWeapons.Rows[weapon].Hull;
        string paint = hull == weapon ? "" : $"/{weapon.PictureName()}";
        return [Sprite.Need($"enemy-hull-{hull}{paint}"), Sprite.Need($"enemy-hull-{hull}-2{paint}")];
    }

    public static Sprite Turret(WeaponTypes weapon) => Sprite.Need($"enemy-turret-{weapon.PictureName()}");

    [Template("Templates/Effects/EnemyIce")]
    static SceneObject EnemyIce()
    {
        var picture = new SpriteRenderer("ice") { Layer = SortingLayers.Walls, Order = 2, Size = new(GlobalCommons.GRID_SIZE * 1.25f) };
        var ice = new SceneObject("EnemyIce") { picture }.Wearing("ice");
        ice.GetBelow<ModelRenderer>()!.Alpha = 0.55f;
        return ice;
    }

    // Their pictures stand aside, so that a bar keeps its left end in place when it is scaled.
    [Template("Templates/UI/EnemyHPBar")]
    static SceneObject EnemyHPBar() => Bar("EnemyHPBar", "bar-health", middle: 0.41f, order: 1);
    [Template("Templates/UI/EnemyHPBarUnderlying")]
    static SceneObject EnemyHPBarUnderlying() => Bar("EnemyHPBarUnderlying", "bar-slot", middle: 0.46f, order: 0);

    static SceneObject Bar(string name, string picture, float middle, int order) => new(name)
    {
        new SceneObject("Picture", x: middle) { new SpriteRenderer(picture) { Layer = SortingLayers.UpperHitEffects, Order = order } },
    };

    [Template("Templates/Gameplay/FieldOfView")]
    static SceneObject FieldOfView() => new("FieldOfView")
    {
        new MeshRenderer { Layer = SortingLayers.Shadows, Material = Materials.FieldOfViewMaterial },
        new FieldOfView { layerMask = LayerMasks.allObstacleTypesLayerMask },
    };

    [Template("Templates/DebugPoint")]
    static SceneObject DebugPoint() => new("DebugPoint") { new SpriteRenderer("path-dot") { Layer = SortingLayers.UpperHitEffects } };

    [Template("Templates/Spawners/EnemiesSpawner2D")]
    static SceneObject EnemiesSpawner() => new("EnemiesSpawner2D", layer: "EnemiesSpawner")
    {
        new BoxCollider(1), new SpriteRenderer("spawner") { Layer = SortingLayers.Walls, Shadow = 8 }, new EnemySpawnerController(),
        LightTemplates.Glow(color: EffectTones.Orange),
    };

    [Template("Templates/SpawnerItemsIndicator")]
    static SceneObject SpawnerItemsIndicator() =>
        new("SpawnerItemsIndicator") { new SpriteRenderer("spawner-count-0") { Layer = SortingLayers.Walls, Order = 1 } };
}
