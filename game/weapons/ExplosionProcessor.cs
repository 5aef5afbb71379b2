namespace Bravura.Game;

/// <summary>Every blast: whom it hurts, how much, what it throws about, what one sees and hears.</summary>
public static class ExplosionProcessor
{
    /// <summary>Who set it off. The player's blasts spare the player, enemies' blasts spare enemies, neutral ones nobody; those of none hurt nobody.</summary>
    public enum ExplosionTrigger { player, enemy, neutral, none }

    public readonly record struct ExplosionResult(bool EnemyOrSpawnerOrDestObstWasHit, bool EnemyOrSpawnerWasHit);

    const float WakingDistance = 2;       // units beyond the blast's edge in which enemies wake
    const float PlayerPush = 0.25f, LongestPlayerPush = 0.2725f, PlayerPushInterval = 1;

    /// <param name="weaponType">Named as the weapon if a blast of the player destroys another player.</param>
    /// <param name="fallbackCenter">Where it goes off instead if its centre lies inside a wall.</param>
    /// <param name="damageType">The kind of damage to the player's own tank. Everything else takes explosion damage.</param>
    /// <param name="fallbackPoints">Where the shot has been, oldest first. Without a fallbackCenter, the latest of these outside walls is used.</param>
    public static ExplosionResult ProcessExplosion(WeaponTypes weaponType, ExplosionTrigger trigger, Vector3? fallbackCenter, DamageTypes damageType,
        List<Vector2>? fallbackPoints, bool playSound, bool propagateNetworkEffect, Vector3 center, float explosionDamage, float explosionImpulse,
        float explosionRadius, bool leaveNetworkDecal, bool createWaveEffect, bool spawnEffects)
    {
        if (createWaveEffect) WaveExploPostProcessing.ShowEffectAt(center.X, center.Y);
        if (InsideWall(center.XY()))
        {
            if (fallbackCenter is { } outside) center = outside;
            else if (fallbackPoints?.FindLastIndex(point => !InsideWall(point)) is { } last and >= 0) center = fallbackPoints[last].AtZ(0);
        }
        if (spawnEffects) CreateEffect(center, explosionRadius, playSound, showDecal: false);
        if (propagateNetworkEffect) Session?.RaiseExplosionEvent(center.XY(), explosionRadius, leaveNetworkDecal, createWaveEffect);
        Gameplay.enemiesTracker.Wake(hull => Vector2.Distance(hull, center.XY()) <= explosionRadius + WakingDistance);
        PitfallTileController.ProcessExplosion(center, explosionRadius);
        ControlledBombController.ProcessExplosion(center, explosionRadius);
        if (trigger == ExplosionTrigger.none) return default;
        var credited = trigger == ExplosionTrigger.player ? weaponType : WeaponTypes.suicide;
        return Hurt(trigger, credited, damageType, center, explosionDamage, explosionImpulse, explosionRadius);
    }

    static bool InsideWall(Vector2 point) => Physics.OverlapPoint(point, LayerMasks.allObstacleTypesLayerMask) != null;

    static ExplosionResult Hurt(ExplosionTrigger trigger, WeaponTypes credited, DamageTypes damageType, Vector3 center,
        float explosionDamage, float explosionImpulse, float explosionRadius)
    {
        bool hitObstacle = false, hitEnemy = false;
        var from = center.XY();
        var found = new List<Collider>(); // a new list: in a match a mine that is hit explodes at once, which runs this method again
        Physics.OverlapCircle(from, explosionRadius, LayerMasks.enemiesPlayerMinesSpawnersDestructbleObstaclesLayerMask, found);
        foreach (var collider in found)
        {
            if (!collider.IsAlive()) continue;
            var (min, max) = collider.Bounds;
            float distance = Vector2.Distance(from, Vector2.Clamp(from, min, max));
            var direction = (collider.Owner.Position2D - from).Unit();
            if (Physics.RayCast(from, direction, distance, LayerMasks.onlyIndestructableObstaclesLayerMask, out _)) continue; // behind steel

            float strength = (explosionRadius - distance) / explosionRadius;
            float damage = strength * explosionDamage;
            var body = collider.Owner.Get<Body>();
            var victim = new Victim(collider.Owner);
            if (victim.Player is { } player)
            {
                if (trigger != ExplosionTrigger.player)
                {
                    if (player.ApplyDamageAndCheckDead(damage, damageType))
                        Session?.RaisePlayerKilledEvent(Netplay.Me.UserId, Netplay.Me.UserId, (short)WeaponTypes.suicide);
                    PushPlayer(player.GetRigidBody2D()!, strength * direction);
                }
            }
            else if (collider.Owner.Get<Mine>() is { } mine)
            {
                if (Session != null) mine.ProcessExplosionTrigger();
            }
            else if (victim.Obstacle != null || victim.Rival != null || trigger != ExplosionTrigger.enemy)
            {
                victim.ApplyDamage(damage, DamageTypes.explosionDamage, credited);
                hitObstacle |= victim.Obstacle != null;
                hitEnemy |= victim.Enemy != null || victim.Spawner != null;
            }
            if (body.IsAlive() && !collider.Owner.IsCopy()) body.AddImpulse(strength * explosionImpulse * direction);
        }
        return new(hitObstacle || hitEnemy, hitEnemy);
    }

    /// <summary>Shifts the player's tank a little, so that a blast is felt at once. At most once a second.</summary>
    static void PushPlayer(Body hull, Vector2 strength)
    {
        if (Clock.PhysicsTime - Gameplay.LastTimePushedPlayer <= PlayerPushInterval) return;
        Gameplay.LastTimePushedPlayer = Clock.PhysicsTime;
        var push = strength * PlayerPush;
        hull.Position += push.Unit() * MathF.Min(push.Length(), LongestPlayerPush);
    }

    /// <summary>What one sees and hears of a blast.</summary>
    public static void CreateEffect(Vector3 center, float explosionRadius, bool playSound, bool showDecal)
    {
        if (!App.IsOnScreenPlusOneCell(center))
        {
            if (playSound) Sound.PlayExplosionSound();
            return;
        }
        if (showDecal) Effects.SpawnExplosionDecal(center);
        Effects.CreateExplosionEffect(center, explosionRadius, playSound, spawnDarkSmoke: true, explosionSoundVolume: 1);
        if (Stage.SceneName == Scenes.SCENECODE_GAMEPLAY) BushController.DestroyBushesNear(center);
    }
}
