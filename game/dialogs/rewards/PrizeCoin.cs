namespace Bravura.Game;

/// <summary>A coin that was knocked out of the prize box. It flies through everything, and ends in a sparkle on the floor.</summary>
public class PrizeCoin : Component
{
    protected override void Created()
    {
        var picture = Owner.Need<SpriteRenderer>();
        picture.Alpha = 0;
        picture.FadeTo(1, 0.1f);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.Owner.Name != PrizeSceneController.Floor) return;
        Stage.First<PrizeSceneController>()?.effectsSpawner.SpawnPrizeCoinPickupEffect(Owner.Position);
        Owner.Destroy();
    }

    [Template("Templates/Effects/PrizeCoin")]
    static SceneObject Coin() => new("PrizeCoin")
    {
        new Body { Mass = 1.2f }, new CircleCollider(0.35f) { Trigger = true }, new PrizeCoin(),
        new SpriteRenderer("coin") { Size = new(0.73f, 0.8f), Layer = SortingLayers.Bullets, Order = 1 },
    };
}
