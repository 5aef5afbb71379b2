namespace Bravura.Game;

/// <summary>Seven rockets in quick succession, from half a second after its making.</summary>
public class Fireworks
{
    const int Count = 7;

    /// <summary>Of those that have not gone off yet.</summary>
    public readonly Queue<float> fireworksTimestamps = [];
    readonly EffectsSpawner effects;

    public Fireworks(EffectsSpawner effects)
    {
        this.effects = effects;
        for (float time = Clock.PhysicsTime + 0.5f; fireworksTimestamps.Count < Count; time += Dice.Range(0.1f, 0.4f))
            fireworksTimestamps.Enqueue(time);
    }

    public void Update()
    {
        if (!fireworksTimestamps.TryPeek(out float next) || Clock.PhysicsTime <= next) return;
        fireworksTimestamps.Dequeue();
        Sound.PlayFireworkSound();
        effects.SpawnFireworksEffect();
    }
}
