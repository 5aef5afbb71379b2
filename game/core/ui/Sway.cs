namespace Bravura.Game;

/// <summary>Keeps a piece of decoration moving, each in its own time.</summary>
public class Sway : Component
{
    /// <summary>Turn: degrees a second. Wave: degrees to both sides. Hop: canvas units upwards. Pulse: share of its size.</summary>
    public float Turn, Wave, Hop, Pulse;

    float time = Dice.Range(0f, 9f), ground;

    protected override void Started() => ground = Owner.Need<Rect>().Position.Y;

    protected override void Update()
    {
        time += Clock.Delta;
        float beat = MathF.Sin(time * 4);
        var rect = Owner.Need<Rect>();
        rect.Position = rect.Position with { Y = ground + Hop * MathF.Abs(beat) };
        Owner.LocalRotation = Turn * time + Wave * beat;
        Owner.Scale = 1 + Pulse * beat;
    }
}
