namespace Bravura.Game;

/// <summary>Rockets in quick succession.</summary>
public class Fireworks
{
    /// <summary>When each rocket that is left will go off, in physics time.</summary>
    public readonly Queue<float> fireworksTimestamps = [];
    readonly EffectsSpawner effects;
    readonly Action withEach;

    Fireworks(EffectsSpawner effects, int count, float firstAfter, Action withEach)
    {
        (this.effects, this.withEach) = (effects, withEach);
        for (float time = Clock.PhysicsTime + firstAfter; fireworksTimestamps.Count < count; time += Gap) fireworksTimestamps.Enqueue(time);
    }

    static float Gap => Dice.Range(0.1f, 0.4f); // seconds

    /// <summary>For a level that is won.</summary>
    public static Fireworks OverLevel() =>
        new(Effects, count: 6, Gap, () => Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_VERYLIGHT));

    /// <summary>For the whole campaign or a match that is won. Each rocket bangs twice: here, and with its effect.</summary>
    public static Fireworks OfFeast(EffectsSpawner effects) => new(effects, count: 7, firstAfter: 0.5f, Sound.PlayFireworkSound);

    public void Update()
    {
        if (!fireworksTimestamps.TryPeek(out float next) || Clock.PhysicsTime <= next) return;
        fireworksTimestamps.Dequeue();
        withEach();
        effects.SpawnFireworksEffect();
    }
}
