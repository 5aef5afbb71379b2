namespace Bravura.Game;

/// <summary>
/// Lets a tile of a new level tumble into its place. When all have landed, one mesh shows the whole ground: the tiles are told
/// to go, and do so by and by, since removing thousands at once would cost a frame. Put it on the picture alone: a wall's
/// collider belongs to the object above, which stays.
/// </summary>
public class TileFlyIn : Component
{
    const float lerpTime = 0.25f; // seconds that one tile flies
    const float StartScale = 0.33f;
    const int DestroyTickerMax = 3; // tiles removed in one frame
    static readonly Vector2 awakeTimeBounds = new(0.1f, 1); // seconds

    /// <summary>Frames until the next tile that is told to go is removed.</summary>
    public static int destroyDelayFrameOffset = 1;
    static int _destroyTicker = DestroyTickerMax;

    /// <summary>Seconds after which every tile has landed.</summary>
    public static float AllTilesSetTime => awakeTimeBounds.Y + lerpTime;

    /// <summary>Keeps the tile when the mesh takes over. For walls that break and, in the tilted look, steel ones: there the mesh is only ground.</summary>
    public bool LeaveAfterTilemapCreation;

    SpriteRenderer? tileSr;
    Quaternion initialRotation;
    float awakeTime, lerpPosition;
    int updateCounter, destroyDelayFrames;
    bool playedSound, finishImmediately, tileSetIn;

    protected override void Created() => Owner.GetBelow<SpriteRenderer>()!.Alpha = 0; // not even seen in the frame in which it is placed
    protected override void Started() => TryBaseInit();

    /// <summary>Waits for the player's tank: the view is on it, and only tiles in view fly.</summary>
    void TryBaseInit()
    {
        if (GameplayCommons.instance?.playersTankController == null) return;
        tileSr = Owner.GetBelow<SpriteRenderer>()!;
    }

    protected override void Update()
    {
        if (tileSr == null) TryBaseInit();
        else if (tileSetIn)
        {
            if (destroyDelayFrames > 0 && --destroyDelayFrames == 0) Owner.Destroy();
        }
        else if (updateCounter++ is var frame and > 0)
        {
            if (frame == 1) InitFlyIn();
            else if (finishImmediately || Clock.PhysicsTime > awakeTime) FlyIn();
        }
    }

    void InitFlyIn()
    {
        finishImmediately = !App.IsOnScreenPlusOneCell(Owner.Position);
        Owner.Scale = 0;
        bool spins = TiltedLook && TileMap.WorldspaceTextureBackgroundsEnabled; // else it tumbles
        Owner.LocalOrientation = initialRotation = spins ? Angles.TurnZ(Dice.Range(0f, 360f)) : RandomOrientation();
        awakeTime = Clock.PhysicsTime + Dice.Range(awakeTimeBounds.X, awakeTimeBounds.Y);
    }

    /// <summary>Any orientation, each as likely as the others.</summary>
    static Quaternion RandomOrientation()
    {
        float share = Dice.Value;
        Vector2 a = Angles.Direction(Dice.Range(0f, 360f)) * MathF.Sqrt(1 - share), b = Angles.Direction(Dice.Range(0f, 360f)) * MathF.Sqrt(share);
        return new(a.X, a.Y, b.X, b.Y);
    }

    void FlyIn()
    {
        if (!playedSound)
        {
            playedSound = true;
            Sound.PlayTileSetInSound();
        }
        lerpPosition = finishImmediately ? 1 : Math.Min(1, lerpPosition + Clock.Delta / lerpTime);
        tileSr!.Alpha = lerpPosition;
        Owner.LocalScale = new(StartScale + lerpPosition * (1 - StartScale));
        Owner.LocalOrientation = lerpPosition < 1 ? Quaternion.Lerp(initialRotation, Quaternion.Identity, lerpPosition) : Quaternion.Identity;
        tileSetIn = lerpPosition >= 1;
        if (tileSetIn && LeaveAfterTilemapCreation) Remove();
    }

    /// <summary>The mesh shows the ground now: hides the tile, and removes it some frames later.</summary>
    public void FinalizeTileState()
    {
        if (!this.IsAlive()) return;
        if (tileSr == null) TryBaseInit();
        if (tileSr == null) return;
        if (!tileSetIn)
        {
            finishImmediately = playedSound = true; // late, after a slow frame: straight into its place
            FlyIn();
        }
        if (LeaveAfterTilemapCreation) return;
        tileSr.Enabled = false;
        destroyDelayFrames = destroyDelayFrameOffset;
        if (--_destroyTicker > 0) return;
        _destroyTicker = DestroyTickerMax;
        destroyDelayFrameOffset++;
    }
}
