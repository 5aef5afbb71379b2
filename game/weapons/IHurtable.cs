namespace Bravura.Game;

/// <summary>What shots, blasts and fire can hurt. A component of the object that has the collider or, for tanks, of the hull's parent.</summary>
public interface IHurtable
{
    ObjectOnFireProcessor? Fire { get; }

    void ApplyDamage(float damage, DamageTypes type);
}
