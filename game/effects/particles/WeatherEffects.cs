namespace Bravura.Game;

/// <summary>Weather over a view of 5 units, at the widest screen. It stands in the middle of the view.</summary>
static class WeatherEffects
{
    const string Systems = "Templates/ParticleSystemEffects/";
    const string Layer = SortingLayers.TankShootPointer; // over the fog
    static readonly Color shade = Color.Parse("#4a3f7d");
    static readonly Vector2 view = new(25, 12), turnedView = new(12, 25); // for what flies to the right

    /// <summary>Drops that burst on the ground.</summary>
    [Template(Systems + "RainDropParticleSystemEffect")]
    static SceneObject Splashes() => new("RainDropParticleSystemEffect")
    {
        new ParticleSystem("particle-rain-splash")
        {
            Layer = SortingLayers.Shadows, Order = 2, PlayAtOnce = true, Loop = true, Box = view,
            Life = (0.25f, 0.4f), Speed = 0, Size = (0.18f, 0.32f), SizeOverLife = [0.5f, 1, 1.1f], AlphaOverLife = [0.9f, 0.7f, 0],
        },
    };

    [Template(Systems + "RainFallParticleSystemEffect")]
    static SceneObject Rain() => new("RainFallParticleSystemEffect", rotation: 168)
    {
        new ParticleSystem("particle-rain")
        {
            Layer = Layer, PlayAtOnce = true, Loop = true, Box = view + new Vector2(2, 4), FaceFlight = true, Stretch = 3,
            Angle = 1, Life = (0.5f, 0.8f), Speed = (13, 17), Size = (0.06f, 0.1f), AlphaOverLife = [0, 1, 1, 1, 0],
        },
    };

    [Template(Systems + "SnowParticleSystemEffect")]
    static SceneObject Snow() => new("SnowParticleSystemEffect", rotation: 195)
    {
        new ParticleSystem("particle-snow")
        {
            Layer = Layer, PlayAtOnce = true, Loop = true, Box = view + new Vector2(2, 2), Most = 1500,
            Angle = 25, Life = (1, 1.8f), Speed = (0.8f, 2), Size = (0.12f, 0.28f), SizeOverLife = [0, 1, 0.9f, 0.7f, 0.5f, 0], // from above down to the ground
        },
    };

    // In the tilted look it falls from above: each lives until it meets the floor.

    [Template(Systems + "New/For3D/Weather/RainHard")]
    static SceneObject FallingRain() => new("RainHard", z: -5, rotation: 168)
    {
        new ParticleSystem("particle-rain")
        {
            Layer = SortingLayers.Downpour, PlayAtOnce = true, Loop = true, Box = view, FaceFlight = true, Stretch = 3,
            Angle = 1, Life = 0.4f, Sink = 12.5f, Speed = (5, 7), Size = (0.06f, 0.09f), AlphaOverLife = [0, 1, 1, 1, 0.6f],
        },
        new SceneObject("Splashes")
        {
            new ParticleSystem("particle-rain-splash")
            {
                Layer = SortingLayers.Shadows, Order = 2, Joins = Joins.AsRemains, Rotation = 0,
                Life = (0.25f, 0.4f), Speed = 0, SizeOverLife = [2, 4, 4.4f], AlphaOverLife = [0.9f, 0.7f, 0],
            },
        },
    };

    [Template(Systems + "New/For3D/Weather/SnowHard")]
    static SceneObject FallingSnow() => new("SnowHard", z: -4, rotation: 195)
    {
        new ParticleSystem("particle-snow")
        {
            Layer = SortingLayers.Downpour, PlayAtOnce = true, Loop = true, Box = view, Drag = 0.8f,
            Angle = 40, Life = 1.6f, Sink = 2.5f, Speed = (0.3f, 1.2f), Size = (0.1f, 0.22f), SizeOverLife = [0, 1, 1, 1, 0.8f, 0],
        },
    };

    [Template(Systems + "New/Weather/CloudsStormy")]
    static SceneObject Clouds() => new("CloudsStormy", rotation: -90)
    {
        new ParticleSystem("cloud-shadow")
        {
            Layer = SortingLayers.ShardDecals, Order = -3, Apart = 0.8f, PlayAtOnce = true, Loop = true, Rate = 1, Box = turnedView, Angle = 0,
            Rotation = 90, Life = (9, 13), Speed = 1.1f, Size = (7, 11), StartTint = shade, AlphaOverLife = [0, 0.2f, 0.2f, 0.2f, 0],
        },
    };

    [Template(Systems + "New/Weather/WindlinesStormy", "WindlinesStormy", "particle-leaf-summer")]
    [Template(Systems + "New/Weather/WindlinesStormyAutumn", "WindlinesStormyAutumn", "particle-leaf-desert")]
    static SceneObject WindWithLeaves(string name, string leaf) => new(name, rotation: -95)
    {
        Lines(9),
        new SceneObject("BlowingLeaves")
        {
            new ParticleSystem(leaf)
            {
                Layer = Layer, PlayAtOnce = true, Loop = true, Rate = 18, Box = turnedView, Angle = 10,
                Life = (1.2f, 2.2f), Speed = (5, 9), Size = (0.18f, 0.3f),
                Rotation = (0, 360), Spin = (-500, 500), SizeOverLife = [0, 1, 1.2f, 0.8f, 1, 0],
            },
        },
        Haze("SmokeWhiteSoft", 1.5f),
    };

    [Template(Systems + "New/Weather/WindlinesStormyNoLeaves")]
    static SceneObject Wind() => new("WindlinesStormyNoLeaves", rotation: -95) { Lines(9), Haze("SmokeWhiteSoft", 1.5f) };

    [Template(Systems + "New/Weather/WindlinesSimple")]
    static SceneObject LightWind() => new("WindlinesSimple", rotation: -90) { Lines(3), Haze("Thick", 0.7f) };

    static ParticleSystem Lines(float rate) => new("particle-wind")
    {
        Layer = Layer, PlayAtOnce = true, Loop = true, Rate = rate, Box = turnedView, Angle = 2, Rotation = 90,
        Life = (0.5f, 0.9f), Speed = (6, 10), Size = (0.9f, 1.6f), AlphaOverLife = [0, 0.8f, 0.8f, 0],
    };

    static SceneObject Haze(string name, float rate) => new(name)
    {
        new ParticleSystem("cloud-shadow")
        {
            Layer = SortingLayers.ShardDecals, Order = -3, PlayAtOnce = true, Loop = true, Rate = rate, Box = turnedView, Angle = 3, Rotation = 90,
            Life = (3, 5), Speed = (2, 4), Size = (2, 4), StartTint = shade, AlphaOverLife = [0, 0.05f, 0.05f, 0],
        },
    };
}
