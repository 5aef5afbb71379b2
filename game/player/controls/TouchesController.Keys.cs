using static Bravura.Engine.Key;

namespace Bravura.Game;

// Play without a touch screen: W A S D drive, I J K L aim and shoot, U aims by itself, Space opens the weapons, Shift zooms out
public partial class TouchesController
{
    public const Key AutoaimKeyCode = U;

    Vector2 keyboardShootingVector;

    static Vector2 KeyboardMovementVector =>
        new Vector2(Controls.Held(A) ? -1 : Controls.Held(D) ? 1 : 0, Controls.Held(W) ? 1 : Controls.Held(S) ? -1 : 0).Unit();

    /// <summary>The last aim stays until another key is pressed.</summary>
    Vector2 KeyboardShootingVector
    {
        get
        {
            if (Controls.Held(AutoaimKeyCode) && AutoAimHelper.UpdateAutoaimLogicAndGetVector(false, false) is { } target) return target.XY();
            var aim = new Vector2(Controls.Held(J) ? -1 : Controls.Held(L) ? 1 : 0, Controls.Held(I) ? 1 : Controls.Held(K) ? -1 : 0);
            return aim == default ? keyboardShootingVector : keyboardShootingVector = aim;
        }
    }

    /// <summary>True if they shoot.</summary>
    bool UpdateKeys()
    {
        bool shooting = ShootingEnabled && (Controls.Held(J) || Controls.Held(I) || Controls.Held(L) || Controls.Held(K) || Controls.Held(AutoaimKeyCode));
        ShootTouchController?.ForceSetTouchHolding(shooting);
        if (Controls.Held(Space)) Gameplay.weaponSwitchController.FadeIn();
        else Gameplay.weaponSwitchController.FadeOut();
        Gameplay.cameraController.SetZoomState(Controls.Held(Shift));
        return shooting;
    }
}
