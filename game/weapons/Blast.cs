using static Bravura.Game.ExplosionProcessor;

namespace Bravura.Game;

/// <summary>The short way to an explosion, which names only what is unusual: <c>new Blast(damage, impulse, radius).GoOff(at)</c>.</summary>
public readonly record struct Blast(float Damage, float Impulse, float Radius)
{
    /// <summary>Whose blast it is, and so whom it spares. By default nobody's: it hurts everyone.</summary>
    public ExplosionTrigger Trigger { get; init; } = ExplosionTrigger.neutral;
    /// <summary>Named as the weapon if a blast of the player destroys another player.</summary>
    public WeaponTypes Weapon { get; init; } = WeaponTypes.mines;
    /// <summary>The kind of damage to the player's own tank. Everything else takes explosion damage.</summary>
    public DamageTypes DamageType { get; init; } = DamageTypes.explosionDamage;

    /// <summary>Where it goes off instead if its centre lies inside a wall.</summary>
    public Vector3? FallbackCenter { get; init; }
    /// <summary>Where the shot has been, oldest first. If the centre lies inside a wall, it goes off at the latest of these that does not.</summary>
    public List<Vector2>? FallbackPoints { get; init; }

    public bool Silent { get; init; }
    public bool Unseen { get; init; }
    /// <summary>A shock wave runs over the screen.</summary>
    public bool Wave { get; init; }
    /// <summary>The other players of a match see it too.</summary>
    public bool Shared { get; init; }
    /// <summary>If shared, it also leaves a scorch mark in their games.</summary>
    public bool SharedDecal { get; init; }

    public static ExplosionTrigger TriggerOf(bool playersShot) => playersShot ? ExplosionTrigger.player : ExplosionTrigger.enemy;

    public ExplosionResult GoOff(Vector3 center) => ProcessExplosion(
        Weapon, Trigger, FallbackCenter, DamageType, FallbackPoints, !Silent, Shared, center, Damage, Impulse, Radius, SharedDecal, Wave, !Unseen);
}
