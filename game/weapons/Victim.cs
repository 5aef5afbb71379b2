namespace Bravura.Game;

/// <summary>Whom a hit collider belongs to, told by its physics layer. Nobody, if it was a wall.</summary>
public readonly struct Victim
{
    public readonly EnemyTankController? Enemy;
    public readonly PlayersTankController? Player;
    public readonly EnemySpawnerController? Spawner;
    public readonly DestructableObstacleController? Obstacle;

    /// <summary>Tanks are the parents of their hulls, which carry the colliders.</summary>
    public Victim(SceneObject hit)
    {
        int layer = hit.Layer;
        if (layer == PhysicsLayers.EnemyTankBase.LayerId) Enemy = hit.Parent?.Get<EnemyTankController>();
        else if (layer == PhysicsLayers.PlayersTankBase.LayerId) Player = hit.Parent?.Get<PlayersTankController>();
        else if (layer == PhysicsLayers.EnemiesSpawner.LayerId) Spawner = hit.Get<EnemySpawnerController>();
        else if (layer == PhysicsLayers.DestructableObstacles.LayerId) Obstacle = hit.Get<DestructableObstacleController>();
    }

    /// <summary>Beams leave spawners and obstacles alone that are part of something larger.</summary>
    public static Victim OfBeam(SceneObject hit)
    {
        var victim = new Victim(hit);
        return hit.Parent != null && (victim.Spawner != null || victim.Obstacle != null) ? default : victim;
    }

    /// <summary>Something that the player's shots are meant for.</summary>
    public bool IsTarget => Enemy != null || Spawner != null || Obstacle != null;

    public ObjectOnFireProcessor? Fire => Enemy?.ObjectOnFireProcessor ?? Player?.ObjectOnFireProcessor ?? Spawner?.ObjectOnFireProcessor ?? Obstacle?.ObjectOnFireProcessor;

    public void ApplyDamage(float damage, DamageTypes type)
    {
        Enemy?.ApplyDamage(damage, type);
        Player?.ApplyDamageAndCheckDead(damage, type);
        Spawner?.ApplyDamage(damage, type);
        Obstacle?.ApplyDamage(damage, type);
    }
}
