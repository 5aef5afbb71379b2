namespace Bravura.Game;

/// <summary>Every blast: whom it hurts, how much, what it throws about, what one sees and hears.</summary>
public static class ExplosionProcessor
{
    public enum ExplosionTrigger { player, enemy, neutral, none }

    public class ExplosionResult;

    public static ExplosionResult ProcessExplosion(WeaponTypes weaponType, ExplosionTrigger trigger, Vector3? fallbackCenter, DamageTypes damageType,
        List<Vector2>? fallbackPoints, bool playSound, bool propagateNetworkEffect, Vector3 center, float explosionDamage, float explosionImpulse,
        float explosionRadius, bool leaveNetworkDecal, bool createWaveEffect, bool spawnEffects) => new();

    public static void CreateEffect(Vector3 center, float explosionRadius, bool playSound, bool showDecal) { }
}
