using static Bravura.Game.EffectTones;

namespace Bravura.Game;

/// <summary>
/// What blasts are made of: a flash of two frames, fire that burns out, a ring, sparks, smoke, and pieces that fly and stay on the
/// ground. Fire shrinks rather than fades, so that the battle stays readable; smoke thins out, since shrunken smoke looks like marbles.
/// None of it covers the player's tank.
/// </summary>
static partial class BlastEffects
{
    const string Systems = "Templates/ParticleSystemEffects/";

    // Within a layer: smoke below, fire over it, then light
    const int SmokeOrder = 0, RingOrder = 5, FireOrder = 10, SparksOrder = 20, FlashOrder = 30;

    [Template(Systems + "ExplosionEffect_Flash")]
    static SceneObject Flash() => new("ExplosionEffect_Flash") { Glare(1.1f), Rays(), FireBalls(), Ring(Color.Cream, 4.2f) };

    static ParticleSystem Glare(float size) => new("particle-dot")
    {
        Layer = SortingLayers.BigParticles, Order = FlashOrder, Burst = 1, StartTint = Color.Cream,
        Life = 0.05f, Speed = 0, Size = size, SizeOverLife = [0.9f, 1, 0.7f], GoesBehind = true,
    };

    static SceneObject Rays(float size = 2.7f, float delay = 0) => new("Rays")
    {
        new ParticleSystem("flash-explosion")
        {
            Layer = SortingLayers.BigParticles, Order = FlashOrder - 1, Joins = Joins.AtBirth, Burst = 1,
            Delay = delay, Life = 0.16f, Speed = 0, Size = size, Rotation = (0, 360), SizeOverLife = [0.6f, 1, 0.95f, 0.7f], GoesBehind = true,
        },
    };

    static SceneObject FireBalls() => new("Fire")
    {
        new ParticleSystem("particle-dot")
        {
            Layer = SortingLayers.BigParticles, Order = FireOrder, Joins = Joins.AtBirth, Burst = 8, Burst2 = 10, StartTint = Red,
            Delay = (0.03f, 0.08f), Life = (0.3f, 0.55f), Speed = (1, 5.5f), Drag = 7, Size = (0.7f, 1.15f), Radius = 0.2f,
            SizeOverLife = [0.8f, 1, 0.85f, 0.55f, 0], Tones = Fire, GoesBehind = true,
        },
    };

    /// <summary>It runs outwards from each particle of the system above.</summary>
    public static SceneObject Ring(Color color, float size, float delay = 0.04f, string layer = SortingLayers.Effects) => new("Ring")
    {
        new ParticleSystem("particle-ring")
        {
            Layer = layer, Order = RingOrder, Joins = Joins.AtBirth, Burst = 1, StartTint = color, UnscaledTime = layer == SortingLayers.Interface,
            Delay = delay, Life = 0.32f, Speed = 0, Size = size,
            SizeOverLife = [0.35f, 0.7f, 0.88f, 0.97f, 1], AlphaOverLife = [0.9f, 0.7f, 0.4f, 0], GoesBehind = layer != SortingLayers.Interface,
        },
    };

    [Template(Systems + "ExplosionEffect_Sparks")]
    static SceneObject Sparks() => new("ExplosionEffect_Sparks")
    {
        new ParticleSystem("particle-spark")
        {
            Layer = SortingLayers.BigParticles, Order = SparksOrder, FaceFlight = true, Stretch = 1.6f, GoesBehind = true,
            Life = (0.25f, 0.5f), Speed = (6, 13), Drag = 5, Size = (0.2f, 0.36f), Radius = 0.3f, SizeOverLife = [1, 1, 0.7f, 0],
        },
    };

    [Template(Systems + "ExplosionEffect_DarkSmoke")]
    static SceneObject BlastSmoke() => new("ExplosionEffect_DarkSmoke")
    {
        new ParticleSystem("particle-puff")
        {
            Layer = SortingLayers.BigParticles, Order = SmokeOrder, StartTint = Soot,
            Delay = (0.08f, 0.2f), Life = (0.6f, 1.1f), Speed = (0.6f, 2.6f), Drag = 3.5f, Size = (0.6f, 1), Radius = 0.3f,
            Gravity = new(0, 0.5f), Rotation = (0, 360), SizeOverLife = [0.4f, 1, 1, 0.9f, 0.8f],
            AlphaOverLife = Thinning, Tones = DarkSmoke, IsSmoke = true, GoesBehind = true,
        },
        new SceneObject("Lumps")
        {
            new ParticleSystem("particle-puff")
            {
                Layer = SortingLayers.BigParticles, Order = SmokeOrder, Joins = Joins.AtBirth, Burst = 2, StartTint = Soot,
                Delay = (0.12f, 0.25f), Life = (0.5f, 1), Speed = (0.6f, 2.2f), Drag = 3, Size = (0.3f, 0.6f), Radius = 0.3f,
                Gravity = new(0, 0.6f), Rotation = (0, 360), SizeOverLife = [0.4f, 1, 0.9f, 0.7f],
                AlphaOverLife = Thinning, Tones = DarkSmoke, IsSmoke = true, GoesBehind = true,
            },
        },
    };

    // --- pieces ---

    static ParticleSystem Pieces(params string[] pictures) => new()
    {
        Sprites = [.. pictures.Select(Sprite.Need)], Layer = SortingLayers.Effects, Order = SparksOrder, GoesBehind = true,
        Life = (0.35f, 0.6f), Speed = (3, 8), Drag = 5, Size = (0.24f, 0.36f), Radius = 0.25f, Rotation = (0, 360), Spin = (-700, 700),
        SizeOverLife = [0.8f, 1.4f, 1.3f, 0.8f], // thrown up, and down again
    };

    /// <summary>Where pieces fall they lie for a while, but turn faint at once: only what matters in play may stand out from the ground.</summary>
    static SceneObject Remains(params string[] pictures) => new("Remains")
    {
        new ParticleSystem
        {
            Sprites = [.. pictures.Select(Sprite.Need)], Layer = SortingLayers.ShardDecals, Joins = Joins.AsRemains,
            Life = (1.5f, 3), Speed = 0, SizeOverLife = [0.8f, 0.7f, 0.7f, 0.7f, 0.6f], AlphaOverLife = [0.8f, 0.35f, 0.3f, 0.25f, 0],
        },
    };

    static SceneObject Trail() => new("Trail")
    {
        new ParticleSystem("particle-puff")
        {
            Layer = SortingLayers.Effects, Order = SmokeOrder, Joins = Joins.InFlight, Rate = 40, StartTint = Soot,
            Life = (0.25f, 0.5f), Speed = (0, 0.3f), Size = (0.2f, 0.34f),
            Rotation = (0, 360), SizeOverLife = [0.8f, 1, 0.8f], AlphaOverLife = Thinning, Tones = DarkSmoke, IsSmoke = true, GoesBehind = true,
        },
    };

    [Template(Systems + "ExplodedTankParticleSystemEffect1")]
    static SceneObject TankPieces() => new("ExplodedTankParticleSystemEffect1")
    {
        Pieces("particle-shard-metal-1", "particle-shard-metal-2"),
        Remains("particle-shard-metal-1", "particle-shard-metal-2"),
        Trail(),
    };

    [Template(Systems + "ExplodedSpawnerParticleSystemEffect")]
    static SceneObject SpawnerPieces()
    {
        string[] pictures = ["particle-shard-metal-1", "particle-shard-steel-1", "particle-shard-metal-2"];
        var pieces = Pieces(pictures);
        (pieces.Size, pieces.Speed) = ((0.28f, 0.44f), (4, 10));
        return new("ExplodedSpawnerParticleSystemEffect") { pieces, Remains(pictures), Trail() };
    }

    [Template(Systems + "WallShardParticleSystemEffect", "WallShardParticleSystemEffect", "particle-shard-wall", "#e8935f")]
    [Template(Systems + "HarderWallShardParticleSystemEffect", "HarderWallShardParticleSystemEffect", "particle-shard-wall-hard", "#bd5274")]
    [Template(Systems + "SpecialWallShardParticleSystemEffect", "SpecialWallShardParticleSystemEffect", "particle-shard-wall-special", "#cf5f14")]
    [Template(Systems + "CrateShardParticleSystemEffect", "CrateShardParticleSystemEffect", "particle-shard-crate", "#d99447")]
    static SceneObject Shards(string name, string picture, string dust)
    {
        string[] pictures = [picture + "-1", picture + "-2"];
        return new(name) { Pieces(pictures), Remains(pictures), Dust(Color.Parse(dust)) };
    }

    static SceneObject Dust(Color color) => new("Dust")
    {
        new ParticleSystem("particle-dot")
        {
            Layer = SortingLayers.Effects, Order = SmokeOrder, Joins = Joins.AtBirth, Burst = 1, Burst2 = 2, StartTint = color,
            Life = (0.3f, 0.6f), Speed = (0.5f, 2.5f), Drag = 4, Size = (0.25f, 0.5f), Radius = 0.3f, SizeOverLife = [0.6f, 1, 0.7f, 0],
            Tones = [new() { Size = [0.75f], Tint = [Color.Cream.WithAlpha(0.3f)], Rise = 0.08f }], IsSmoke = true,
        },
    };

    [Template("Templates/ExplosionDecal")]
    static SceneObject Scorch() => new("ExplosionDecal", rotation: Dice.Range(0f, 360f))
    {
        new SpriteRenderer("decal-scorch-1") { Layer = SortingLayers.ShardDecals, Order = -1, Size = new(1.7f) },
        new DisappearingDecal { ExplosionDecal2 = Sprite.Need("decal-scorch-2") },
    };

    // --- smoke ---

    [Template(Systems + "SmokeParticleSystemEffect", "SmokeParticleSystemEffect", 1f)]
    [Template(Systems + "New/For3D/Smoke3DWhitePS", "Smoke3DWhitePS", 1.15f)] // larger, since one is emitted at a time
    static SceneObject Puff(string name, float size) => new(name)
    {
        new ParticleSystem("particle-puff")
        {
            Layer = SortingLayers.Effects, Order = SmokeOrder, StartTint = Smoke,
            Life = (0.45f, 0.8f), Speed = (0.1f, 0.6f), Size = (0.3f * size, 0.5f * size), Gravity = new(0, 0.8f),
            Rotation = (0, 360), SizeOverLife = [0.5f, 1, 0.9f, 0.6f], AlphaOverLife = Thinning, Tones = WhiteSmoke, IsSmoke = true,
        },
    };

    [Template(Systems + "DarkSmokeParticleSystemEffect")]
    static SceneObject DarkPuff() => new("DarkSmokeParticleSystemEffect")
    {
        new ParticleSystem("particle-puff")
        {
            Layer = SortingLayers.Effects, Order = SmokeOrder, StartTint = Soot,
            Life = (0.6f, 1.1f), Speed = (0.2f, 0.9f), Size = (0.4f, 0.7f), Gravity = new(0, 0.6f),
            Rotation = (0, 360), SizeOverLife = [0.5f, 1, 1, 0.9f], AlphaOverLife = Thinning, Tones = DarkSmoke, IsSmoke = true,
        },
    };

    /// <summary>Leaves backwards, hence the negative speed.</summary>
    [Template(Systems + "MissileLaunchSmokeParticleSystemEffect")]
    static SceneObject LaunchSmoke() => new("MissileLaunchSmokeParticleSystemEffect")
    {
        new ParticleSystem("particle-puff")
        {
            Layer = SortingLayers.Effects, Order = SmokeOrder, StartTint = Smoke, Angle = 16,
            Life = (0.3f, 0.6f), Speed = (-6, -1), Drag = 5, Size = (0.22f, 0.42f),
            Rotation = (0, 360), SizeOverLife = [0.5f, 1, 0.8f], AlphaOverLife = Thinning, Tones = WhiteSmoke, IsSmoke = true,
        },
    };

    [Template(Systems + "New/SmokeBurstWhite1")]
    static SceneObject SmokeBurst() => new("SmokeBurstWhite1")
    {
        new ParticleSystem("particle-puff")
        {
            Layer = SortingLayers.Effects, Order = SmokeOrder, StartTint = Smoke, Angle = 20,
            Life = (0.4f, 0.7f), Speed = (0.3f, 1), Size = (0.3f, 0.45f),
            Rotation = (0, 360), SizeOverLife = [0.6f, 1, 0.7f], AlphaOverLife = Thinning, Tones = WhiteSmoke, IsSmoke = true,
        },
    };

    /// <summary>The picture follows the season. Tanks throw up to a hundred a second, so each is small and short-lived.</summary>
    [Template(Systems + "TracksDirtParticleSystemEffect")]
    static SceneObject TracksDirt() => new("TracksDirtParticleSystemEffect")
    {
        new ParticleSystem("particle-dust-summer")
        {
            Layer = SortingLayers.Shadows, Order = 1,
            Life = (0.15f, 0.45f), Speed = (0.1f, 0.7f), Size = (0.1f, 0.26f), Radius = 0.12f, Rotation = (-30, 30),
            SizeOverLife = [0.6f, 1, 0.8f, 0], AlphaOverLife = [0.75f, 0.6f, 0.3f],
        },
    };

    [Template(Systems + "New/For3D/TracksSmoke3DWhitePS")]
    static SceneObject TracksSmoke() => new("TracksSmoke3DWhitePS")
    {
        new ParticleSystem("particle-puff")
        {
            Layer = SortingLayers.Shadows, Order = 1, StartTint = Color.Cream,
            Life = (0.2f, 0.5f), Speed = (0.1f, 0.7f), Size = (0.14f, 0.3f), Radius = 0.12f, Rotation = (0, 360),
            SizeOverLife = [0.6f, 1, 0.8f, 0], AlphaOverLife = [0.5f, 0.4f, 0.2f],
        },
    };
}
