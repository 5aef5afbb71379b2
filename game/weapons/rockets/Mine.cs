namespace Bravura.Game;

/// <summary>Lies there until an enemy or an obstacle is moved onto it. Blasts leave it alone.</summary>
public class Mine : Component
{
    const float explosionImpulse = 5, explosionRadius = 1;

    float explosionDamage;
    float? explodeAt; // physics time, once it has been set off
    bool exploded;

    [Template("Templates/Mine2D")]
    static SceneObject Mine2D() => new("Mine2D", layer: "Mines")
    {
        new CircleCollider(0.25f) { Trigger = true },
        new SpriteRenderer("mine") { Layer = SortingLayers.Default, Shadow = 4 },
        new Mine(),
    };

    protected override void Created() => explosionDamage = WeaponPerks.Damage(PlayerBalance.mineExplosionDamageValues, WeaponTypes.mines);

    protected override void TriggerEntered(Collider other)
    {
        int layer = other.Owner.Layer;
        if (layer == PhysicsLayers.EnemyTankBase.LayerId || layer == PhysicsLayers.DestructableObstacles.LayerId) Explode();
    }

    /// <summary>Sets it off: it bursts a moment later.</summary>
    public void Explode() => explodeAt ??= Clock.PhysicsTime + Dice.Range(0.05f, 0.15f);

    protected override void Update()
    {
        if (explodeAt <= Clock.PhysicsTime) ActuallyExplode();
    }

    public void ActuallyExplode()
    {
        if (exploded) return;
        exploded = true; // first: the blast may come back to it
        var result = ExplosionProcessor.ProcessExplosion(WeaponTypes.mines, ExplosionProcessor.ExplosionTrigger.player, fallbackCenter: null, DamageTypes.explosionDamage,
            fallbackPoints: null, playSound: true, propagateNetworkEffect: false, Owner.Position, explosionDamage, explosionImpulse, explosionRadius,
            leaveNetworkDecal: false, createWaveEffect: false, spawnEffects: true);
        if (result.EnemyOrSpawnerOrDestObstWasHit) GlobalCommons.Instance.globalGameStats.GameStatistics.IncreaseStat(GameStatistics.Stat.TimesHitEnemyWithMine);
        Owner.Destroy();
    }
}
