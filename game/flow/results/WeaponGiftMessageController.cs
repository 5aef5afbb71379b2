namespace Bravura.Game;

/// <summary>Gives the player a weapon, and then goes on.</summary>
public class WeaponGiftMessageController : Component
{
    const float FadeTime = 0.33f, PartTime = 0.35f; // seconds

    Group group = null!;
    Action? onCompleteAction;

    public static void Show(Action? onCompleteAction) =>
        Templates.WeaponGiftMessage.Open<WeaponGiftMessageController>().Initialize(onCompleteAction);

    void Initialize(Action? onCompleteAction)
    {
        this.onCompleteAction = onCompleteAction;
        group = Owner.Need<Group>();
        group.Alpha = 0;
        Owner.Need<Label>("HeaderText").Alpha = Owner.Need<Label>("WeaponNameText").Alpha =
            Owner.Need<Picture>("WeaponIcon").Alpha = Owner.Need<Group>("BravuraButton").Alpha = 0;
        Sound.PlayRewadWinSound();
        group.FadeTo(1, FadeTime).Then(() =>
        {
            Enter("HeaderText", 0);
            Enter("WeaponNameText", 0.15f);
            Enter("WeaponIcon", 0.3f);
            Enter("BravuraButton", 0.45f, () => Owner.Bind("BravuraButton", ProcessBravuraButtonClick).OnKey(Key.Enter, Key.Escape));
        });
    }

    void Enter(string part, float delay, Action? then = null) =>
        ControlsAnimator.FadeInControl(Owner.Need(part), new(0, 15), 0.8f, PartTime, delay, onComplete: then);

    void ProcessBravuraButtonClick()
    {
        var button = Owner.Need("BravuraButton");
        ControlsAnimator.BumpControl(button);
        Sound.PlayButtonClickSound();
        button.Need<Button>().ClearClicks();
        group.FadeTo(0, FadeTime).Then(() =>
        {
            onCompleteAction?.Invoke();
            Owner.Destroy();
        });
    }

    [Template("Templates/UI/WeaponGiftMessage")]
    static SceneObject Message() => new("WeaponGiftMessage")
    {
        new Rect("all"), new Group(), new Picture { Tint = Color.Ink.WithAlpha(0.92f) }, new WeaponGiftMessageController(),
        Looks.Image("Rays", new("C", 0, 30, 480, 480), "rays-gift"),
        Looks.Text("HeaderText", new("C", 0, 240, 700, 60), 44, "WeaponGiftHeader"),
        Looks.Image("WeaponIcon", new("C", 0, 38, 190, 190), "weapon-shotgun"),
        Looks.Text("WeaponNameText", new("C", 0, -118, 460, 54), 44, "UpgradeShotgunHeaderTxt", color: Looks.Gold),
        new SceneObject("BravuraButton")
        {
            new Rect("C", 0, -212, 270, 92), new Group(), Looks.ButtonFace("green"), new Button(),
            Looks.Text("Text", new("C", 0, 6, 230, 50), 36, "BravuraText"),
        },
        Looks.Image("Mascot", new("C", -270, -154, 208, 252), "mascot"),
    };
}
