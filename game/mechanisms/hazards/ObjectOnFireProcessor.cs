namespace Bravura.Game;

/// <summary>
/// Whether and how its owner burns: a tank, a spawner, an obstacle. What is flammable burns until it is destroyed, all else for a
/// while. Fire jumps to the four neighbouring cells, never over corners.
/// </summary>
public class ObjectOnFireProcessor(Action<float> onDamageAction, SceneObject objectTransform, bool flammable,
    bool isPlayer, float damageMultiplier, bool setBushesNearbyOnFire)
{
    const float DEFAULT_ON_FIRE_DURATION = 4, PlayerOnFireDuration = 2.2f; // seconds since it was last lit
    const float ON_FIRE_DAMAGE_TIMEOUT = 0.25f;
    const float SpreadRadius = GlobalCommons.GRID_SIZE / 3;
    const int FramesBetweenFlames = 8;
    static readonly Vector2 CHECK_ADJACENT_DELAY_BOUNDS = new(0.45f, 0.55f); // seconds from one jump to the next

    static readonly List<Collider> overlapCheckCollisions = [];

    bool flammable = flammable;
    float setOnFireTimestamp = -100500, damageTimestamp = -100500, fireDamage;
    float? nextSpreadTime; // when the fire jumps to its neighbours; null while it does not spread
    int onFireEffectTicker;
    GeneralPurposeLightProcessor? generalPurposeFireProcessor; // made with the first fire: most walls never need one

    public float ONFireDuration => isPlayer ? PlayerOnFireDuration : DEFAULT_ON_FIRE_DURATION;
    bool WasLitRecently => Clock.Time - setOnFireTimestamp < ONFireDuration;
    public bool IsOnFire => flammable && nextSpreadTime != null || WasLitRecently;

    /// <summary>Lights it, or lets it burn on from now. A fire never gets weaker.</summary>
    public void SetOnFire(float fireDamage)
    {
        this.fireDamage = MathF.Max(this.fireDamage, fireDamage);
        setOnFireTimestamp = Clock.Time;
        if (nextSpreadTime != null) return;
        ScheduleSpread();
        generalPurposeFireProcessor ??= GeneralPurposeLightProcessor.For(objectTransform, intensity: 5, fadeOutSpeed: 15, range: 5);
        if (App.IsOnScreenPlusOneCell(objectTransform.Position)) Sound.PlayCatchingFireSound();
    }

    /// <summary>Hits of some kinds light it while the player has the perk for that.</summary>
    public void ProcessHit(float damage, DamageTypes damageType)
    {
        if (PerksState.OnFirePerkDamageTypes.Contains(damageType) && PerksState.HasPerk(PerksState.PerkType.FireBullets))
            SetOnFire(damage);
    }

    public void Extinguish()
    {
        setOnFireTimestamp = -100500;
        nextSpreadTime = null;
    }

    /// <summary>Once a frame, from its owner.</summary>
    public void Update()
    {
        if (flammable && Gameplay.isRaining) flammable = false;
        if (nextSpreadTime is { } next)
        {
            if (App.IsOnScreenPlusOneCell(objectTransform.Position)) Sound.onFireLoopingSoundController.Ping();
            if (Clock.Time > next) SetAdjacentItemsOnFire();
            if (!flammable && !WasLitRecently) nextSpreadTime = null;
        }
        generalPurposeFireProcessor?.active = IsOnFire;
        if (!IsOnFire) return;

        if (onFireEffectTicker == 0) Effects.SpawnFireHitEffect(objectTransform.Position);
        onFireEffectTicker = (onFireEffectTicker + 1) % FramesBetweenFlames;
        if (Clock.Time - damageTimestamp > ON_FIRE_DAMAGE_TIMEOUT)
        {
            damageTimestamp = Clock.Time;
            onDamageAction(damageMultiplier * fireDamage);
        }
        if (setBushesNearbyOnFire) BushController.SetFireToNearbyBushes(objectTransform.Position);
    }

    void ScheduleSpread() => nextSpreadTime = Clock.Time + Dice.Range(CHECK_ADJACENT_DELAY_BOUNDS.X, CHECK_ADJACENT_DELAY_BOUNDS.Y);

    void SetAdjacentItemsOnFire()
    {
        ScheduleSpread();
        overlapCheckCollisions.Clear();
        foreach (var way in GridNeighbors.Ways)
            Physics.OverlapCircle(objectTransform.Position2D + way, SpreadRadius,
                LayerMasks.enemiesPlayerSpawnersDestructbleObstaclesLayerMask, overlapCheckCollisions);
        foreach (var collider in overlapCheckCollisions)
        {
            var victim = new Victim(collider.Owner);
            bool catchesFire = victim.Obstacle is { } obstacle ? flammable || obstacle.flammable && !Gameplay.isRaining
                : victim.Spawner == null && (flammable || isPlayer);
            if (catchesFire) victim.Fire?.SetOnFire(fireDamage);
        }
    }
}
