using static Bravura.Game.EffectTones;

namespace Bravura.Game;

/// <summary>Small and short: there may be a dozen of each at once.</summary>
static class ShotEffects
{
    const string Systems = "Templates/ParticleSystemEffects/";

    [Template(Systems + "ShotFlareParticleSystemEffect")]
    static SceneObject MuzzleFlash() => new("ShotFlareParticleSystemEffect")
    {
        new ParticleSystem("flash-hit")
        {
            Layer = SortingLayers.Effects, Order = 12, Life = 0.08f, Speed = 0, Size = (0.8f, 1), Rotation = (0, 360), SizeOverLife = [0.8f, 1, 0.5f],
        },
    };

    [Template(Systems + "HitParticleSystemEffect")]
    static SceneObject Hit() => new("HitParticleSystemEffect")
    {
        new ParticleSystem("flash-hit")
        {
            Layer = SortingLayers.UpperHitEffects, Order = 1, Life = 0.12f, Speed = 0, Size = (0.55f, 0.7f), GoesBehind = true,
            Rotation = (0, 360), SizeOverLife = [0.6f, 1, 0.8f, 0.3f],
        },
        new SceneObject("Ring")
        {
            new ParticleSystem("particle-ring")
            {
                Layer = SortingLayers.UpperHitEffects, Joins = Joins.AtBirth, Burst = 1, StartTint = Color.Cream, GoesBehind = true,
                Life = 0.18f, Speed = 0, Size = 0.95f, SizeOverLife = [0.4f, 0.85f, 1], AlphaOverLife = [1, 0.7f, 0],
            },
        },
    };

    [Template(Systems + "BulletHitSparksParticleSystemEffect")]
    static SceneObject HitSparks() => new("BulletHitSparksParticleSystemEffect")
    {
        new ParticleSystem("particle-spark")
        {
            Layer = SortingLayers.UpperHitEffects, Order = 2, FaceFlight = true, Stretch = 1.3f, GoesBehind = true,
            Life = (0.15f, 0.3f), Speed = (3, 7), Drag = 5, Size = (0.15f, 0.26f), SizeOverLife = [1, 1, 0.6f, 0],
        },
    };

    [Template(Systems + "BulletDisappearParticleSystemEffect")]
    static SceneObject SpentBullet() => new("BulletDisappearParticleSystemEffect")
    {
        new ParticleSystem("particle-puff")
        {
            Layer = SortingLayers.Bullets, StartTint = Smoke, Life = 0.25f, Speed = 0, Size = 0.26f,
            Rotation = (0, 360), SizeOverLife = [0.7f, 1, 0.6f], AlphaOverLife = Thinning, Tones = WhiteSmoke,
        },
    };

    //                                                                                           picture               size
    [Template(Systems + "BulletSleevesMachinegunParticleSystemEffect", "BulletSleevesMachinegun", "sleeve-machinegun", 0.12f)]
    [Template(Systems + "BulletSleevesMinigunParticleSystemEffect", "BulletSleevesMinigun", "sleeve-minigun", 0.11f)]
    [Template(Systems + "BulletSleevesShotgunParticleSystemEffect", "BulletSleevesShotgun", "sleeve-shotgun", 0.15f)]
    [Template(Systems + "BulletSleevesCannonParticleSystemEffect", "BulletSleevesCannon", "sleeve-cannon", 0.21f)]
    [Template(Systems + "BulletSleevesBlasterParticleSystemEffect", "BulletSleevesBlaster", "sleeve-triple", 0.13f)]
    [Template(Systems + "New/For3D/SleevesMachinegunPS", "SleevesMachinegunPS", "sleeve-machinegun", 0.12f)]
    [Template(Systems + "New/For3D/SleevesMinigunPS", "SleevesMinigunPS", "sleeve-minigun", 0.11f)]
    [Template(Systems + "New/For3D/SleevesShotgunPS", "SleevesShotgunPS", "sleeve-shotgun", 0.15f)]
    [Template(Systems + "New/For3D/SleevesCannonPS", "SleevesCannonPS", "sleeve-cannon", 0.21f)]
    [Template(Systems + "New/For3D/SleevesBlasterPS", "SleevesBlasterPS", "sleeve-triple", 0.13f)]
    static SceneObject Sleeves(string name, string picture, float size) => new(name)
    {
        new ParticleSystem(picture)
        {
            Layer = SortingLayers.BulletSleeves, Angle = 35, Life = (0.3f, 0.5f), Speed = (1.5f, 5), Drag = 3, Size = size,
            Rotation = (0, 360), Spin = (400, 900), SizeOverLife = [0.9f, 1.5f, 1.3f, 1],
        },
        new SceneObject("Remains")
        {
            new ParticleSystem(picture)
            {
                Layer = SortingLayers.ShardDecals, Joins = Joins.AsRemains, Life = (0.5f, 1.1f), Speed = 0, AlphaOverLife = [0.7f, 0.35f, 0.25f, 0],
            },
        },
    };

    /// <summary>Along beams, in the beam's colour.</summary>
    [Template(Systems + "RailgunBeamParticleSystemEffect")]
    static SceneObject BeamSpark() => new("RailgunBeamParticleSystemEffect")
    {
        new ParticleSystem("particle-dot")
        {
            Layer = SortingLayers.LaserRailgunBeams, Order = 2, Life = (0.3f, 0.7f), Speed = (0.1f, 0.9f), Drag = 2, Size = (0.1f, 0.2f), Radius = 0.08f,
            SizeOverLife = [1, 0.8f, 0], Tones = [new() { Size = [0.55f], Tint = [Color.Cream] }], GoesBehind = true,
        },
    };

    [Template(Systems + "TorchFlameParticleSystemEffect")]
    static SceneObject Torch() => new("TorchFlameParticleSystemEffect")
    {
        new ParticleSystem("particle-dot")
        {
            Layer = SortingLayers.Effects, Order = 10, StartTint = Red, GoesBehind = true,
            Life = (0.25f, 0.4f), Speed = (0, 0.5f), Size = (0.4f, 0.65f), Radius = 0.08f, SizeOverLife = [0.6f, 1, 0.8f, 0], Tones = Fire,
        },
    };

    [Template(Systems + "FireHitParticleSystemEffect")]
    static SceneObject Burning() => new("FireHitParticleSystemEffect")
    {
        new ParticleSystem("particle-fire")
        {
            Layer = SortingLayers.UpperHitEffects, Life = (0.35f, 0.6f), Speed = (0, 0.3f), Size = (0.28f, 0.46f), Radius = 0.32f,
            Gravity = new(0, 2), Rotation = (-12, 12), SizeOverLife = [0.5f, 1, 0.8f, 0],
        },
        new SceneObject("Ember")
        {
            new ParticleSystem("particle-ember")
            {
                Layer = SortingLayers.UpperHitEffects, Order = 1, Joins = Joins.AtBirth, Burst = 0, Burst2 = 1,
                Life = (0.5f, 0.9f), Speed = (0.3f, 1), Size = (0.07f, 0.12f), Gravity = new(0, 1.5f), SizeOverLife = [1, 0.8f, 0],
            },
        },
    };
}
