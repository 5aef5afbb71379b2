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
        var result = new Blast(explosionDamage, explosionImpulse, explosionRadius)
        {
            Trigger = ExplosionProcessor.ExplosionTrigger.player,
        }.GoOff(Owner.Position);
        if (result.EnemyOrSpawnerOrDestObstWasHit) Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.TimesHitEnemyWithMine);
        Owner.Destroy();
    }
}
