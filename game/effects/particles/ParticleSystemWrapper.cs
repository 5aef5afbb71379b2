namespace Bravura.Game;

/// <summary>
/// One particle system that many ask to play. It plays once a frame; further plays wait their turn, each with its place, and
/// follow one a frame.
/// </summary>
public class ParticleSystemWrapper
{
    readonly record struct QueuedParticleFrame(Vector3 position, Quaternion? rotation);

    readonly ParticleSystem particleSystem;
    readonly Queue<QueuedParticleFrame> QueuedCoords = new();
    readonly List<ParticleSystem>? underlyingParticleSystems;
    readonly bool _doNotQueue;
    int lastFramePlayed = -1;

    /// <param name="playUsingEmissionWithChildren">Play emits one particle here and from each system right below, instead of starting them.</param>
    /// <param name="doNotQueue">Every play happens at once.</param>
    public ParticleSystemWrapper(ParticleSystem particleSystem, bool playUsingEmissionWithChildren = false, bool doNotQueue = false)
    {
        (this.particleSystem, _doNotQueue) = (particleSystem, doNotQueue);
        if (playUsingEmissionWithChildren) underlyingParticleSystems = GetAllContainedParticleSystems();
    }

    /// <summary>The systems right below this one.</summary>
    public List<ParticleSystem> GetAllContainedParticleSystems() =>
        [.. particleSystem.Owner.Children.Select(child => child.Get<ParticleSystem>()).OfType<ParticleSystem>()];

    public void Play(Vector3 position, Quaternion? rotation = null)
    {
        var play = new QueuedParticleFrame(position, rotation);
        if (_doNotQueue || Clock.FrameNumber > lastFramePlayed && QueuedCoords.Count == 0) ActuallyPlay(play);
        else QueuedCoords.Enqueue(play);
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (Clock.FrameNumber > lastFramePlayed && QueuedCoords.TryDequeue(out var play)) ActuallyPlay(play);
    }

    void ActuallyPlay(QueuedParticleFrame play)
    {
        lastFramePlayed = Clock.FrameNumber;
        MoveTo(play.position, play.rotation);
        if (underlyingParticleSystems == null)
        {
            particleSystem.Play();
            return;
        }
        particleSystem.Emit(1);
        foreach (var system in underlyingParticleSystems) system.Emit(1);
    }

    /// <summary>Adds particles at once, here only, however often in a frame.</summary>
    public void Emit(Vector3 position, int count, Quaternion? rotation = null)
    {
        MoveTo(position, rotation);
        particleSystem.Emit(count);
    }

    void MoveTo(Vector3 position, Quaternion? rotation)
    {
        particleSystem.Owner.Position = position;
        if (rotation is { } turned) particleSystem.Owner.Orientation = turned;
    }

    public void SetScale(float value) => particleSystem.Owner.LocalScale = new(value);
    public void SetColor(Color color) => particleSystem.StartTint = color;

    public void SetParticleSystemsSimulationSpeed(float speedFactor)
    {
        particleSystem.SimulationSpeed = speedFactor;
        foreach (var system in GetAllContainedParticleSystems()) system.SimulationSpeed = speedFactor;
    }
}

/// <summary>Removes an effect that stands alone when all its particles, here and below, are gone.</summary>
public class ParticleEffectManager : Component
{
    ParticleSystem[] allParticles = [];

    protected override void Started() => allParticles = [.. Owner.GetAllBelow<ParticleSystem>().Where(system => system.Owner.ActiveInScene)];

    protected override void Update()
    {
        foreach (var system in allParticles)
            if (system.Busy) return;
        Owner.Destroy();
    }
}

/// <summary>The same for one system.</summary>
public class SimpleParticleEffectManager : Component
{
    ParticleSystem ps = null!;

    protected override void Started() => ps = Owner.Need<ParticleSystem>();

    protected override void Update()
    {
        if (!ps.Busy) Owner.Destroy();
    }
}
