namespace Bravura.Game;

/// <summary>The player's tank. Its root never moves: the player's position is that of <see cref="tankBase"/>.</summary>
public partial class PlayersTankController : GameplayEntity, FlashableItem
{
    public enum AvatarVisibilityState { Invisible, Visible, Transparent }

    public static int REVIVES_MAX = 2;

    public SceneObject? tankBase;
    public SceneObject? tankTurret;
    public bool PlayerActive;
    public float MaxHP;
    public float HPPercentage => 1;
    public bool PlayerDead => false;
    public bool UsedRevive => false;
    public float DamageMultiplier => 1;
    public List<Vector2>? CurrentPath;
    public ObjectOnFireProcessor? ObjectOnFireProcessor;
    public PitfallAnimationController? PitfallAnimationController;

    public void ActivatePlayer() { }
    public bool ApplyDamageAndCheckDead(float damage, DamageTypes damageType, bool skipDamageMultiplier = false) => false;
    public void PickupHealthBonus() { }
    public void RevivePlayer(Vector3? position = null) { }
    public void ProcessFailedLevelResults() { }
    public void SetAlpha(AvatarVisibilityState state) { }
    public void SetTurretSprite(SpriteRenderer? renderer = null, bool doBounce = false, WeaponTypes? spriteIndex = null) { }
    public Vector3 GetBarrelPoint() => default;
    /// <summary>The recoil of a shot.</summary>
    public void SetMaxTurretShiftFactor() { }
    /// <summary>Where spent shells fly out.</summary>
    public SceneObject GetSleevesEmitPointTransform() => tankTurret!;
    public void UpgradeTankArmor() { }
    public void UpgradeTankSpeed() { }
    public bool HasPath => CurrentPath is { Count: > 0 };
    public void DropCurrentPath() => CurrentPath = null;
    public bool WasAttackedRecently => false;
    public void ActivateArmorUpPerk() { }
    public void FlashItem() { }
    public void UnflashItem() { }
    public override GameplayEntityType GetGameplayEntityType() => GameplayEntityType.PlayersTank;
    public override bool ProcessPitfall() => false;
    public override Body? GetRigidBody2D() => tankBase?.Get<Body>();
}
