namespace Bravura.Game;

/// <summary>A bush: hides the player's tank, falls to blasts, and passes fire on to the bushes beside it.</summary>
public class BushController : Component
{
    const float GrownInTime = 0.7f, FlameDistance = 0.555f, SpreadDistance = 1.1f, BlastDistance = 1.33f;
    const float SeeThroughAlpha = 0.65f, SeeThroughSpeed = 2; // per second
    const float RegrowTime = 5; // seconds, in a match
    const float SquashSpeed = 15;

    public TileMap.TilesType TilesType;
    public float MaxAlpha = 1;

    SpriteRenderer bushSR = null!;
    ModelRenderer? model; // in the tilted look
    Vector2 cachedPosition;
    int showFrameCounter; // frames until it grows in
    bool destroyed;

    protected override void Created()
    {
        bushSR = Owner.Need<SpriteRenderer>();
        if (Session != null) MaxAlpha = NetplayMultiplayerController.MULTIPLAYER_MAX_BUSH_ALPHA;
        PrepareBush();
        model = Owner.Avatar()?.Renderer;
        cachedPosition = Owner.Position2D;
        Gameplay.enemiesTracker.Track(this);
    }

    void PrepareBush()
    {
        bushSR.Alpha = 0;
        Owner.LocalScale = new(TiltedLook ? 0 : 0.5f);
    }

    /// <summary>Lets it grow in, each at its own moment.</summary>
    public void ShowBush() => showFrameCounter = Session != null ? 1 : Dice.Range(1, 60);

    protected override void Update()
    {
        if (model != null) LetPlayerShowThrough(model);
        if (destroyed || showFrameCounter <= 0 || --showFrameCounter > 0) return;
        if (Session == null && EffectsSpawner.IsFarFromCamera(Owner.Position))
        {
            Owner.LocalScale = Vector3.One;
            bushSR.Alpha = MaxAlpha;
            return;
        }
        float delay = Dice.Range(0.1f, 0.5f);
        Owner.ScaleTo(1, GrownInTime).Delay(delay).Unscaled();
        bushSR.FadeTo(MaxAlpha, GrownInTime).Delay(delay).Unscaled();
    }

    /// <summary>So that nobody loses sight of his own tank.</summary>
    void LetPlayerShowThrough(ModelRenderer leaves)
    {
        bool over = playerHidden && Vector2.Distance(cachedPosition, Player.TankBase.Position2D) < playerAndBushHalfWidthsCombined;
        leaves.Alpha = Vectors.Towards(leaves.Alpha, over ? SeeThroughAlpha : 1, SeeThroughSpeed * Clock.Delta);
    }

    public void DestroyBush(bool fromFire)
    {
        if (destroyed) return;
        destroyed = true;
        if (fromFire)
        {
            for (int i = 0; i < 7; i++) Effects.SpawnFireHitEffect((cachedPosition + Dice.InsideCircle(0.35f)).AtZ(0));
            var position = Owner.Position;
            if (!Gameplay.isRaining) Gameplay.After(Dice.Range(0.4f, 0.8f), () => SetFireToNearbyBushes(position));
        }
        Effects.CreateLeavesFallEffect(Owner.Position, TilesType);
        if (Session != null)
        {
            GrowAgainLater();
            return;
        }
        Gameplay.enemiesTracker.UnTrack(this);
        Owner.Destroy();
    }

    void GrowAgainLater()
    {
        Tween.KillAll(Owner);
        Tween.KillAll(bushSR);
        PrepareBush();
        After(RegrowTime, () =>
        {
            destroyed = false;
            ShowBush();
        }, unscaled: true);
    }

    public static void SetFireToBushesAt(Vector3 flame) => DestroyBushes(flame, FlameDistance, fromFire: true);
    /// <summary>The bushes on the four cells beside it, not those over corners.</summary>
    public static void SetFireToNearbyBushes(Vector3 position) => DestroyBushes(position, SpreadDistance, fromFire: true);
    public static void DestroyBushesNear(Vector3 center) => DestroyBushes(center, BlastDistance, fromFire: false);

    static void DestroyBushes(Vector3 center, float distance, bool fromFire)
    {
        var bushes = Gameplay.enemiesTracker.AllBushes;
        for (int i = bushes.Count - 1; i >= 0; i--) // they leave the list
            if (Vector2.DistanceSquared(bushes[i].cachedPosition, center.XY()) <= distance * distance) bushes[i].DestroyBush(fromFire);
    }

    // --- is a tank hidden by bushes? ---

    const float PLAYERHALFWIDTH = 0.445f, BUSHHALFWIDTH = 0.6f, PLAYER_HIDE_TIMEOUT = 0.75f;
    const float playerAndBushHalfWidthsCombined = PLAYERHALFWIDTH + BUSHHALFWIDTH;
    const float playerArea = 0.673285f; // 85 % of the tank's square

    static float hiddenTimestamp;
    static bool playerHidden, playerHiddenToReport; // covered now; and for long enough
    static int framesToSkip;

    /// <summary>The player's tank stands in bushes.</summary>
    public static bool PlayerCovered => playerHidden;
    /// <summary>The player's tank stands in bushes, and has neither fired nor been seen for a moment.</summary>
    public static bool PlayerHidden => playerHiddenToReport;

    /// <summary>At the start of each level.</summary>
    public static void ResetPlayerHidden()
    {
        hiddenTimestamp = 0;
        playerHidden = playerHiddenToReport = false;
        framesToSkip = 5;
    }

    /// <summary>After firing or being seen, the player must wait again until bushes hide him.</summary>
    public static void ResetHiddenTimestamp()
    {
        if (playerHidden) hiddenTimestamp = Clock.PhysicsTime;
    }

    /// <summary>Once a frame, from the player's tank; looks every few frames only.</summary>
    public static void CheckPlayerHidden()
    {
        if (!Player.TankBase.IsAlive() || --framesToSkip >= 0) return;
        framesToSkip = Dice.Range(5, 10);
        bool covered = CheckEntityHidden(Player.TankBase.Position);
        if (covered && !playerHidden) hiddenTimestamp = Clock.PhysicsTime;
        playerHidden = covered;
        playerHiddenToReport = covered && hiddenTimestamp < Clock.PhysicsTime - PLAYER_HIDE_TIMEOUT;
    }

    /// <summary>Do the bushes together cover enough of a tank that stands there?</summary>
    public static bool CheckEntityHidden(Vector3 position)
    {
        float hidden = 0;
        foreach (var bush in Gameplay.enemiesTracker.AllBushes)
        {
            if (bush.destroyed) continue;
            var distance = Vector2.Abs(bush.cachedPosition - position.XY());
            if (distance.X <= playerAndBushHalfWidthsCombined && distance.Y <= playerAndBushHalfWidthsCombined)
                hidden += GetPlayerBushHiddenArea(bush.cachedPosition, position.XY());
        }
        return hidden >= playerArea;
    }

    /// <summary>Once a frame: brings a tank's model nearer to this share of its height, so that it ducks under the leaves.</summary>
    public static void Squash(SceneObject it, float height)
    {
        float z = Vectors.Lerp(it.LocalScale.Z, height, SquashSpeed * Clock.Delta);
        it.LocalScale = it.LocalScale with { Z = MathF.Abs(z - height) < 0.001f ? height : z };
    }

    static float GetPlayerBushHiddenArea(Vector2 bush, Vector2 tank)
    {
        var shared = Vector2.Min(bush + new Vector2(BUSHHALFWIDTH), tank + new Vector2(PLAYERHALFWIDTH))
            - Vector2.Max(bush - new Vector2(BUSHHALFWIDTH), tank - new Vector2(PLAYERHALFWIDTH));
        return MathF.Abs(shared.X * shared.Y);
    }
}
