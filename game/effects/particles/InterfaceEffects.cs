using static Bravura.Game.EffectTones;

namespace Bravura.Game;

/// <summary>Over the interface, and celebrations. Order 1 of the interface's layer lies over all its widgets.</summary>
static partial class InterfaceEffects
{
    const string Systems = "Templates/ParticleSystemEffects/";

    [Template(Systems + "UIFlareParticleSystem", "UIFlareParticleSystem", 1.5f)]
    [Template(Systems + "UpgradesSparkFlare", "UpgradesSparkFlare", 0.9f)]
    [Template(Systems + "LevelCompleteFireworksFlare", "LevelCompleteFireworksFlare", 3.2f)]
    static SceneObject Flare(string name, float size) => new(name) { Pop(size) };

    [Template(Systems + "LevelCompleteFireworks")]
    static SceneObject Fireworks() => new("LevelCompleteFireworks")
    {
        new ParticleSystem("particle-dot")
        {
            Layer = SortingLayers.Interface, Order = 2, UnscaledTime = true,
            Life = (0.8f, 1.5f), Speed = (5, 12), Drag = 2.8f, Gravity = new(0, -2.5f), Size = (0.12f, 0.26f), SizeOverLife = [0.7f, 1, 0.8f, 0.5f, 0],
            FaceFlight = true, Stretch = 2.4f, Tones = [new() { Size = [0.75f, 0.55f, 0.4f, 0], Tint = [Color.Cream] }],
        },
    };

    [Template(Systems + "OverUICoinFlyoffParticleSystem")]
    static SceneObject Coins() => new("OverUICoinFlyoffParticleSystem")
    {
        new ParticleSystem("coin-gold")
        {
            Layer = SortingLayers.Interface, Order = 2, UnscaledTime = true, Angle = 25,
            Life = (0.6f, 0.9f), Speed = (3, 5), Gravity = new(0, -12), Spin = (-200, 200), SizeOverLife = [0.8f, 1, 1, 0.9f, 0],
        },
    };

    [Template(Systems + "OverUIHPBarFlyoffParticleSystem", "OverUIHPBarFlyoffParticleSystem", "ui-bar-segment")]
    [Template(Systems + "OverUIAmmoBarFlyoffParticleSystem", "OverUIAmmoBarFlyoffParticleSystem", "ui-bar-segment/gold")]
    static SceneObject BarSegment(string name, string picture) => new(name)
    {
        new ParticleSystem(picture)
        {
            Layer = SortingLayers.Interface, Order = 2, Angle = 35,
            Life = 0.7f, Speed = (2, 3.5f), Gravity = new(0, -12), Size = 0.17f, Spin = (-500, 500), SizeOverLife = [1, 1.1f, 1, 0.8f, 0],
        },
    };

    [Template(Systems + "PrizeCoinPickupParticleSystemEffect")]
    static SceneObject PrizeCoin() => new("PrizeCoinPickupParticleSystemEffect")
    {
        new ParticleSystem("particle-star")
        {
            Layer = SortingLayers.Interface, Order = 2, UnscaledTime = true, StartTint = Yellow, StartTint2 = Color.Cream,
            Life = (0.4f, 0.7f), Speed = (2, 5), Drag = 3, Size = (0.2f, 0.35f), Rotation = (0, 360), Spin = (-300, 300), SizeOverLife = [0.6f, 1, 0.7f, 0],
        },
    };

    [Template(Systems + "PurchaseParticleSystemEffect")]
    static SceneObject Purchase() => new("PurchaseParticleSystemEffect")
    {
        new ParticleSystem
        {
            Sprites = [Sprite.Need("particle-star"), Sprite.Need("particle-confetti-1"), Sprite.Need("particle-confetti-2")],
            Layer = SortingLayers.Interface, Order = 2, UnscaledTime = true, StartTint = Yellow, StartTint2 = Color.Cream,
            Life = (0.6f, 1.3f), Speed = (1, 9), Drag = 3, Gravity = new(0, -3), Size = (0.14f, 0.3f),
            Rotation = (0, 360), Spin = (-400, 400), SizeOverLife = [0.8f, 1, 1, 0.7f, 0],
        },
    };

    [Template(Systems + "UpgradeAvailableFalloffParticleSystemEffect")]
    static SceneObject UpgradeSign() => new("UpgradeAvailableFalloffParticleSystemEffect")
    {
        new ParticleSystem("particle-star")
        {
            Layer = SortingLayers.Interface, Order = 2, UnscaledTime = true, StartTint = PaleGreen, Angle = 60,
            Life = (0.5f, 0.8f), Speed = (0.5f, 1.5f), Gravity = new(0, -4), Size = (0.14f, 0.24f),
            Rotation = (0, 360), Spin = (-200, 200), SizeOverLife = [0.6f, 1, 0.6f, 0],
        },
    };

    [Template(Systems + "WireSparkParticleSystemEffect")]
    static SceneObject WireSparks() => new("WireSparkParticleSystemEffect")
    {
        new ParticleSystem("particle-wire-spark")
        {
            Layer = SortingLayers.Interface, Order = 2, UnscaledTime = true,
            Life = (0.3f, 0.7f), Speed = (1, 5), Drag = 1, Gravity = new(0, -9), Size = (0.16f, 0.3f), Spin = (-400, 400), SizeOverLife = [1, 0.8f, 0],
        },
    };
}
