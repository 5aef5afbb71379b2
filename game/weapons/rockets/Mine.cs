namespace Bravura.Game;

/// <summary>
/// Bursts when an enemy drives onto it or an obstacle is pushed onto it; blasts do not set it off. In a match other players, blasts and
/// time set it off, and it is always the game of the player who laid it that makes it burst.
/// </summary>
public class Mine : Component
{
    const float explosionImpulse = 5, explosionRadius = 1;
    const float LifeInMatch = 20, LongestWait = 0.3f; // seconds
    const float Touching = 0.6f, Approaching = 3;     // from its middle to that of a tank

    NetView? view;
    SceneObject? awaited; // the hull of the player who has set it off
    float explosionDamage;
    float? explodeAt; // physics time, once it has been set off
    bool exploded, ownerWasTold;

    [Template("Templates/Mine2D")]
    static SceneObject Mine2D() => new("Mine2D", layer: "Mines")
    {
        new CircleCollider(0.25f) { Trigger = true },
        new SpriteRenderer("mine") { Layer = SortingLayers.Default, Shadow = 4 },
        new Mine(),
    };

    protected override void Created()
    {
        view = Get<NetView>();
        if (Owner.IsRivals())
        {
            Owner.Layer = PhysicsLayers.NetworkMine.LayerId;
            return;
        }
        explosionDamage = WeaponPerks.Damage(PlayerBalance.mineExplosionDamageValues, WeaponTypes.mines);
        if (view == null) return;
        view.On(nameof(ActuallyExplode), (_, caller) => WaitFor(caller));
        After(LifeInMatch, ActuallyExplode, unscaled: true);
    }

    protected override void TriggerEntered(Collider other)
    {
        int layer = other.Owner.Layer;
        if (view == null && (layer == PhysicsLayers.EnemyTankBase.LayerId || layer == PhysicsLayers.DestructableObstacles.LayerId)) Explode();
        else if (layer == PhysicsLayers.PlayersTankBase.LayerId && Owner.IsRivals()) ProcessExplosionTrigger();
    }

    /// <summary>Sets it off in a match, whether this player or another has laid it.</summary>
    public void ProcessExplosionTrigger()
    {
        if (!Owner.IsRivals()) ActuallyExplode();
        else if (!ownerWasTold) // once: the owner's game may not react, and repeated calls could exceed what the server accepts
        {
            ownerWasTold = true;
            view!.CallOwner(nameof(ActuallyExplode));
        }
    }

    /// <summary>Other players' tanks are shown here a little late. If the mine burst at once, it would miss the tank that has driven onto it.</summary>
    void WaitFor(RoomPlayer caller)
    {
        awaited = Gameplay.MultiplayerPlayersTracker!.TankOf(caller)?.Owner;
        if (awaited == null || DistanceTo(awaited) > Approaching) ActuallyExplode(); // it was a blast
        else explodeAt ??= Clock.PhysicsTime + LongestWait;
    }

    float DistanceTo(SceneObject hull) => Vector2.Distance(hull.Position2D, Owner.Position2D);

    /// <summary>Sets it off: it bursts a moment later.</summary>
    public void Explode() => explodeAt ??= Clock.PhysicsTime + Dice.Range(0.05f, 0.15f);

    protected override void Update()
    {
        if (explodeAt <= Clock.PhysicsTime || awaited != null && DistanceTo(awaited) <= Touching) ActuallyExplode();
    }

    public void ActuallyExplode()
    {
        if (exploded) return;
        exploded = true; // first: its own blast reaches it too
        var result = new Blast(explosionDamage, explosionImpulse, explosionRadius)
        {
            Trigger = ExplosionProcessor.ExplosionTrigger.player,
            Shared = true,
            SharedDecal = true,
        }.GoOff(Owner.Position);
        if (result.EnemyOrSpawnerOrDestObstWasHit) Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.TimesHitEnemyWithMine);
        Owner.Destroy();
    }
}
