namespace Bravura.Engine;

/// <summary>A value drawn anew for each particle between two bounds.</summary>
public readonly record struct Spread(float From, float To)
{
    public static implicit operator Spread(float value) => new(value, value);
    public static implicit operator Spread((float From, float To) range) => new(range.From, range.To);
    public float Draw() => From == To ? From : Dice.Range(From, To);
}

/// <summary>When a system on a child object makes particles: together with the system above it, or for each particle of that system.</summary>
public enum Joins
{
    /// <summary>Plays when the system above plays.</summary>
    No,
    /// <summary>Bursts wherever a particle of the system above is born.</summary>
    AtBirth,
    /// <summary>Leaves a trail behind each particle of the system above, at its own rate.</summary>
    InFlight,
    /// <summary>Replaces each particle of the system above that ends by one of the same size, rotation and tint.</summary>
    AsRemains,
}

/// <summary>
/// A smaller copy upon each particle, in another colour. It is drawn over all particles of the system, so those that touch look like one
/// body with a light core.
/// </summary>
public sealed class Tone
{
    /// <summary>Share of the particle's size, over its life.</summary>
    public float[] Size { get; init; } = [0.7f];
    public Color[] Tint { get; init; } = [Color.White];
    /// <summary>How far up the screen it sits, in particle sizes: light comes from above.</summary>
    public float Rise { get; init; }
}

/// <summary>
/// Many small pictures that fly and fade. They live in the world: moving their system does not drag them.
/// Systems on child objects start together with this one, or follow its particles (see <see cref="Joins"/>).
/// The object's scale counts for new particles: for size, speed and place.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    struct Particle
    {
        public Vector3 Position;
        public Vector2 Velocity;
        public float Age, Life; // seconds; below 0 it waits to be seen
        public float Size, Rotation, Spin;
        public Color Tint;
        public int Picture;
    }

    Particle[] particles = new Particle[16];
    float time;        // seconds since the last play
    float due;         // share of a particle that the rate still owes
    ParticleSystem[] joining = []; // the systems on child objects that join this one's particles
    bool begins;       // will play in the next LateUpdate: until then, whoever spawned it may still change it

    public ParticleSystem() { }
    public ParticleSystem(string picture) => Sprite = Sprite.Need(picture);

    public Sprite? Sprite { get; set; }
    /// <summary>One of these at random for each particle, in place of <see cref="Sprite"/>.</summary>
    public Sprite[]? Sprites { get; set; }

    public Joins Joins { get; set; }
    public Tone[] Tones { get; set; } = [];
    /// <summary>Its particles grow fainter over each <see cref="Clearing"/>.</summary>
    public bool IsSmoke { get; set; }
    /// <summary>It never covers the <see cref="Foreground"/>.</summary>
    public bool GoesBehind { get; set; }

    // At birth
    public Spread Delay { get; set; } = 0;             // seconds before it is seen and moves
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
    /// <summary>A new particle is left out if its middle would be nearer than this to that of another; 1 is the mean of their sizes.</summary>
    public float Apart { get; set; }

    // Over their life: values at equal distances in time, from birth to end
    public float[]? SizeOverLife { get; set; }
    public float[]? AlphaOverLife { get; set; }
    public Color[]? TintOverLife { get; set; }
    public Spread Spin { get; set; } = 0;              // degrees per second
    public Vector2 Gravity { get; set; }               // units per second²
    public float Sink { get; set; }                    // units per second downwards, which only a tilted camera shows
    public float Drag { get; set; }                    // share of speed lost per second
    public bool FaceFlight { get; set; }               // turned along their way
    public float Stretch { get; set; } = 1;            // length along their way

    // How many
    public float Rate { get; set; }                    // a second, while playing
    public int Burst { get; set; }                     // particles at each play, and at each loop
    public int Burst2 { get; set; }                    // if larger than Burst: a random number between the two
    public float Duration { get; set; } = 1;
    public bool Loop { get; set; }
    public bool PlayAtOnce { get; set; }
    /// <summary>Rate and bursts stop at so many living particles, <see cref="Emit"/> does not.</summary>
    public int Most { get; set; } = 1000;
    public float SimulationSpeed { get; set; } = 1;
    public bool UnscaledTime { get; set; }

    public bool Playing { get; private set; }
    public int Count { get; private set; }
    /// <summary>Is there still something to see or to come, here or on the objects below?</summary>
    public bool Busy
    {
        get
        {
            if (Playing || begins || Count > 0) return true;
            foreach (var child in Owner.ChildList)
                if (!child.Dead && child.Get<ParticleSystem>() is { Busy: true }) return true;
            return false;
        }
    }

    /// <summary>Starts this system and those below it that do not join its particles, bursts included. Living particles stay.</summary>
    public void Play()
    {
        Begin();
        foreach (var child in Owner.ChildList)
            if (!child.Dead && child.Get<ParticleSystem>() is { Joins: Joins.No } system) system.Play();
    }

    void Begin()
    {
        Playing = true;
        begins = false;
        time = 0;
        due = 0;
        FireBurst();
    }

    /// <summary>No new particles here and below; the living ones end in their time.</summary>
    public void Stop()
    {
        (Playing, begins) = (false, false);
        foreach (var child in Owner.ChildList)
            if (!child.Dead) child.Get<ParticleSystem>()?.Stop();
    }

    /// <summary>Removes the living particles here and below.</summary>
    public void Clear()
    {
        Count = 0;
        foreach (var child in Owner.ChildList)
            if (!child.Dead) child.Get<ParticleSystem>()?.Clear();
    }

    /// <summary>Adds so many particles now, even to a stopped system. Does not play the systems below.</summary>
    public void Emit(int count)
    {
        if (count <= 0) return;
        while (particles.Length < Count + count) Array.Resize(ref particles, particles.Length * 2);
        var world = Owner.World;
        float scale = MathF.Sqrt(world.M11 * world.M11 + world.M12 * world.M12);
        float up = Angles.Of(new(world.M21, world.M22));
        for (; count > 0; count--)
        {
            var born = Born(world, scale, up);
            if (Apart > 0 && IsTooNear(born)) continue;
            particles[Count++] = born;
            foreach (var system in joining)
                if (system.Joins == Joins.AtBirth) system.EmitAt(born.Position, system.BurstSize);
        }
    }

    bool IsTooNear(in Particle born)
    {
        foreach (ref var other in particles.AsSpan(0, Count))
            if (Vector3.Distance(born.Position, other.Position) < Apart * (born.Size + other.Size) / 2) return true;
        return false;
    }

    void EmitAt(Vector3 place, int count)
    {
        int first = Count;
        Emit(Math.Min(count, Most - Count));
        var way = place - Owner.Position;
        for (int i = first; i < Count; i++) particles[i].Position += way;
    }

    int BurstSize => Burst2 > Burst ? Dice.Range(Burst, Burst2 + 1) : Burst;

    void FireBurst() => Emit(Math.Min(BurstSize, Most - Count));

    Particle Born(in Matrix4x4 world, float scale, float up)
    {
        float heading = up + Dice.Range(-Angle, Angle);
        var direction = Angles.Direction(heading);
        var place = Vector2.TransformNormal(new Vector2(Dice.Range(-0.5f, 0.5f) * Box.X, Dice.Range(-0.5f, 0.5f) * Box.Y), world);
        if (Radius > 0) place += direction * (Radius * scale * MathF.Sqrt(Dice.Value));
        return new()
        {
            Position = world.Translation + place.AtZ(0),
            Velocity = direction * (Speed.Draw() * scale),
            Age = -Delay.Draw(),
            Life = Math.Max(Life.Draw(), 1e-3f),
            Size = Size.Draw() * scale,
            Rotation = up - 90 + Rotation.Draw(),
            Spin = Spin.Draw(),
            Tint = StartTint2 is { } other ? Color.Lerp(StartTint, other, Dice.Value) : StartTint,
            Picture = Sprites is { Length: > 1 } ? Dice.Range(0, Sprites.Length) : 0,
        };
    }

    protected internal override void Created() =>
        joining = [.. Owner.Children.Select(child => child.Get<ParticleSystem>()).OfType<ParticleSystem>().Where(system => system.Joins != Joins.No)];

    protected internal override void Activated()
    {
        base.Activated();
        if (PlayAtOnce && !Playing) begins = true;
    }

    protected internal override void Deactivated()
    {
        base.Deactivated();
        Playing = false;
        begins = false;
        Count = 0;
    }

    protected internal override void LateUpdate()
    {
        if (begins) Begin();
        float delta = (UnscaledTime ? Clock.UnscaledDelta : Clock.Delta) * SimulationSpeed;
        if (delta > 0) Step(delta);
        if (!IsSmoke) return;
        foreach (ref var puff in particles.AsSpan(0, Count))
            if (puff.Age >= 0) Clearing.Count(puff.Position.XY(), SizeOf(puff), AlphaOf(puff));
    }

    float SizeOf(in Particle particle) => particle.Size * (SizeOverLife == null ? 1 : At(SizeOverLife, particle.Age / particle.Life));
    float AlphaOf(in Particle particle) => AlphaOverLife == null ? 1 : At(AlphaOverLife, particle.Age / particle.Life);

    void Step(float delta)
    {
        float kept = Math.Max(0, 1 - Drag * delta);
        for (int i = 0; i < Count;)
        {
            ref var particle = ref particles[i];
            particle.Age += delta;
            if (particle.Age < 0)
            {
                i++;
                continue;
            }
            foreach (var system in joining) system.Join(particle, delta);
            if (particle.Age >= particle.Life)
            {
                particle = particles[--Count];
                continue;
            }
            particle.Velocity = particle.Velocity * kept + Gravity * delta;
            particle.Position += particle.Velocity.AtZ(Sink) * delta;
            particle.Rotation += particle.Spin * delta;
            i++;
        }

        if (!Playing) return;
        time += delta;
        due += Rate * delta;
        int count = (int)due;
        due -= count;
        Emit(Math.Min(count, Most - Count));
        if (time < Duration) return;
        if (!Loop) Playing = false;
        else
        {
            time -= Duration;
            FireBurst();
        }
    }

    /// <summary>A particle of the system above has flown on for this time.</summary>
    void Join(in Particle other, float delta)
    {
        if (Joins == Joins.InFlight) EmitAt(other.Position, (int)(Rate * delta + Dice.Value));
        else if (Joins == Joins.AsRemains && other.Age >= other.Life)
        {
            Emit(1);
            ref var remains = ref particles[Count - 1];
            (remains.Position, remains.Size, remains.Rotation, remains.Picture, remains.Tint) =
                (other.Position, other.Size, other.Rotation, other.Picture, other.Tint);
        }
    }

    private protected override void Record(Pass pass, in Look look)
    {
        for (int i = 0; i < Count; i++)
        {
            ref var particle = ref particles[i];
            if (particle.Age < 0) continue;
            var sprite = Sprites is { Length: > 0 } ? Sprites[particle.Picture] : Sprite;
            float part = particle.Age / particle.Life;
            float size = SizeOf(particle);
            if (size <= 0 || !pass.Sees(particle.Position.XY(), new(size * Stretch))) continue;

            var tint = particle.Tint * look.Tint;
            if (TintOverLife != null) tint *= At(TintOverLife, part);
            tint = tint.WithAlpha(tint.A * AlphaOf(particle) * (IsSmoke ? Clearing.Thinning(particle.Position.XY(), size) : 1));

            var (at, own) = (particle.Position, look);
            if (GoesBehind && Foreground.Meets(at.XY(), size * Stretch / 2)) Foreground.PutBehind(pass, ref own, ref at, ref size);

            // The size is the picture's width; along the way it may be stretched.
            var up = FaceFlight && particle.Velocity != default ? particle.Velocity.Unit() : Angles.Direction(particle.Rotation + 90);
            var right = new Vector2(up.Y, -up.X) * size;
            up *= size * Stretch * (sprite == null ? 1 : sprite.Size.Y / sprite.Size.X);

            Draw(pass, own, 0, sprite, at, right, up, tint);
            for (int t = 0; t < Tones.Length; t++)
            {
                var tone = Tones[t];
                float share = At(tone.Size, part);
                if (share <= 0) continue;
                var color = At(tone.Tint, part);
                Draw(pass, own, t + 1, sprite, at + new Vector3(0, tone.Rise * size, 0), right * share, up * share, color.WithAlpha(color.A * tint.A));
            }
        }
    }

    static void Draw(Pass pass, in Look look, int tone, Sprite? sprite, Vector3 center, Vector2 right, Vector2 up, Color tint)
    {
        ref var quad = ref pass.Add(look with { Order = look.Order + tone, Tint = tint }, center.Z);
        quad.Corner = center + ((up - right) / 2).AtZ(0);
        quad.EdgeU = right.AtZ(0);
        quad.EdgeV = -up.AtZ(0);
        quad.Area = sprite?.Area(right.Length() * pass.PixelsPerUnit) ?? TextureArea.White;
    }

    static float At(float[] values, float part)
    {
        float at = part * (values.Length - 1);
        int i = Math.Min((int)at, values.Length - 1);
        return i + 1 < values.Length ? values[i] + (values[i + 1] - values[i]) * (at - i) : values[i];
    }

    static Color At(Color[] values, float part)
    {
        float at = part * (values.Length - 1);
        int i = Math.Min((int)at, values.Length - 1);
        return i + 1 < values.Length ? Color.Lerp(values[i], values[i + 1], at - i) : values[i];
    }
}
