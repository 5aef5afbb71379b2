namespace Bravura.Game;

/// <summary>A virtual stick that always stands where the player has put it.</summary>
public class StationeryAnalogTouchController(TouchesController.TankPointerType role, TouchesController hub) : AnalogTouchController(role, hub)
{
    /// <summary>In pixels.</summary>
    public Vector2 Center
    {
        get
        {
            return pointerType == TouchesController.TankPointerType.movePointer
                ? new(Profile.StaticMovementPadPositionX, Profile.StaticMovementPadPositionY)
                : new(Profile.StaticShootingPadPositionX, Profile.StaticShootingPadPositionY);
        }
    }

    protected override Vector2 FindCenter(Touch touch) => Center;
    protected override bool Floats => false;
    protected override AnalogPad CreatePad(TemplateInfo ground) => new(ground, alwaysShown: true);
    protected override SpriteRenderer? CreateMoveBounds() => null;

    public override void UpdateControlsPosition()
    {
        base.UpdateControlsPosition();
        pad!.Stand(Center);
    }
}
