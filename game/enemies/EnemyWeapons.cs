using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>A weapon in the hands of enemies.</summary>
/// <param name="Light">Colour of the hull's glow.</param>
/// <param name="Trim">Colour of the model's trim in the tilted look; on glossy models it is <paramref name="GlossyTrim"/>.</param>
/// <param name="Hull">The weapon that names the hull: a machinegun's has a wedge, for bullets, a cannon's a plough, a laser's a fork, for beams.</param>
/// <param name="HitPoints">Of a tank that carries it.</param>
/// <param name="Damage">Of one hit; of one second for beams.</param>
public sealed record EnemyWeapon(string Light, string Trim, string GlossyTrim, WeaponTypes Hull, float HitPoints, Func<float> Damage,
    Func<EnemyTankController, WeaponController> Make);

/// <summary>One row for each weapon that enemies carry. Their pictures, models and paint are named after the weapon.</summary>
public static class EnemyWeapons
{
    public static readonly Dictionary<WeaponTypes, EnemyWeapon> Rows = new()
    {
        //                   light       trim       glossy     hull, hit points, damage, what fires
        [machinegun]   = new("#FBB01E", "#ffb837", "#d07f00", machinegun, 10, Growing(1, 0.1f, after: 1), it => new MachinegunController(it)),
        [shotgun]      = new("#A775D8", "#ae5bff", "#8d42d6", machinegun, 20, Growing(1, 0.1f, after: 1), it => new ShotgunController(it)),
        [minigun]      = new("#9AAF28", "#abed2d", "#80931f", machinegun, 25, Growing(1, 0.1f, after: 1), it => new MinigunController(it)),
        [cannon]       = new("#5B9300", "#87ca18", "#5a8e05", cannon, 40, Growing(18, 0.5f, after: 6), it => new EnemyCannonController(it)),
        [homingRocket] = new("#FF5E31", "#ff5e31", "#bd4524", cannon, 60, Growing(24, 0.5f, after: 16), it => new EnemyHomingRocketController(it)),
        [laser]        = new("#1BC0BB", "#18efe7", "#1e9283", laser, 80, Growing(68.3f, 2, after: 40), it => new LaserController(it)),
        [railgun]      = new("#669AD2", "#4290ce", "#2d86cc", laser, 110, Growing(100, 2.5f, after: 40), it => new EnemyRailgunController(it)),
        [suicide]      = new("#FF5E31", "#ff9c00", "#b2590f", suicide, 40, HalfABarrel, _ => new EnemySuicideController()),
        [gold]         = new("#F59D41", "#fbff44", "#dd933b", machinegun, 10, () => 0, it => new GoldenTankWeaponController(it)),
        [ricochet]     = new("#DA6C6C", "#e47474", "#c24040", machinegun, 170, Growing(150, 2.5f, after: 40), it => new EnemyRicochetController(it)),
        [triple]       = new("#E1D862", "#ebe511", "#9c9a2c", machinegun, 180, Growing(1, 0.2f, after: 1), it => new TripleController(it)),
        [shocker]      = new("#1282F2", "#6eb1f1", "#1a5cf3", laser, 210, Growing(92.3f, 2, after: 40), it => new ShockerController(it)),
        [flamethrower] = new("#FF8B45", "#ff8b45", "#c85c1f", cannon, 60, Growing(0.4f, 0.02f, after: 1), it => new FlamethrowerController(it)),
    };

    /// <summary>None if no enemy carries it.</summary>
    public static EnemyWeapon? Of(WeaponTypes weapon) => Rows.GetValueOrDefault(weapon);

    /// <summary>Called at the game's start: else a missing picture or model would end a level, and only once that enemy appears.</summary>
    public static void Check()
    {
        foreach (var weapon in Rows.Keys)
        {
            EnemyTemplates.HullFrames(weapon);
            EnemyTemplates.Turret(weapon);
            string model = $"enemy-turret-{weapon.PictureName()}";
            if (!Model.Exists(model)) throw new MissingPartException($"There is no model '{model}'");
        }
    }

    static Func<float> Growing(float damage, float perLevel, int after) =>
        () => damage + Math.Max(App.SelectedLevelBalanceFactor - after, 0) * perLevel;

    static float HalfABarrel() => GlobalBalance.GetExplBarrelDamage() / 2;
}
