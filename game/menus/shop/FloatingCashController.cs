namespace Bravura.Game;

/// <summary>A bundle of cash that drifts behind the shop on days of special offers. A tap on it makes all coin packs a little larger.</summary>
public class FloatingCashController : Component
{
    const float GLOBAL_SPEED_CAP = 2; // canvas units a frame
    const float Treshold = 50; // canvas units beyond the edges, where it comes in again

    /// <summary>The drift of all bundles, which the first one of each visit to the shop picks at random.</summary>
    public static Vector2? GlobalSpeed;

    public required Rect Place;

    Vector2 drift;
    float RotationSpeed; // degrees per second

    static Vector2 Reach => Canvas.Size / 2 + new Vector2(Treshold);
    static Vector2 AnyPlace => Reach * new Vector2(Dice.Range(-1f, 1f), Dice.Range(-1f, 1f));
    static int AnySide => Dice.Chance(0.5f) ? -1 : 1;

    public static void Spawn(ShopMenuController shop) => Templates.FloatingCash.Open<FloatingCashController>().Init(shop);

    void Init(ShopMenuController shop)
    {
        Owner.SiblingIndex = 0;
        GlobalSpeed ??= new(Dice.Range(-GLOBAL_SPEED_CAP, GLOBAL_SPEED_CAP), Dice.Range(-GLOBAL_SPEED_CAP, GLOBAL_SPEED_CAP));
        float speedCoefficient = Dice.Range(0.7f, 1.3f);
        drift = GlobalSpeed.Value * speedCoefficient;
        Owner.Scale /= MathF.Max(0.9f, speedCoefficient);
        Place.Position = AnyPlace;
        Owner.LocalRotation = Dice.Range(0f, 360f);
        RotationSpeed = Dice.Range(40f, 90f) * AnySide;
        Owner.Bind(() => ProcessTap(shop));
    }

    protected override void Update()
    {
        var at = Place.Position + drift;
        if (MathF.Abs(at.X) > Reach.X || MathF.Abs(at.Y) > Reach.Y)
            at = Dice.Chance(0.5f) ? AnyPlace with { X = Reach.X * AnySide } : AnyPlace with { Y = Reach.Y * AnySide };
        Place.Position = at;
        Owner.LocalRotation += RotationSpeed * Clock.Delta;
    }

    void ProcessTap(ShopMenuController shop)
    {
        App.CashCaught++;
        GlobalBalance.ApplyGoldPacksMod();
        shop.UpdatePacksTexts();
        Sound.PlayCoinCountSound();
        ShopMenuController.CashPacksToSpawn--;
        shop.effectsSpawner.CreateSpawnerSpawnEffect(Owner.Position, ignoreChecks: true);
        Owner.Destroy();
    }

    [Template("Templates/UI/FloatingCash")]
    static SceneObject Cash()
    {
        var place = new Rect("C", 0, 0, 108, 76);
        return new("FloatingCash") { place, new Picture("coins-3"), new Button(), new FloatingCashController { Place = place } };
    }
}
