namespace Bravura.Game;

/// <summary>A splinter of a prize box. It tumbles until it has left the screen.</summary>
public class PrizeParticle : Component
{
    public required SpriteRenderer Splinter;

    Quaternion tumble; // turn per frame

    /// <summary>Throws splinters from random places around a point. The impulse of each is multiplied by a random number between the two forces.</summary>
    public static void Scatter(Vector3 at, int count, float deviation, float leastForce = 1, float mostForce = 1)
    {
        for (int i = 0; i < count; i++)
        {
            var place = at.XY() + new Vector2(Dice.Range(-deviation, deviation), Dice.Range(-deviation, deviation));
            var impulse = (Angles.Direction(Dice.Range(0f, 360f)) * Dice.Range(100f, 300f) + new Vector2(0, 100)) / 40;
            Templates.PrizeParticle.Spawn(place.AtZ(0)).Need<Body>().AddImpulse(impulse * Dice.Range(leastForce, mostForce));
        }
    }

    protected override void Created()
    {
        Splinter.Sprite = Sprite.Need($"prize-splinter-{Dice.Range(1, 4)}");
        Splinter.Owner.LocalRotation = Dice.Range(0f, 360f);
        Splinter.Owner.Scale *= Dice.Range(0.8f, 1.2f);
        float turn = float.DegreesToRadians(Dice.Range(15f, 30f)) * (Dice.Chance(0.5f) ? -1 : 1);
        tumble = Quaternion.CreateFromYawPitchRoll(turn, turn, turn);
    }

    protected override void Update()
    {
        Splinter.Owner.LocalOrientation = Quaternion.Normalize(Splinter.Owner.LocalOrientation * tumble);
        if (!App.IsOnScreenPlusOneCell(Owner.Position)) Owner.Destroy();
    }

    [Template("Templates/Effects/PrizeParticle")]
    static SceneObject Particle()
    {
        var splinter = new SpriteRenderer { Size = new(0.67f, 0.63f), Layer = SortingLayers.Bullets };
        return new("PrizeParticle") { new Body(), new PrizeParticle { Splinter = splinter }, new SceneObject("Splinter") { splinter } };
    }
}
