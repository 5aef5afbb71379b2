namespace Bravura.Game;

/// <summary>Lets the rain or snow of the tilted look swell and ease off: every so often it heads for another rate.</summary>
/// <param name="rates">Particles a second.</param>
/// <param name="changes">How much the rate changes in a second.</param>
public class WeatherDrift(ParticleSystem weather, Spread rates, Spread changes) : Component
{
    static readonly Spread spell = (5, 30); // seconds

    float target, speed, nextTargetTime;

    protected override void Created()
    {
        PickTarget();
        weather.Rate = target;
    }

    void PickTarget()
    {
        nextTargetTime = Clock.Time + spell.Draw();
        target = rates.Draw();
        speed = changes.Draw();
    }

    protected override void Update()
    {
        if (Clock.Time > nextTargetTime) PickTarget();
        weather.Rate = Vectors.Towards(weather.Rate, target, speed * Clock.Delta);
    }
}
