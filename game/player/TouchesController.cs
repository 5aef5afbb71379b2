namespace Bravura.Game;

/// <summary>Routes fingers and keys to the sticks and zones, and is the only caller of the weapon set.</summary>
public partial class TouchesController : Component
{
    public static float TouchesFilterDistance = 0.2f, TouchesHorizontalFactor = 16.5f;

    public TouchController? moveTouchController;
    public TouchController? shootTouchController;
    public ForceSelectedEntity? ForceSelectedEntity;

    public Vector2 MovementVector => default;
    public Vector2 ShootingVector => default;
    public bool WeaponsMenuActive => false;
    public void ResetAllTouches() { }
    public void TriggerAutoAttack() { }
    public void DropForceSelectedEntity() => ForceSelectedEntity = null;
}
