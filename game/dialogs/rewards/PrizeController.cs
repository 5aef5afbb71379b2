namespace Bravura.Game;

/// <summary>The prize box itself: how it flies, flashes and cracks.</summary>
public class PrizeController : Component
{
    const float Lift = 25, MostSideways = 12; // impulses
    const float TapReach = 2;
    const int prevPositionsToCompensate = 2; // frames: a finger aims at where the box was
    const int FlashFrames = 4;
    public static readonly Vector2 Start = new(0, 7);
    static readonly Vector2 shadowShift = new(0.14f, -0.14f);

    public required Body Body;
    public required SpriteRenderer Picture, Shadow;

    readonly List<Vector2> prevPrizePositions = [];
    readonly ContactPoint[] contacts = new ContactPoint[4];
    readonly Sprite prizeFlash = Sprite.Need("prize-box-flash");
    Sprite currentPrizeSprite = Sprite.Need("prize-box-1");
    int FlashTimer;

    public event Action? Landed;
    public event Action<Vector3>? TouchedFloorAt;

    static Vector2 HalfView => Camera.Main!.ViewSize / 2;

    protected override void LateUpdate()
    {
        if (Body.Position.Y < -2 * HalfView.Y || MathF.Abs(Body.Position.X) > 2 * HalfView.X) (Body.Position, Body.Velocity) = (Start, default);
        Shadow.Owner.Position2D = Owner.Position2D + shadowShift;
        Shadow.Owner.Rotation = Owner.Rotation;
        Picture.Sprite = Shadow.Sprite = currentPrizeSprite;
        if (FlashTimer == 0) return;
        Picture.Sprite = prizeFlash;
        FlashTimer--;
    }

    protected override void ContactStarted(Contact contact)
    {
        if (contact.Other.Owner.Name != PrizeSceneController.Floor) return;
        Landed?.Invoke();
        foreach (var point in contacts.AsSpan(0, Body.GetContacts(contacts)))
            if (point.Other == contact.Other) TouchedFloorAt?.Invoke(point.Point.AtZ(0));
    }

    /// <summary>Once a frame, before its taps are judged.</summary>
    public void RememberPosition()
    {
        prevPrizePositions.Add(Owner.Position2D);
        if (prevPrizePositions.Count > prevPositionsToCompensate) prevPrizePositions.RemoveAt(0);
    }

    /// <summary>Does a tap at this point hit the box? A miss makes a whoosh.</summary>
    public bool IsHitAt(Vector2 point)
    {
        foreach (var position in prevPrizePositions)
        {
            if (Vector2.Distance(position, point) <= TapReach) return true;
            Sound.PlayShooshOutSound();
        }
        return false;
    }

    /// <summary>Knocks the box up and to a random side: the nearer it is to an edge of the view, the less towards that edge.</summary>
    /// <param name="shareLeft">Of the punches that it takes to burst, from 1 down to 0.</param>
    public void Punch(float shareLeft)
    {
        float side = Owner.Position.X / HalfView.X;
        float least = -1 - MathF.Min(side, 0), most = 1 - MathF.Max(side, 0);
        Body.Velocity = default;
        Body.AddImpulse(new(MostSideways * Dice.Range(least, most), Lift));
        Body.AngularVelocity = Dice.Range(200f, 600f) * (Dice.Chance(0.5f) ? -1 : 1);
        FlashTimer = FlashFrames;
        currentPrizeSprite = Sprite.Need(shareLeft > 0.75f ? "prize-box-1" : shareLeft > 0.5f ? "prize-box-2" : "prize-box-4");
    }

    public void Break()
    {
        Shadow.Owner.Destroy();
        Owner.Destroy();
    }
}
