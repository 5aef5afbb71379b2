namespace Bravura.Game;

/// <summary>The flare where a level's beam begins, turns or ends. It flickers.</summary>
public class BeamHitPointController : Component
{
    static readonly Vector2 scaleBounds = new(3, 7);

    protected override void Created() => Flicker();

    protected override void Update()
    {
        if (Clock.Scale > 0.1f) Flicker();
    }

    void Flicker() => Owner.LocalScale = new(Dice.Range(scaleBounds.X, scaleBounds.Y), Dice.Range(scaleBounds.X, scaleBounds.Y), 1);
}
