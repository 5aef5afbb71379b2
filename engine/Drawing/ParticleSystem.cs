namespace Bravura.Engine;

/// <summary>A value drawn anew for each particle between two bounds.</summary>
public readonly record struct Spread(float From, float To)
{
    public static implicit operator Spread(float value) => new(value, value);
    public static implicit operator Spread((float From, float To) range) => new(range.From, range.To);
    public float Draw() => From == To ? From : Dice.Range(From, To);
}

/// <summary>
/// Many small pictures that fly and fade. They live in the world: moving their system does not drag them.
/// Systems on child objects start together with this one.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    public ParticleSystem() { }
    public ParticleSystem(string picture) => Sprite = Sprite.Load(picture);

    public Sprite? Sprite { get; set; }
    /// <summary>One of these at random for each particle, in place of <see cref="Sprite"/>.</summary>
    public Sprite[]? Sprites { get; set; }

    // At birth
    public Spread Life { get; set; } = 1;              // seconds
    public Spread Speed { get; set; } = 1;             // units per second, outwards
    public Spread Size { get; set; } = 1;              // world units
    public Spread Rotation { get; set; } = 0;          // degrees
    public Color StartTint { get; set; } = Color.White;
    public Color? StartTint2 { get; set; }             // a colour between the two
    /// <summary>Direction of flight around the object's up, in degrees to both sides; 180 is all round.</summary>
    public float Angle { get; set; } = 180;
    /// <summary>They begin anywhere within this circle.</summary>
    public float Radius { get; set; }
    /// <summary>They begin anywhere within this box, if set.</summary>
    public Vector2 Box { get; set; }

    // Over their life: values at equal distances in time, from birth to end
    public float[]? SizeOverLife { get; set; }
    public float[]? AlphaOverLife { get; set; }
    public Color[]? TintOverLife { get; set; }
    public Spread Spin { get; set; } = 0;              // degrees per second
    public Vector2 Gravity { get; set; }               // units per second²
    public float Drag { get; set; }                    // share of speed lost per second
    public bool FaceFlight { get; set; }               // turned along their way
    public float Stretch { get; set; } = 1;            // length along their way

    // How many
    public float Rate { get; set; }                    // a second, while playing
    public int Burst { get; set; }                     // at each play
    public int Burst2 { get; set; }                    // up to so many, if larger
    public float Duration { get; set; } = 1;
    public bool Loop { get; set; }
    public bool PlayAtOnce { get; set; }
    public int Most { get; set; } = 1000;
    public float SimulationSpeed { get; set; } = 1;
    public bool UnscaledTime { get; set; }

    public bool Playing => false;
    public int Count => 0;

    /// <summary>Starts it and the systems below it, bursts included; living particles stay.</summary>
    public void Play() { }
    /// <summary>No new particles; the living ones end in their time.</summary>
    public void Stop() { }
    public void Clear() { }
    /// <summary>Adds exactly so many now, also when stopped, here only.</summary>
    public void Emit(int count) { }
}
