using static Bravura.Game.EffectTones;

namespace Bravura.Game;

// How the richer set celebrates
static partial class InterfaceEffects
{
    const string Blue = "#4a86f0", PaleBlue = "#a9cbff", Green = "#5ecb3e", Lime = "#b6f08a", Purple = "#a25bf2", Lilac = "#d3aeff";
    const string Scarlet = "#f24c3d", Rose = "#ff9a85", Gold = "#ffc93c", Straw = "#ffe58a", Amber = "#ffa02e";

    /// <summary>Under a finger that taps.</summary>
    [Template(Systems + "New/SwordHitMagicYellow")]
    static SceneObject Tap() => new("SwordHitMagicYellow") { Pop(1.1f), Ring(Yellow, 1.3f), Glitter(7, size: 0.65f) };

    [Template(Systems + "New/Fireworks/FireworkBlue", "FireworkBlue", Blue, PaleBlue)]
    [Template(Systems + "New/Fireworks/FireworkGreen", "FireworkGreen", Green, Lime)]
    [Template(Systems + "New/Fireworks/FireworkPurple", "FireworkPurple", Purple, Lilac)]
    [Template(Systems + "New/Fireworks/FireworkRed", "FireworkRed", Scarlet, Rose)]
    [Template(Systems + "New/Fireworks/FireworkYellow", "FireworkYellow", Gold, Straw)]
    static SceneObject Firework(string name, string paint, string light)
    {
        var streaks = Fireworks().Joining(56, size: 0.85f);
        streaks.Need<ParticleSystem>().StartTint = Color.Parse(paint);
        streaks.Need<ParticleSystem>().Size = (0.18f, 0.3f);
        streaks.Add(new SceneObject("Tails")
        {
            new ParticleSystem("particle-dot")
            {
                Layer = SortingLayers.Interface, Order = 1, UnscaledTime = true, Joins = Joins.InFlight, Rate = 12, StartTint = Color.Parse(paint),
                Life = (0.2f, 0.4f), Speed = 0, Size = (0.13f, 0.2f), SizeOverLife = [1, 0.7f, 0],
            },
        });
        return new(name) { Pop(3.2f), Ring(Color.Parse(light), 4.5f), streaks, Glitter(12, size: 1.5f) };
    }

    [Template(Systems + "New/Confetti/ConfettiBlastBlue", "ConfettiBlastBlue", $"{Blue} {PaleBlue}")]
    [Template(Systems + "New/Confetti/ConfettiBlastGreenYellow", "ConfettiBlastGreenYellow", $"{Green} {Gold}")]
    [Template(Systems + "New/Confetti/ConfettiBlastOrangeGreen", "ConfettiBlastOrangeGreen", $"{Amber} {Green}")]
    [Template(Systems + "New/Confetti/ConfettiBlastOrangePurple", "ConfettiBlastOrangePurple", $"{Amber} {Purple}")]
    [Template(Systems + "New/Confetti/ConfettiBlastRainbow", "ConfettiBlastRainbow", $"{Scarlet} {Amber} {Gold} {Green} {Blue} {Purple}")]
    [Template(Systems + "New/Confetti/ConfettiBlastRed", "ConfettiBlastRed", $"{Scarlet} {Rose}")]
    static SceneObject Confetti(string name, string paints)
    {
        const int Pieces = 72;
        var colors = paints.Split(' ');
        SceneObject blast = new(name) { Pop(2.2f), Ring(Color.Cream, 3) };
        foreach (string color in colors)
            blast.Add(new SceneObject("Paper")
            {
                new ParticleSystem
                {
                    Sprites = [Sprite.Need("particle-confetti-1"), Sprite.Need("particle-confetti-2"), Sprite.Need("particle-confetti-3")],
                    Layer = SortingLayers.Interface, Order = 2, UnscaledTime = true, Joins = Joins.AtBirth, Burst = Pieces / colors.Length,
                    StartTint = Color.Parse(color), Life = (1.2f, 2.2f), Speed = (2, 12), Drag = 4, Gravity = new(0, -4.5f), Size = (0.15f, 0.24f),
                    Rotation = (0, 360), Spin = (-500, 500), SizeOverLife = [0.8f, 1, 0.7f, 1, 0.7f, 1, 0.7f, 0.9f, 0], // it flutters
                },
            });
        return blast;
    }

    /// <summary>Played at eight times its size and at half its speed.</summary>
    [Template(Systems + "New/GoldCoinBlast")]
    static SceneObject CoinBlast()
    {
        const float Small = 1 / 8f;
        var coins = Coins().Joining(28, size: Small);
        var system = coins.Need<ParticleSystem>();
        system.Angle = 70;
        system.Life = (0.9f, 1.4f);
        system.Speed = (5, 12);
        system.Size = (0.4f, 0.6f);
        system.Drag = 1;
        return new SceneObject("GoldCoinBlast") { Pop(4 * Small), Ring(Yellow, 5 * Small), coins, Glitter(14, size: 1.6f * Small) }.Hurried(2);
    }

    static ParticleSystem Pop(float size) => new("particle-flare")
    {
        Layer = SortingLayers.Interface, Order = 3, UnscaledTime = true, Burst = 1, StartTint = Color.Cream,
        Life = 0.3f, Speed = 0, Size = size, Rotation = (0, 90), Spin = 120, SizeOverLife = [0.4f, 1, 0.7f, 0],
    };

    static SceneObject Ring(Color color, float size) => BlastEffects.Ring(color, size, delay: 0, SortingLayers.Interface);
    static SceneObject Glitter(int count, float size) => PrizeCoin().Joining(count, size);
}
