namespace Bravura.Game;

/// <summary>The mark on what the player can afford wobbles now and then, to either side in turn.</summary>
public class ItemPurchaseAvailableIndicatorShaker : Component
{
    float nextWobble, punch = 10; // seconds of the physics clock, degrees

    protected override void Created() => nextWobble = Clock.PhysicsTime + Dice.Range(0.5f, 2f);

    protected override void Update()
    {
        if (Clock.PhysicsTime <= nextWobble) return;
        nextWobble = Clock.PhysicsTime + Dice.Range(1.5f, 3f);
        punch = -punch;
        Tween.KillAll(Owner, complete: true);
        Owner.PunchRotation(punch, 0.25f);
    }
}
