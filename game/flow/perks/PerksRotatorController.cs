namespace Bravura.Game;

/// <summary>A reel of the perk dialog. It spins through any perks and stops on the one that it offers.</summary>
public class PerksRotatorController : Component
{
    const float itemsDistance = 123, Speed = 700, BounceDepth = 20; // canvas units; the speed in a second
    const float BounceTime = 0.2f, AppearTime = 0.2f;               // seconds
    const int totalRotates = 7;

    PerkContainerImageController[] icons = [];
    PerkSelectionDialogController perkSelectionDialogController = null!;
    int rotatesCount;
    bool startedRotation;

    public PerksState.PerkType targetPerk { get; private set; }
    public bool AnimationComplete { get; private set; }

    public void Init(PerksState.PerkType targetPerk, PerksState.PerkType startingPerk, PerkSelectionDialogController dialog)
    {
        (this.targetPerk, perkSelectionDialogController) = (targetPerk, dialog);
        Owner.Need("InfoButton").Active = Owner.Need("PerkNameText").Active = false;
        var group = Owner.Need<Group>();
        group.Alpha = 0;
        group.FadeTo(1, 0.5f);

        icons = [.. Owner.GetAllBelow<PerkContainerImageController>()];
        icons[0].Init(startingPerk);
        icons[1].Init();
    }

    public void StartRotation() => startedRotation = true;

    protected override void Update()
    {
        if (!startedRotation || rotatesCount == totalRotates) return;
        Sound.PlayPerksSpinSound();
        foreach (var icon in icons)
        {
            icon.Y -= Speed * Clock.Delta;
            if (icon.Y >= -itemsDistance) continue;
            icon.Y += 2 * itemsDistance;
            if (++rotatesCount == totalRotates)
            {
                Stop(upper: icon, lower: icons[icon == icons[0] ? 1 : 0]);
                return;
            }
            icon.SetRandomPerk(rotatesCount == totalRotates - 1 ? targetPerk : null); // the last one drawn is in the window when the reel stops
        }
    }

    void Stop(PerkContainerImageController upper, PerkContainerImageController lower)
    {
        lower.Y = 0;
        Bounce(upper);
        Sound.playGameplaySound(Sounds.PerksStop.AudioClip, 0.8f);
        Bounce(lower).Then(ShowName);
    }

    static Tween Bounce(PerkContainerImageController icon) => new Sequence()
        .Append(icon.Place.MoveYTo(icon.Y - BounceDepth, BounceTime).Ease(Ease.OutCubic))
        .Append(icon.Place.MoveYTo(icon.Y, BounceTime).Ease(Ease.InCubic));

    void ShowName()
    {
        var (name, info) = (Owner.Need("PerkNameText"), Owner.Need("InfoButton"));
        name.Active = info.Active = true;
        LocalizedText.Show(name, Localized($"{targetPerk}Perk"));
        ControlsAnimator.FadeInControl(name, new(0, -10), 0.9f, AppearTime);
        ControlsAnimator.FadeInControl(info, default, 0.9f, AppearTime, delay: 0.15f);
        AnimationComplete = true;
    }

    public void EnableListener()
    {
        Owner.Bind(OnButtonClick);
        Owner.Arm("InfoButton", OnInfoButtonClick, Feel.Still);
    }

    public void DisableListener()
    {
        Owner.Need<Button>().ClearClicks();
        Owner.Disarm("InfoButton");
    }

    void OnButtonClick()
    {
        perkSelectionDialogController.OnPerkSelected(targetPerk);
        Sound.playGameplaySound(Sounds.PerksSelect.AudioClip, 0.7f);
        ControlsAnimator.BumpControl(Owner);
    }

    void OnInfoButtonClick() =>
        App.MessagesController.ShowSimpleMessage($"{Localized($"{targetPerk}Perk")}\n\n{Localized($"{targetPerk}PerkDescription")}");

    internal static SceneObject Rotator(float x) => new("PerksRotator")
    {
        new Rect("C", x, 34, 128, 128), new Group(), Looks.BarSlot(), new Button(), new PerksRotatorController(),
        new SceneObject("MaskImage")
        {
            new Rect("C", 0, 0, 112, 112), new Picture { Tint = Color.Cream }, new Mask(),
            Icon(0),
            Icon(itemsDistance),
        },
        new SceneObject("PerkNameText")
        {
            new Rect("B/T", 0, -8, 124, 44), new RichLabel("", 18) { AlignY = 1, TakesTaps = false },
        },
        Looks.PictureButton("InfoButton", new("TR", -12, -4, 44, 48), "ui-button-round/violet + icon-info"),
    };

    static SceneObject Icon(float y) => new("PerkContainerImage")
    {
        new Rect("C", 0, y, 112, 112), new PerkContainerImageController(),
        Looks.Image("PerkIconImage", new("C", 0, 0, 96, 96), "perk-damage-up"),
    };
}
