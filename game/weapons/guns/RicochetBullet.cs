namespace Bravura.Game;

/// <summary>
/// A shell that bursts wherever it touches something and bounces on, until it has burst often enough. The player's clears the fog on its
/// way.
/// </summary>
public class RicochetBullet : Component
{
    const float explosionImpulse = 4, explosionRadius = 1;
    const float Radius = 0.12f;
    const float destroyTimeout = 4;    // seconds
    const int FramesBetweenSpeedChecks = 9;

    /// <summary>A shell has cleared fog in this frame: no other may. WeaponsController resets it with each frame.</summary>
    public static bool ProcessedVisibilityThisFrame;

    readonly List<Vector2> prevPositions = []; // the last five, for a blast that would begin inside a wall
    float launchedTimestamp, lastBurst;
    float explosionDamage = 5, VelocityMag;
    int collisionsLeft = 3, enemiesHit, VelocityCheckTicker, ProcessVisibilityTicker;
    bool isPlayerCannon = true;
    Body rb = null!;
    SceneObject graphicsGO = null!;

    static GameStatistics Statistics => Profile.GameStatistics;

    [Template("Templates/RicochetBullet")]
    static SceneObject Template() => new("RicochetBullet", layer: "PlayerBullets")
    {
        // Continuous: else it sinks into walls before it bounces, and slips through where two cells meet
        new Body { Mass = 0.013f, Freeze = Freeze.Rotation, Continuous = true },
        new CircleCollider(Radius) { Bounce = 1 },
        new RicochetBullet(),
        // Flickers at 3 to 7.5 times this size
        new SceneObject("Graphics") { new SpriteRenderer("shell-ricochet") { Layer = SortingLayers.Bullets, Size = new(0.08f, 0.08f) } },
    };

    protected override void Created()
    {
        rb = Owner.Need<Body>();
        graphicsGO = Owner.Need("Graphics");
        launchedTimestamp = Clock.PhysicsTime;
        Flicker();
        Effects.SpawnSmoke(Owner.Position, 1, 0);
    }

    public void Initialize(EnemyTankController? etc, bool bossCannonball, SimpleBullet.ShotDirection shotDirection)
    {
        isPlayerCannon = etc == null;
        Owner.Layer = (isPlayerCannon ? PhysicsLayers.PlayerBullets : PhysicsLayers.EnemyBullets).LayerId;
        if (isPlayerCannon)
        {
            collisionsLeft = PlayerBalance.ricochetBounceCountValues[Gameplay.weaponsController.weaponsLevels[(int)WeaponTypes.ricochet]];
            explosionDamage = WeaponPerks.Damage(PlayerBalance.ricochetExplosionDamageValues, WeaponTypes.ricochet);
        }
        else explosionDamage = EnemiesBalance.GetEnemyDamage(WeaponTypes.ricochet, bossCannonball);

        var shooter = new Shooter(etc);
        StayBeforeWalls(shooter.Hull.Position2D);
        rb.AddImpulse(shooter.Direction(shotDirection, mirrored: true) * (0.233f * WeaponPerks.Speed(isPlayerCannon)));
        VelocityMag = rb.Velocity.Length();
    }

    /// <summary>The muzzle of a tank that touches a wall lies inside the wall. A shell that started there could come out on the other side.</summary>
    void StayBeforeWalls(Vector2 hull)
    {
        var way = Owner.Position2D - hull;
        if (Physics.RayCast(hull, way, way.Length() + Radius, LayerMasks.allObstacleTypesLayerMask, out var hit))
            Owner.Position2D = hit.Point + hit.Normal * (Radius + 0.02f);
    }

    protected override void Update()
    {
        if (isPlayerCannon) ClearFog();
        if (++VelocityCheckTicker >= FramesBetweenSpeedChecks)
        {
            VelocityCheckTicker = 0;
            rb.Velocity = rb.Velocity.Unit() * VelocityMag; // bounces cost speed
        }
        if (Clock.Scale > 0.1f) Flicker();
    }

    void ClearFog()
    {
        if (ProcessVisibilityTicker <= 0 && !ProcessedVisibilityThisFrame)
        {
            ProcessedVisibilityThisFrame = true;
            var at = Owner.Position2D;
            Gameplay.visibilityController?.UncoverPortion(at.X - 1, at.X + 1, at.Y - 1, at.Y + 1);
            ProcessVisibilityTicker = Dice.Range(4, 6);
        }
        if (ProcessVisibilityTicker > 0) ProcessVisibilityTicker--;
    }

    void Flicker() => graphicsGO.LocalScale = new(Dice.Range(3, 7.5f), Dice.Range(3, 7.5f), 1);

    protected override void PhysicsUpdate()
    {
        if (Clock.PhysicsTime - launchedTimestamp >= destroyTimeout)
        {
            ExplodeCannonball();
            return;
        }
        if (prevPositions.Count == 5) prevPositions.RemoveAt(0);
        prevPositions.Add(Owner.Position2D);
    }

    protected override void ContactStarted(Contact contact)
    {
        if (lastBurst != Clock.PhysicsTime) ExplodeCannonball(); // two cells of one wall are one bounce
    }

    public void ExplodeCannonball()
    {
        lastBurst = Clock.PhysicsTime;
        if (isPlayerCannon) Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_VERYLIGHT);
        Effects.SpawnSmoke(Owner.Position, 6, 0.8f);
        Sound.PlayRicochetBounceSound();
        bool newEffects = GlobalCommons.newParticleEffectsEnabled;
        if (newEffects) Effects.CreateRicochetBounceEffect(Owner.Position);
        var result = new Blast(explosionDamage, explosionImpulse, explosionRadius)
        {
            Weapon = WeaponTypes.ricochet,
            Trigger = Blast.TriggerOf(isPlayerCannon),
            FallbackPoints = prevPositions,
            Silent = true,
            Unseen = newEffects,
        }.GoOff(Owner.Position);
        if (result.EnemyOrSpawnerOrDestObstWasHit) enemiesHit++;
        if (--collisionsLeft > 0) return;

        if (isPlayerCannon) Statistics.CountShot(hit: enemiesHit > 0);
        WaveExploPostProcessing.ShowEffectForAll(Owner.Position2D);
        Owner.Destroy();
    }
}
