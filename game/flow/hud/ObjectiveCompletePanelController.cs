namespace Bravura.Game;

/// <summary>Tells that the objective which runs on across levels is reached, and counts what it has paid.</summary>
public class ObjectiveCompletePanelController : Component
{
    const float TransitionTime = 0.33f, showTimeout = 0.5f; // seconds
    const float panelFadeSpeed = 0.05f;                     // a frame
    const float Rise = 40, SmallScale = 0.75f, LeavingTurn = -25;

    SceneObject background = null!;
    Group group = null!;
    CoinCounter? profit; // while it is shown
    float countedAt;
    bool isLeaving;

    protected override void Created()
    {
        background = Owner.Need("ObjectiveCompleteBackground");
        group = background.Need<Group>();
        background.Active = false;
    }

    /// <summary>Only once in a level.</summary>
    public void Activate()
    {
        if (profit != null) return;
        var tracker = Profile.LittleTargetsTracker; // it has moved on to the next target
        background.Need<Picture>("ObjectiveCompletedImage").Sprite = App.Sprites.ObjectiveSprites[(int)tracker.PreviousTarget.targetType]._Sprite;
        profit = new(background.Need<Label>("ObjectiveCompleteRewardText"), tracker.PrevLittleTargetCoinsBonus,
            coinsWidth: 0.6f, coinsShift: TiltedLook ? 0 : -0.7f);

        background.Active = true;
        group.Alpha = 0;
        group.FadeTo(1, TransitionTime);
        var place = Owner.Need<Rect>();
        var home = place.Position;
        place.Position += new Vector2(0, Rise);
        place.MoveTo(home, TransitionTime);
        Owner.Scale = SmallScale;
        Owner.ScaleTo(1, TransitionTime);
        Sound.PlayRewadWinSound();
    }

    protected override void Update()
    {
        if (isLeaving)
        {
            group.Alpha = MathF.Max(0, group.Alpha - panelFadeSpeed);
            if (group.Alpha == 0) Owner.Destroy();
        }
        else if (profit is { IsDone: true } && Clock.PhysicsTime - countedAt >= showTimeout) Leave();
        else if (profit?.Count() == true) countedAt = Clock.PhysicsTime;
    }

    void Leave()
    {
        isLeaving = true;
        var place = Owner.Need<Rect>();
        place.MoveYTo(place.Position.Y + Rise, TransitionTime);
        Owner.ScaleTo(SmallScale, TransitionTime);
        Owner.TurnTo(LeavingTurn, TransitionTime);
    }

    /// <summary>Part of every level.</summary>
    public static SceneObject Panel() => new("ObjectiveCompletePanelController")
    {
        new Rect("C", 0, 146, 340, 130), new ObjectiveCompletePanelController(),
        new SceneObject("ObjectiveCompleteBackground")
        {
            new Rect("all"), new Group(), Looks.Panel(1),
            Looks.Image("ObjectiveCompletedImage", new("L", 74, 2, 104, 104), "medal-tanks"),
            Looks.Image("CheckIcon", new("L", 116, -30, 46, 46), "ui-check-on"),
            Looks.Image("CoinIcon", new("C", 42, 2, 60, 65), "coin"),
            Looks.Text("ObjectiveCompleteRewardText", new("C", 104, 2, 76, 50), 42, color: Looks.Gold),
        },
    };
}
