namespace Bravura.Game;

/// <summary>Whom a hit collider belongs to. Nobody, if it was a wall.</summary>
public readonly struct Victim(SceneObject hit)
{
    /// <summary>Tanks are the parents of their hulls, which carry the colliders.</summary>
    public readonly IHurtable? Who = hit.Get<IHurtable>() ?? (IsHull(hit) ? hit.Parent?.Get<IHurtable>() : null);
    /// <summary>The tank of another player. It is hurt in his game, and flames never get there.</summary>
    public readonly PlayersTankBaseController? Rival = hit.Layer == PhysicsLayers.NetworkTankBase.LayerId ? hit.Get<PlayersTankBaseController>() : null;

    public EnemyTankController? Enemy => Who as EnemyTankController;
    public PlayersTankController? Player => Who as PlayersTankController;
    public EnemySpawnerController? Spawner => Who as EnemySpawnerController;
    public DestructableObstacleController? Obstacle => Who as DestructableObstacleController;

    /// <summary>Something that the player's shots are meant for.</summary>
    public bool IsTarget => Who is not (null or PlayersTankController);

    public ObjectOnFireProcessor? Fire => Who?.Fire;

    static bool IsHull(SceneObject hit) => hit.Layer == PhysicsLayers.EnemyTankBase.LayerId || hit.Layer == PhysicsLayers.PlayersTankBase.LayerId;

    /// <summary>Beams leave spawners and obstacles alone that are part of something larger.</summary>
    public static Victim OfBeam(SceneObject hit) => hit.Parent != null && !IsHull(hit) ? default : new(hit);

    public void ApplyDamage(float damage, DamageTypes type) => Who?.ApplyDamage(damage, type);

    /// <summary>Another player too: if it destroys him, this weapon is named.</summary>
    public void ApplyDamage(float damage, DamageTypes type, WeaponTypes weapon)
    {
        ApplyDamage(damage, type);
        Rival?.ApplyNetworkDamage(damage, type, weapon);
    }
}
