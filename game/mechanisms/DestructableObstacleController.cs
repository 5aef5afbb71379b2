namespace Bravura.Game;

/// <summary>What breaks: walls, crates, barrels and the like.</summary>
public partial class DestructableObstacleController : GameplayEntity, FlashableItem, HPBarBearer
{
    public DestructableObstacleTypes destructableObstacleType;
    public BonusController.BonusType? forcedBonus;
    public char LevelMapChar;
    public bool TakesDamage = true, flammable;
    public ItemFlasher? ItemFlasher;
    public ObjectOnFireProcessor? ObjectOnFireProcessor;

    public bool IsStatic => GetRigidBody2D() == null;
    public bool IsWallSegment => false;
    public bool ModifiesMapAsNotPassable => true;
    public bool StopsRailgunBeam => false;
    public float HpMax => 1;

    protected override void Created() => GameplayCommons.Instance.enemiesTracker.Track(this);
    protected override void Destroyed() => GameplayCommons.Instance.enemiesTracker.UnTrack(this);

    public void ApplyDamage(float damage, DamageTypes damageType) { }
    public void ProcessFireDamage(float damage) => ApplyDamage(damage, DamageTypes.fireDamage);
    /// <summary>From the flash on the level's mesh shows the walls.</summary>
    public void ProcessAfterFlashSetup()
    {
        if (LevelMapChar != 0) Get<SpriteRenderer>()!.Enabled = false;
    }
    public void InitSpecialPrizeCrate() { }
    public void SetSecretRoomWall() { }
    public void CheckTilemapItem() { }
    public void FlashItem() { }
    public void UnflashItem() { }
    public void ShowHPBar() { }
    public override GameplayEntityType GetGameplayEntityType() => GameplayEntityType.DestructableObstacle;
    public override bool ProcessPitfall() => false;
    public override Body? GetRigidBody2D() => Get<Body>();
}
