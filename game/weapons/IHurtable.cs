namespace Bravura.Game;

/// <summary>What shots, blasts and fire can hurt. It stands on the object with the collider, or on the tank above a hull.</summary>
public interface IHurtable
{
    ObjectOnFireProcessor? Fire { get; }

    void ApplyDamage(float damage, DamageTypes type);
}
