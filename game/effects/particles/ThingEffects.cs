using static Bravura.Game.EffectTones;

namespace Bravura.Game;

/// <summary>What appears, falls or is picked up in a level, and signs over enemies.</summary>
static partial class ThingEffects
{
    const string Systems = "Templates/ParticleSystemEffects/";

    [Template(Systems + "SpawnerSpawnEffect_Flash")]
    static SceneObject Appearance() => new("SpawnerSpawnEffect_Flash")
    {
        new ParticleSystem("flash-spawn")
        {
            Layer = SortingLayers.Effects, Order = 15, Burst = 1, Life = 0.3f, Speed = 0, Size = 1.7f, Rotation = (0, 360),
            Spin = 240, SizeOverLife = [0.3f, 1, 0.9f, 0.5f, 0],
        },
        new SceneObject("Ring")
        {
            new ParticleSystem("particle-ring")
            {
                Layer = SortingLayers.Effects, Order = 14, Joins = Joins.AtBirth, Burst = 1, StartTint = PaleViolet,
                Delay = 0.05f, Life = 0.35f, Speed = 0, Size = 2.3f, SizeOverLife = [0.3f, 0.75f, 0.93f, 1], AlphaOverLife = [1, 0.8f, 0.5f, 0],
            },
        },
    };

    [Template(Systems + "SpawnerSpawnEffect_Sparks")]
    static SceneObject AppearanceStars() => new("SpawnerSpawnEffect_Sparks")
    {
        new ParticleSystem("particle-star")
        {
            Layer = SortingLayers.Effects, Order = 16, StartTint = Color.Cream, StartTint2 = PaleViolet,
            Life = (0.35f, 0.6f), Speed = (2, 5), Drag = 4, Size = (0.16f, 0.3f), Radius = 0.3f,
            Rotation = (0, 360), Spin = (-360, 360), SizeOverLife = [0.6f, 1, 0.7f, 0],
        },
    };

    [Template(Systems + "BushLeaveParticleSystemEffect", "BushLeaveParticleSystemEffect", "particle-leaf-summer")]
    [Template(Systems + "BushLeaveParticleSystemEffectDesert", "BushLeaveParticleSystemEffectDesert", "particle-leaf-desert")]
    [Template(Systems + "BushLeaveParticleSystemEffectWinter", "BushLeaveParticleSystemEffectWinter", "particle-leaf-winter")]
    [Template(Systems + "BushLeaveParticleSystemEffect3D", "BushLeaveParticleSystemEffect3D", "particle-leaf")] // takes the season's colour
    static SceneObject Leaves(string name, string picture) => new(name)
    {
        new ParticleSystem(picture)
        {
            Layer = SortingLayers.Bushes, Order = 1, Life = (0.7f, 1.4f), Speed = (1, 4), Drag = 3, Size = (0.11f, 0.2f), Radius = 0.45f,
            Rotation = (0, 360), Spin = (-300, 300), Gravity = new(0, -0.8f), SizeOverLife = [0.9f, 1.3f, 1.1f, 1, 0.8f, 0],
        },
    };

    [Template(Systems + "CoinFlyoffParticleSystemBronze", "CoinFlyoffParticleSystemBronze", "coin-bronze")]
    [Template(Systems + "CoinFlyoffParticleSystemGold", "CoinFlyoffParticleSystemGold", "coin-gold")]
    [Template(Systems + "CoinFlyoffParticleSystemPlatinum", "CoinFlyoffParticleSystemPlatinum", "coin-platinum")]
    [Template(Systems + "New/For3D/CoinFountainPS", "CoinFountainPS", "particle-coin")] // takes the coin's colour
    static SceneObject Coin(string name, string picture) => new(name)
    {
        new ParticleSystem(picture)
        {
            Layer = SortingLayers.UpperHitEffects, Order = 5, Angle = 14, Life = 0.6f, Speed = (4, 5), Gravity = new(0, -9), Size = 0.4f, Spin = (-90, 90),
            SizeOverLife = [0.8f, 1.15f, 1.1f, 0.8f, 0],
        },
        new SceneObject("Glitter")
        {
            new ParticleSystem("particle-flare")
            {
                Layer = SortingLayers.UpperHitEffects, Order = 4, Joins = Joins.InFlight, Rate = 14, StartTint = Color.Cream,
                Life = (0.2f, 0.35f), Speed = 0, Size = (0.15f, 0.35f), Rotation = (0, 45), SizeOverLife = [0, 1, 0],
            },
        },
    };

    [Template(Systems + "ExclamationParticleSystemEffect", "ExclamationParticleSystemEffect", "emotion-exclamation")]
    [Template(Systems + "QuestionMarkParticleSystemEffect", "QuestionMarkParticleSystemEffect", "emotion-question")]
    [Template(Systems + "ThreeDotsParticleSystemEffect", "ThreeDotsParticleSystemEffect", "emotion-dots")]
    static SceneObject Emotion(string name, string picture) => new(name)
    {
        new ParticleSystem(picture)
        {
            Layer = SortingLayers.UpperHitEffects, Order = 10, Angle = 0, Life = 1.3f, Speed = 0.35f, Size = 0.62f,
            SizeOverLife = [0.2f, 1.2f, 1, 1, 1, 1, 1, 1, 1, 1, 0.9f, 0], // pops up, and away
        },
    };
}
