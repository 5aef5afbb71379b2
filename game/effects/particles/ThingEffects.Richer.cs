using static Bravura.Game.EffectTones;

namespace Bravura.Game;

// What the richer set shows of things and feelings
static partial class ThingEffects
{
    /// <summary>Played at three quarters of its size.</summary>
    [Template(Systems + "New/NewSpawnerSpawnEffect")]
    static SceneObject RichAppearance()
    {
        var effect = Appearance();
        effect.Name = "NewSpawnerSpawnEffect";
        effect.Need<ParticleSystem>().Size = 2.2f;
        effect.Need("Ring").Scale = 1.3f;
        effect.Add(AppearanceStars().Joining(7, size: 1.3f));
        effect.Add(BlastEffects.Ring(Color.Cream, 2.2f, delay: 0.14f));
        effect.Add(Twinkles(5, size: 0.55f));
        return effect;
    }

    /// <summary>Played at twice its size, over the player's tank, which must stay to be seen.</summary>
    [Template(Systems + "New/HealOnce")]
    static SceneObject Heal() => new("HealOnce")
    {
        new ParticleSystem("particle-ring")
        {
            Layer = SortingLayers.Effects, Order = 14, Burst = 1, StartTint = PaleGreen, Life = 0.45f, Speed = 0, Size = 1.2f,
            SizeOverLife = [0.45f, 0.8f, 0.95f, 1], AlphaOverLife = [1, 1, 0.6f, 0],
        },
        BlastEffects.Ring(Color.Cream, 1, delay: 0.14f),
        new SceneObject("Crosses")
        {
            new ParticleSystem("particle-heal")
            {
                Layer = SortingLayers.UpperHitEffects, Order = 6, Joins = Joins.AtBirth, Burst = 7,
                Delay = (0, 0.3f), Life = (0.55f, 0.8f), Speed = (0.6f, 1), Drag = 3, Gravity = new(0, 5), Size = (0.12f, 0.19f), Radius = 0.35f,
                SizeOverLife = [0.3f, 1.1f, 1, 0.9f, 0],
            },
        },
        Twinkles(5, size: 0.22f),
    };

    static SceneObject Twinkles(int count, float size) => new("Twinkles")
    {
        new ParticleSystem("particle-flare")
        {
            Layer = SortingLayers.UpperHitEffects, Order = 4, Joins = Joins.AtBirth, Burst = count, StartTint = Color.Cream,
            Delay = (0.1f, 0.45f), Life = 0.3f, Speed = 0, Size = (size * 0.7f, size), Radius = size * 2.2f, SizeOverLife = [0, 1, 0],
        },
    };

    /// <summary>Played at 0.8 of its size and at twice its speed.</summary>
    [Template(Systems + "New/Emoji/EmojiAngry", "EmojiAngry", "emoji-angry")]
    [Template(Systems + "New/Emoji/EmojiAngry2", "EmojiAngry2", "emoji-angry-2")]
    [Template(Systems + "New/Emoji/EmojiPleading", "EmojiPleading", "emoji-pleading")]
    [Template(Systems + "New/Emoji/EmojiNervous", "EmojiNervous", "emoji-nervous")]
    [Template(Systems + "New/Emoji/EmojiMad", "EmojiMad", "emoji-mad")]
    [Template(Systems + "New/Emoji/EmojiLaughCry", "EmojiLaughCry", "emoji-laugh-cry")]
    [Template(Systems + "New/Emoji/EmojiInjured", "EmojiInjured", "emoji-injured")]
    [Template(Systems + "New/Emoji/EmojiHappy", "EmojiHappy", "emoji-happy")]
    [Template(Systems + "New/Emoji/EmojiDisappointed", "EmojiDisappointed", "emoji-disappointed")]
    [Template(Systems + "New/Emoji/EmojiDerpGasp", "EmojiDerpGasp", "emoji-derp-gasp")]
    [Template(Systems + "New/Emoji/EmojiDerp", "EmojiDerp", "emoji-derp")]
    [Template(Systems + "New/Emoji/EmojiDead", "EmojiDead", "emoji-dead")]
    [Template(Systems + "New/Emoji/EmojiCool", "EmojiCool", "emoji-cool")]
    [Template(Systems + "New/Emoji/EmojiClenchTeeth", "EmojiClenchTeeth", "emoji-clench-teeth")]
    [Template(Systems + "New/Emoji/EmojiBlush", "EmojiBlush", "emoji-blush")]
    [Template(Systems + "New/Emoji/EmojiSad", "EmojiSad", "emoji-sad")]
    [Template(Systems + "New/Emoji/EmojiShocked", "EmojiShocked", "emoji-shocked")]
    [Template(Systems + "New/Emoji/EmojiSilly", "EmojiSilly", "emoji-silly")]
    [Template(Systems + "New/Emoji/EmojiSillyHappy", "EmojiSillyHappy", "emoji-silly-happy")]
    [Template(Systems + "New/Emoji/EmojiSillySmile", "EmojiSillySmile", "emoji-silly-smile")]
    [Template(Systems + "New/Emoji/EmojiSillyWink", "EmojiSillyWink", "emoji-silly-wink")]
    [Template(Systems + "New/Emoji/EmojiSinister", "EmojiSinister", "emoji-sinister")]
    [Template(Systems + "New/Emoji/EmojiSleep", "EmojiSleep", "emoji-sleep")]
    [Template(Systems + "New/Emoji/EmojiSmile", "EmojiSmile", "emoji-smile")]
    [Template(Systems + "New/Emoji/EmojiXD", "EmojiXD", "emoji-xd")]
    static SceneObject Face(string name, string picture)
    {
        var face = Emotion(name, picture);
        var system = face.Need<ParticleSystem>();
        system.Size = 0.95f;
        system.Life = 1.5f;
        system.Rotation = (-8, 8);
        system.Spin = (-6, 6);
        return face.Hurried(0.5f);
    }

    /// <summary>A well into which arms of light and dust are drawn. The portal gives all of it its colour.</summary>
    public static SceneObject Portal() => new("NewPortalEffect")
    {
        new ParticleSystem("particle-swirl")
        {
            Layer = SortingLayers.Pits, Order = 2, Loop = true, Rate = 5, Life = 0.9f, Speed = 0, Size = 1.05f, Rotation = (0, 360), Spin = -380,
            SizeOverLife = [1, 0.85f, 0.6f, 0.15f], AlphaOverLife = [0, 1, 1, 1, 1, 1], TintOverLife = [Color.White, Color.Cream],
        },
        new SceneObject("Well") { new SpriteRenderer("portal-well/player") { Layer = SortingLayers.Pits, Order = 1, Size = new(1.2f) } },
        new SceneObject("PortalGlow")
        {
            new ParticleSystem("particle-dot")
            {
                Layer = SortingLayers.Pits, Loop = true, Rate = 2, Life = 1.3f, Speed = 0, Size = 2.3f,
                SizeOverLife = [1, 0.8f, 0.5f], AlphaOverLife = [0, 0.25f, 0.5f], TintOverLife = [Color.White, Color.White, Color.Cream],
            },
        },
        new SceneObject("PortalDust")
        {
            new ParticleSystem("particle-star")
            {
                Layer = SortingLayers.Pits, Order = 3, Loop = true, Rate = 12, Life = 0.6f, Speed = -1.1f, Size = (0.12f, 0.2f), Radius = 1.15f,
                Spin = -300, SizeOverLife = [0, 1, 0.8f, 0], TintOverLife = [Color.White, Color.White],
            },
        },
    };
}
