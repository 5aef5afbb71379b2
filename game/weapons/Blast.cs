using static Bravura.Game.ExplosionProcessor;

namespace Bravura.Game;

/// <summary>The short way to an explosion, which names only what is unusual: <c>new Blast(damage, impulse, radius).GoOff(at)</c>.</summary>
public readonly record struct Blast(float Damage, float Impulse, float Radius)
{
    /// <summary>Nobody's, unless told: it hurts all.</summary>
    public ExplosionTrigger Trigger { get; init; } = ExplosionTrigger.neutral;
    /// <summary>Credited when another player is hurt.</summary>
    public WeaponTypes Weapon { get; init; } = WeaponTypes.mines;
    /// <summary>What the player's tank takes it as.</summary>
    public DamageTypes DamageType { get; init; } = DamageTypes.explosionDamage;

    /// <summary>Takes the place of a centre inside a wall.</summary>
    public Vector3? FallbackCenter { get; init; }
    /// <summary>The way of the shot, oldest point first: the last one outside walls takes the place of a centre inside one.</summary>
    public List<Vector2>? FallbackPoints { get; init; }

    public bool Silent { get; init; }
    public bool Unseen { get; init; }
    /// <summary>A shock wave runs over the screen.</summary>
    public bool Wave { get; init; }
    /// <summary>The other players of a match see it too.</summary>
    public bool Shared { get; init; }
    /// <summary>On their ground it leaves a mark.</summary>
    public bool SharedDecal { get; init; }

    public static ExplosionTrigger TriggerOf(bool playersShot) => playersShot ? ExplosionTrigger.player : ExplosionTrigger.enemy;

    public ExplosionResult GoOff(Vector3 center) => ProcessExplosion(
        Weapon, Trigger, FallbackCenter, DamageType, FallbackPoints, !Silent, Shared, center, Damage, Impulse, Radius, SharedDecal, Wave, !Unseen);
}
