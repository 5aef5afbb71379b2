namespace Bravura.Game;

/// <summary>Whether and how its owner burns.</summary>
public class ObjectOnFireProcessor(Action<float> onDamageAction, SceneObject objectTransform, bool flammable, bool isPlayer, float damageMultiplier, bool setBushesNearbyOnFire)
{
    protected readonly Action<float> onDamageAction = onDamageAction;
    protected readonly SceneObject objectTransform = objectTransform;
    protected readonly bool flammable = flammable, isPlayer = isPlayer, setBushesNearbyOnFire = setBushesNearbyOnFire;
    protected readonly float damageMultiplier = damageMultiplier;

    public bool IsOnFire => false;
    public void SetOnFire(float fireDamage) { }
    public void Extinguish() { }
    public void Update() { }
}
