namespace Bravura.Game;

/// <summary>An enemy tank or turret.</summary>
public partial class EnemyTankController : GameplayEntity, FlashableItem, HPBarBearer
{
    public enum EnemyState { spawning, idling, moving, chasingVisiblePlayer, chasingInvisiblePlayer, lostPlayer }
    public enum EnemyTypes { tank, turret }

    public static float PLAYER_CHASE_TIMEOUT_MIN = 5, PLAYER_CHASE_TIMEOUT_MAX = 10, AdditionalBossHPMultiplier = 1;

    public SceneObject? tankBase;
    public SceneObject? tankTurret;
    public EnemyEmojisController? _enemyEmojisController;
    public ItemFlasher? ItemFlasher;
    public ObjectOnFireProcessor? ObjectOnFireProcessor;
    public bool SeesPlayer;
    public bool IsEngagingPlayer => SeesPlayer;
    public bool IsBoss;
    public EnemyTypes enemyType;
    /// <summary>It is awake.</summary>
    public bool enemyEnabled = true;
    public float HpPercentage => 1;
    public float TimeSinceAttackedPlayer => 100500;

    public void InitializeEnemy(EnemyTypes enemyType, WeaponTypes weaponType, bool isBoss) { }
    public void ApplyDamage(float damage, DamageTypes damageType) { }
    public void ForceEnableEnemy() => enemyEnabled = true;
    public Vector3 GetBarrelPoint() => tankBase!.Position + (tankTurret!.Up * 0.5f).AtZ(0);
    /// <summary>Where spent shells leave the turret.</summary>
    public SceneObject GetSleevesEmitPointTransform() => tankTurret!;
    /// <summary>The shot's recoil.</summary>
    public void SetMaxTurretShiftFactor() { }
    public void ProcessPlayerCollision() { }
    public void HidePlayerFromEnemy() { }
    public void Unfreeze() { }
    public Vector3 GetEmojiPosition() => default;
    public void FlashItem() { }
    public void UnflashItem() { }
    public void ShowHPBar() { }
    public override GameplayEntityType GetGameplayEntityType() => GameplayEntityType.EnemyTank;
    public override bool ProcessPitfall() => false;
    public override Body? GetRigidBody2D() => tankBase?.Get<Body>();
}
