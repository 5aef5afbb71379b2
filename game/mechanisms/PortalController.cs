namespace Bravura.Game;

/// <summary>One of two linked portals. It pulls tanks towards its middle, and sends those that stay there for a moment to the other one.</summary>
public class PortalController : Component
{
    const float MAX_SCALE = 2.3f, MIN_SCALE = 1.5f;
    const float ATTRACT_MAGNITUDE = 1.2f, TELEPORT_MAGNITUDE = 0.3f; // distances from the middle
    const float ATTRACT_FORCE_MOD = 50, SIMPLECONTROLS_PLAYERATTRACTCOEFF = 0.5f;
    const float TELEPORT_FRAMES_NEEDED = 20;
    const float SizeOfPicture = 0.5f; // so that it covers about a cell at those scales

    /// <summary>A colour for each pair; the eighth has that of the first.</summary>
    static readonly Color[] PortalColors = [.. new[] { "#00E8FF", "#00FF00", "#EEFF00", "#FF9C00", "#FF0025", "#FF00EA", "#FFFFFF" }.Select(Color.Parse)];

    sealed class RigidBodyInProximityInfo(Body body, bool isPlayer)
    {
        public readonly Body Body = body;
        public readonly bool IsPlayer = isPlayer;
        /// <summary>Frames it has spent near the middle without a break.</summary>
        public float TeleportFramesCounter;
    }

    float ScaleSpeedFactor = 2, RotationSpeedFactor = 500; // scale per second; degrees per second
    float TargetScale;
    bool TargetScaleGoingUp = true, AttractedAnythingOnCurrentFrame;
    char SiblingIdChar;
    SceneObject picture = null!;

    double LastTimeCheckedCollisions, CollisionCheckTimespan; // real seconds, at any speed of the game
    readonly List<RigidBodyInProximityInfo> RigidBodiesInProximity = [];
    readonly List<Body> RigidBodiesToIgnoreUntilOutOfAttractRange = []; // they have just arrived here

    /// <summary>At the last look, it was on the screen or just outside, and not under the fog.</summary>
    public bool ProcessAnimations { get; private set; } = true;

    /// <summary>What has just arrived here is left alone until it has driven off.</summary>
    public void AcquireTeleportedRigidBody(Body body) => RigidBodiesToIgnoreUntilOutOfAttractRange.Add(body);

    [Template("Templates/Gameplay/GameplayPortal")]
    static SceneObject Portal() => new("GameplayPortal", layer: "Portals")
    {
        new CircleCollider(0.5f) { Trigger = true }, // touches nothing: the controller finds tanks by their distance
        new PortalController(),
        new SceneObject("Picture") { new SpriteRenderer("portal/player") { Layer = SortingLayers.Pits } },
        ThingEffects.Portal(),
        LightTemplates.Glow(range: 2.4f, intensity: 2.5f),
    };

    public void Initialize(char itemCharacter)
    {
        SiblingIdChar = itemCharacter;
        var color = PortalColors[(itemCharacter - EditorCharRanges.Portals.RangeStart) % PortalColors.Length];
        picture.Need<SpriteRenderer>().Tint = color;
        Owner.KeepLight(GlobalCommons.VertexLightingEnabled && !GlobalCommons.newParticleEffectsEnabled)?.Color = color;
        var effect = Owner.Need("NewPortalEffect");
        if (GlobalCommons.newParticleEffectsEnabled) ReplacePicture(effect, color);
        else effect.Destroy();
    }

    void ReplacePicture(SceneObject effect, Color color)
    {
        var swirl = effect.Need<ParticleSystem>();
        swirl.TintOverLife![0] = color;
        effect.Need<ParticleSystem>("PortalGlow").TintOverLife.AsSpan(0, 2).Fill(color);
        effect.Need<ParticleSystem>("PortalDust").TintOverLife.AsSpan().Fill(color);
        effect.Need<SpriteRenderer>("Well").Tint = color;
        picture.Destroy();
        swirl.Play();
    }

    protected override void Created()
    {
        picture = Owner.Need("Picture");
        ScaleSpeedFactor *= Dice.Range(0.8f, 1.2f);
        RotationSpeedFactor *= Dice.Range(0.8f, 1.2f);
        TargetScale = Dice.Range(MIN_SCALE, MAX_SCALE);
        CollisionCheckTimespan = Dice.Range(32, 100) / 1000f; // random, or all portals would look about in the same frames
        LastTimeCheckedCollisions = Clock.UnscaledTime;
        Gameplay.enemiesTracker.Track(this);
    }

    protected override void Update()
    {
        var state = Gameplay.levelStateController;
        if (!Gameplay.LevelFullyInitialized || Player.PlayerDead || state.LevelCompletionPending || state.GameplayStopped) return;
        AttractedAnythingOnCurrentFrame = false;
        if (ProcessAnimations && picture.IsAlive()) Animate();
        if (Clock.UnscaledTime - CollisionCheckTimespan > LastTimeCheckedCollisions) LookAbout();
        else
            for (int i = RigidBodiesInProximity.Count - 1; i >= 0; i--)
            {
                var near = RigidBodiesInProximity[i];
                if (near.Body.IsAlive()) CheckRigidBodyCollisions(near.Body, near.IsPlayer);
                else RigidBodiesInProximity.RemoveAt(i);
            }
    }

    void Animate()
    {
        picture.LocalRotation -= Clock.Delta * RotationSpeedFactor;
        TargetScale += (TargetScaleGoingUp ? 1 : -1) * Clock.Delta * ScaleSpeedFactor;
        if (TargetScale is > MAX_SCALE or < MIN_SCALE)
        {
            TargetScaleGoingUp = TargetScale < MIN_SCALE;
            TargetScale = Math.Clamp(TargetScale, MIN_SCALE, MAX_SCALE);
        }
        picture.Scale = TargetScale * SizeOfPicture;
        if (Dice.Value > 0.95f) Effects.CreateShotFlareEffect(PointNearby());
        if (Dice.Value > 0.99f) Effects.SpawnBulletHitSparksEffect(PointNearby());
    }

    Vector3 PointNearby() => Owner.Position + new Vector3(Dice.Range(-0.5f, 0.5f), Dice.Range(-0.5f, 0.5f), 0);

    void LookAbout()
    {
        LastTimeCheckedCollisions = Clock.UnscaledTime;
        ProcessAnimations = Gameplay.visibilityController?.IsPointCovered(Owner.Position) != true && App.IsOnScreenPlusOneCell(Owner.Position);
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies)
            if (enemy.GetRigidBody2D() is { } body && body.IsAlive()) CheckRigidBodyCollisions(body, isPlayer: false);
        CheckRigidBodyCollisions(Player.GetRigidBody2D()!, isPlayer: true);
    }

    void CheckRigidBodyCollisions(Body body, bool isPlayer)
    {
        RigidBodyInProximityInfo? near = null;
        foreach (var it in RigidBodiesInProximity)
            if (it.Body == body) near = it;
        var way = Owner.Position2D - body.Owner.Position2D;
        float distance = way.Length();
        if (distance >= ATTRACT_MAGNITUDE)
        {
            if (near != null) RigidBodiesInProximity.Remove(near);
            RigidBodiesToIgnoreUntilOutOfAttractRange.Remove(body);
            return;
        }
        if (RigidBodiesToIgnoreUntilOutOfAttractRange.Contains(body)) return;
        if (near == null) RigidBodiesInProximity.Add(near = new(body, isPlayer));

        float frames = Clock.Delta / Clock.FrameLength;
        float force = (ATTRACT_MAGNITUDE - distance) * ATTRACT_FORCE_MOD * frames;
        if (isPlayer && Profile.UseSimpleControls) force *= SIMPLECONTROLS_PLAYERATTRACTCOEFF;
        bool inMiddle = distance < TELEPORT_MAGNITUDE;
        if (!AttractedAnythingOnCurrentFrame)
        {
            AttractedAnythingOnCurrentFrame = true;
            body.AddForce(way.Unit() * (inMiddle ? force / 2 : force));
            if (inMiddle) body.AddTorque(RotationSpeedFactor * Clock.Delta);
        }
        near.TeleportFramesCounter = inMiddle ? near.TeleportFramesCounter + frames : 0;
        if (near.TeleportFramesCounter >= TELEPORT_FRAMES_NEEDED) Teleport(near);
    }

    void Teleport(RigidBodyInProximityInfo traveller)
    {
        RigidBodiesInProximity.Remove(traveller);
        if (Gameplay.enemiesTracker.AllPortals.Find(it => it != this && it.SiblingIdChar == SiblingIdChar) is not { } sibling) return;
        sibling.AcquireTeleportedRigidBody(traveller.Body);
        traveller.Body.Position = sibling.Owner.Position2D;
        traveller.Body.Velocity = default;
        traveller.Body.AngularVelocity = 0;
        if (traveller.IsPlayer) CarryPlayer();
        else traveller.Body.Owner.GetAbove<EnemyTankController>()?.ProcessTeleportCompleted();

        if (traveller.IsPlayer || ProcessAnimations || sibling.ProcessAnimations)
        {
            Sound.PlayPortalTeleportSound();
            WaveExploPostProcessing.ShowEffectAt(sibling.Owner.Position.X, sibling.Owner.Position.Y);
            if (traveller.IsPlayer) Session?.RaiseTeleportEvent(Owner.Position2D, sibling.Owner.Position2D);
            else Session?.RaisePortalEffect(sibling.Owner.Position2D);
        }
        if (traveller.IsPlayer || sibling.ProcessAnimations) Effects.CreateSpawnerSpawnEffect(sibling.Owner.Position);
        if (ProcessAnimations) Effects.CreateSpawnerSpawnEffect(Owner.Position);
    }

    static void CarryPlayer()
    {
        Player.TankTurret.Position = Player.TankBase.Position; // else it is seen at the other end for a frame
        Gameplay.cameraController.SetOnPlayerImmediately();
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_EXTRAHARD);
        Gameplay.gameplayUIController.FlashScreen(force: false);
        Player.DropCurrentPath();
        Gameplay.touchesController.DropForceSelectedEntity();
        Player.ObjectOnFireProcessor.Extinguish();
    }
}
