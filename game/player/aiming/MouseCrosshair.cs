namespace Bravura.Game;

/// <summary>The mouse's pointer over the battlefield. On buttons and dialogs, and while the game stands still, it is the system's arrow.</summary>
public class MouseCrosshair : Component
{
    const float BounceScale = 1.25f, Settling = 2; // lost scale per second

    Picture picture = null!;

    public bool Shown => picture.Enabled;

    static bool InPlay => Gameplay.LevelFullyInitialized && !Gameplay.gamePaused && !Gameplay.levelStateController.GameplayStopped
        && Player is { PlayerDead: false } && !Gameplay.weaponsController.SelectorOpen;

    protected override void Created() => picture = Owner.Need<Picture>();
    protected override void Deactivated() => Controls.PointerDrawn = false;

    /// <summary>Each shot jolts it.</summary>
    public void Bounce() => Owner.Scale = BounceScale;

    protected override void LateUpdate()
    {
        var pointer = Controls.Pointer;
        var touches = Gameplay.touchesController;
        picture.Enabled = Controls.PointerDrawn = Controls.PointerInWindow && InPlay
            && (touches.ShootTouchController is { TouchHolding: true } || touches.ButtonAt(pointer) == null && Taps.Top(pointer) == null);
        if (!Shown) return;
        picture.Rect.Position = (pointer - Screen.Size / 2) / Canvas.Scale;
        Owner.Scale = Vectors.Towards(Owner.Scale, 1, Settling * Clock.UnscaledDelta);
        if (Owner.Parent!.Children[^1] != Owner) Owner.MoveToFront();
    }

    public static SceneObject New() =>
        new("MouseCrosshair") { new Rect("C", 0, 0, 42, 42), new Picture("crosshair") { TakesTaps = false, Enabled = false }, new MouseCrosshair() };
}
