namespace Bravura.Game;

/// <summary>The mark beside the tank that shows where a stick points.</summary>
public class AimPointer
{
    const float BounceScale = 1.25f, BounceAngle = 13, BounceTime = 0.12f;

    readonly SpriteRenderer picture;
    readonly float scale;
    bool shown;

    public AimPointer(SceneObject pointer, float scale)
    {
        picture = pointer.Need<SpriteRenderer>();
        picture.Alpha = 0;
        pointer.Scale = this.scale = scale;
    }

    /// <summary>Away from the tank it is drawn over everything.</summary>
    public void Place(Vector2 at, bool isFar)
    {
        picture.Owner.Position2D = at;
        picture.Layer = isFar ? SortingLayers.TutorialText : SortingLayers.TankShootPointer;
    }

    public void Turn(float degrees) => picture.Owner.Rotation = degrees;

    /// <summary>True if that changes anything.</summary>
    public bool Show(bool visible)
    {
        if (visible == shown) return false;
        shown = visible;
        Tween.KillAll(picture);
        picture.FadeTo(visible && !DebugFlags.hideAnalogPointers ? 1 : 0, visible ? 0.05f : 0.25f).Unscaled();
        return true;
    }

    public void Bounce() => Bounce(picture.Owner, scale * BounceScale, scale);

    /// <summary>Each shot jolts it.</summary>
    public static void Bounce(SceneObject pointer, float from, float to)
    {
        Tween.KillAll(pointer);
        pointer.Scale = from;
        pointer.ScaleTo(to, BounceTime);
        pointer.Rotation = Dice.Range(-BounceAngle, BounceAngle);
        pointer.TurnTo(0, BounceTime);
    }
}
