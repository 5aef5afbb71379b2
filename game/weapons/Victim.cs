namespace Bravura.Game;

/// <summary>Whom a hit collider belongs to. Nobody, if it was something that cannot be hurt, such as a steel wall.</summary>
public readonly struct Victim(SceneObject hit)
{
    /// <summary>Tanks are the parents of their hulls, which carry the colliders.</summary>
    public readonly IHurtable? Who = hit.Get<IHurtable>() ?? (IsHull(hit) ? hit.Parent?.Get<IHurtable>() : null);
    /// <summary>Another player's tank. Hits on it are sent to his game, which takes off the hit points. Flames do nothing to it.</summary>
    public readonly PlayersTankBaseController? Rival = hit.Layer == PhysicsLayers.NetworkTankBase.LayerId ? hit.Get<PlayersTankBaseController>() : null;

    public EnemyTankController? Enemy => Who as EnemyTankController;
    public PlayersTankController? Player => Who as PlayersTankController;
    public EnemySpawnerController? Spawner => Who as EnemySpawnerController;
    public DestructableObstacleController? Obstacle => Who as DestructableObstacleController;

    /// <summary>Something that the player's shots are meant for.</summary>
    public bool IsTarget => Who is not (null or PlayersTankController);

    public ObjectOnFireProcessor? Fire => Who?.Fire;

    static bool IsHull(SceneObject hit) => hit.Layer == PhysicsLayers.EnemyTankBase.LayerId || hit.Layer == PhysicsLayers.PlayersTankBase.LayerId;

    /// <summary>What a beam has hit. Beams do not hurt spawners and obstacles that are part of another object.</summary>
    public static Victim OfBeam(SceneObject hit) => hit.Parent != null && !IsHull(hit) ? default : new(hit);

    public void ApplyDamage(float damage, DamageTypes type) => Who?.ApplyDamage(damage, type);

    /// <summary>Hurts other players too. If one is destroyed, the match is told that it was this weapon.</summary>
    public void ApplyDamage(float damage, DamageTypes type, WeaponTypes weapon)
    {
        ApplyDamage(damage, type);
        Rival?.ApplyNetworkDamage(damage, type, weapon);
    }
}
