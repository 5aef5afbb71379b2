using static Bravura.Game.EffectTones;

namespace Bravura.Game;

// The blasts of the richer set: each is one tree that plays as a whole, of the same parts and a few more
static partial class BlastEffects
{
    /// <summary>Played a quarter larger and at 0.7 of its speed.</summary>
    [Template(Systems + "New/ExplosionRoundFire")]
    static SceneObject RoundFire() => new SceneObject("ExplosionRoundFire")
    {
        Glare(1), Rays(1.9f), Ball(1.9f), Billows(10, reach: 1), Ring(Color.Cream, 3.5f),
        Sparks().Joining(8, size: 0.8f), Embers(5), BlastSmoke().Joining(5, size: 0.8f),
    }.Hurried(1.35f);

    [Template(Systems + "New/NewSpawnerExplosionEffect")]
    static SceneObject SpawnerBlast() => new("NewSpawnerExplosionEffect")
    {
        Glare(1.6f), Rays(3.4f), Ball(2.8f), Billows(14, reach: 1.4f), Ring(Color.Cream, 5), Ring(PaleViolet, 6.5f, delay: 0.14f),
        Sparks().Joining(14, size: 1.2f), Embers(10), BlastSmoke().Joining(7, size: 1.2f),
    };

    /// <summary>Comes on top of a blast: rays, and rockets of fire that fly far. Played at half its speed.</summary>
    [Template(Systems + "New/BossDeathEffect")]
    static SceneObject BossDeath() => new SceneObject("BossDeathEffect")
    {
        Glare(1.5f), Ring(Yellow, 6, delay: 0.08f),
        new SceneObject("Beams")
        {
            new ParticleSystem("particle-streak")
            {
                Layer = SortingLayers.BigParticles, Order = RingOrder, Joins = Joins.AtBirth, Burst = 12, StartTint = Yellow, FaceFlight = true,
                Life = (0.25f, 0.4f), Speed = (8, 12), Drag = 3, Size = (0.3f, 0.45f), Stretch = 1.5f, SizeOverLife = [0.6f, 1, 0.7f, 0],
                Tones = [new() { Size = [0.6f], Tint = [Color.Cream] }], GoesBehind = true,
            },
        },
        new SceneObject("Comets")
        {
            new ParticleSystem("particle-dot")
            {
                Layer = SortingLayers.BigParticles, Order = FireOrder, Joins = Joins.AtBirth, Burst = 7, StartTint = Red,
                Life = (0.5f, 0.8f), Speed = (6, 10), Drag = 2.8f, Gravity = new(0, -2), Size = (0.34f, 0.46f),
                SizeOverLife = [1, 1, 0.8f, 0], Tones = Fire, GoesBehind = true,
            },
            Trail(),
        },
    }.Hurried(2);

    /// <summary>What broke goes up in a cloud, which opens at once and shows what lies there.</summary>
    [Template(Systems + "New/SmokeExplosionWhite")]
    static SceneObject WhiteBlast() => new("SmokeExplosionWhite")
    {
        Glare(0.9f), Ring(Color.Cream, 2.4f, delay: 0),
        new SceneObject("Cloud")
        {
            new ParticleSystem("particle-puff")
            {
                Layer = SortingLayers.Effects, Order = SmokeOrder, Joins = Joins.AtBirth, Burst = 9, StartTint = Smoke,
                Life = (0.4f, 0.7f), Speed = (2.5f, 4.5f), Drag = 5.5f, Size = (0.45f, 0.75f), Radius = 0.25f, Gravity = new(0, 1),
                Rotation = (0, 360), Spin = (-60, 60), SizeOverLife = [0.7f, 1, 0.85f, 0.6f, 0.3f],
                AlphaOverLife = Thinning, Tones = WhiteSmoke, IsSmoke = true,
            },
        },
    };

    /// <summary>In place of the blast of a bouncing shell.</summary>
    [Template(Systems + "New/RicochetBounceEffect")]
    static SceneObject Bounce() => new("RicochetBounceEffect")
    {
        Glare(0.7f), Rays(1.7f), Ring(Orange, 2.8f, delay: 0), Ring(Color.Cream, 2, delay: 0.07f),
        Billows(5, reach: 0.7f).Hurried(1.5f), Sparks().Joining(8, size: 0.8f),
    };

    /// <summary>The round heart of a blast.</summary>
    static SceneObject Ball(float size) => new("Ball")
    {
        new ParticleSystem("particle-dot")
        {
            Layer = SortingLayers.BigParticles, Order = FireOrder, Joins = Joins.AtBirth, Burst = 1, StartTint = Red,
            Life = 0.28f, Speed = 0, Size = size, SizeOverLife = [0.5f, 1, 0.95f, 0.7f, 0], Tones = Fire, GoesBehind = true,
        },
    };

    static SceneObject Billows(int count, float reach) => new("Billows")
    {
        new ParticleSystem("particle-puff")
        {
            Layer = SortingLayers.BigParticles, Order = FireOrder, Joins = Joins.AtBirth, Burst = count, StartTint = Red,
            Delay = (0.03f, 0.09f), Life = (0.3f, 0.52f), Speed = (2.5f * reach, 5.5f * reach), Drag = 7, Gravity = new(0, 2),
            Size = (0.6f * reach, 0.95f * reach), Radius = 0.25f, Rotation = (0, 360), Spin = (-120, 120),
            SizeOverLife = [0.8f, 1, 0.85f, 0.55f, 0], Tones = Fire, GoesBehind = true,
        },
    };

    /// <summary>They glimmer on when the fire has gone.</summary>
    static SceneObject Embers(int count) => new("Embers")
    {
        new ParticleSystem("particle-dot")
        {
            Layer = SortingLayers.BigParticles, Order = SparksOrder, Joins = Joins.AtBirth, Burst = count, StartTint = Orange, GoesBehind = true,
            Delay = 0.1f, Life = (0.6f, 1.1f), Speed = (2.5f, 6), Drag = 3.5f, Gravity = new(0, 1.5f), Size = (0.09f, 0.15f), Radius = 0.4f,
            SizeOverLife = [1, 1, 0.6f, 0.9f, 0.4f, 0.6f, 0], Tones = [new() { Size = [0.55f], Tint = [Color.Cream] }],
        },
    };
}
