using static Bravura.Game.PlayersTankController.AvatarVisibilityState;

namespace Bravura.Game;

/// <summary>A button in the floor. Whatever stands on it presses it, and it toggles the things it is linked to.</summary>
public class GameplayButtonController : ComponentWithMetadata
{
    /// <summary>It toggles with each press, with the first one only, or with each press and each release.</summary>
    public enum ButtonType { SimpleToggle, StaysPressed, Hold }

    const float stateChangeTimeout = 0.25f; // seconds; a quicker change waits

    public required SpriteRenderer UpperLayerSprite;

    readonly List<SceneObject> collidingObjects = [];
    bool oneTimeButtonActionCompleted;
    float lastTimeChangedStateTS;

    public bool IsPressed { get; private set; }

    [Template("Templates/GameplayButton")]
    static SceneObject Template()
    {
        var cap = new SpriteRenderer("floor-button-top-up/player") { Order = 1 };
        var button = new SceneObject("GameplayButton")
        {
            new CircleCollider(0.3f) { Trigger = true },
            new SpriteRenderer("floor-button"),
            new GameplayButtonController { UpperLayerSprite = cap },
            new SceneObject("UpperLayerSprite") { cap },
        };
        button.Wearing("floor-button", child: "ButtonUnpressed").DyedLike(cap, "ButtonUnpressed");
        return button.Wearing("floor-button-down", child: "ButtonPressed").DyedLike(cap, "ButtonPressed");
    }

    public override void Init(EditorItemMetadata metadata)
    {
        base.Init(metadata);
        UpperLayerSprite.Tint = ItemColor;
        ShowState();
    }

    void ShowState()
    {
        UpperLayerSprite.Sprite = (IsPressed ? App.Sprites.GameplayButtonPressed : App.Sprites.GameplayButtonUnpressed)._Sprite;
        Owner.Avatar("ButtonPressed")?.SetVisibilityState(IsPressed ? Visible : Invisible);
        Owner.Avatar("ButtonUnpressed")?.SetVisibilityState(IsPressed ? Invisible : Visible);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (!collidingObjects.Contains(other.Owner)) collidingObjects.Add(other.Owner);
    }

    /// <summary>An enemy that falls asleep on it still stands there.</summary>
    protected override void TriggerLeft(Collider other)
    {
        bool asleep = !other.Owner.Active && other.Owner.Tag == Tags.EnemyTankBase;
        if (!asleep) collidingObjects.Remove(other.Owner);
    }

    protected override void Update()
    {
        collidingObjects.RemoveAll(static it => !it.IsAlive());
        bool pressed = collidingObjects.Count > 0;
        if (pressed == IsPressed || oneTimeButtonActionCompleted || Clock.Time - lastTimeChangedStateTS <= stateChangeTimeout) return;
        if (!Gameplay.LevelFullyInitialized) return; // it would switch nothing yet

        Play(pressed ? Sounds.gameplayButtonOff : Sounds.gameplayButtonOn);
        if (pressed || metadata.buttonType == ButtonType.Hold) FireToggleEvent();
        oneTimeButtonActionCompleted = metadata.buttonType == ButtonType.StaysPressed;
        (IsPressed, lastTimeChangedStateTS) = (pressed, Clock.Time);
        ShowState();
    }
}
