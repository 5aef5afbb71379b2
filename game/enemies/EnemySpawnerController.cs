namespace Bravura.Game;

/// <summary>Sends enemies until it is destroyed.</summary>
public partial class EnemySpawnerController : Component, FlashableItem, HPBarBearer
{
    public ItemFlasher? ItemFlasher;
    public ObjectOnFireProcessor? ObjectOnFireProcessor;

    public void InitializeSpawner(int level) { }
    public void ApplyDamage(float damage, DamageTypes damageType) { }
    public void FlashItem() { }
    public void UnflashItem() { }
    public void ShowHPBar() { }
}
