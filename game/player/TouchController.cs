namespace Bravura.Game;

/// <summary>What a finger does on one zone of the screen: a stick or a button.</summary>
public abstract class TouchController
{
    public int TouchID { get; protected set; } = -1;
    public bool KeepLastAngle { get; set; }
    public virtual bool TouchActive => false;
    public virtual bool TouchHolding => false;
    public virtual bool IsAutoaiming => false;
    public virtual bool ShowAutoaimCursor => false;
    public virtual bool LastCompletedTouchActiveState => false;
    public virtual Vector2 GetNormalizedDirectionVector() => default;
    public virtual Vector2 RawDirectionVectorWithTimeoutToFiltered() => default;
    public virtual void BouncePointer() { }
    public virtual void ForceEndTouch() { }
}
