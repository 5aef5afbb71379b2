namespace Bravura.Game;

/// <summary>What a finger does on one zone of the screen: a stick or a button.</summary>
public abstract class TouchController
{
    public const int INACTIVE_TOUCH_ID = -1;

    /// <summary>The finger that it holds.</summary>
    public int TouchID { get; protected set; } = INACTIVE_TOUCH_ID;
    /// <summary>In use: a stick steers or aims now.</summary>
    public abstract bool TouchActive { get; }
    /// <summary>A finger is down on it. False for the dead and after the end of play.</summary>
    public virtual bool TouchHolding => TouchActive;
    /// <summary>The finger has just let go, of its own will: not through death, a pause or the end of play. Weapons that shoot on release ask this.</summary>
    public virtual bool ReleasedThisFrame => false;

    public abstract void ProcessTouchStart(Touch touch);
    public virtual void ProcessTouchMove(Touch touch) { }
    /// <summary>The finger stayed still in this frame.</summary>
    public virtual void PersistTouch(Touch touch) { }
    public virtual void EndTouch(Touch touch) => ForceEndTouch();
    /// <summary>Ends it without the finger: pause, dialogs.</summary>
    public abstract void ForceEndTouch();

    // Of sticks only

    /// <summary>After its release it goes on telling where it pointed.</summary>
    public bool KeepLastAngle { get; set; }
    /// <summary>Length 0 to 1.</summary>
    public virtual Vector2 GetNormalizedDirectionVector() => default;
    /// <summary>The same, but at the start of a touch where the finger really is, before any aim is found.</summary>
    public virtual Vector2 RawDirectionVectorWithTimeoutToFiltered => default;
    public virtual bool IsAutoaiming => false;
    public virtual bool ShowAutoaimCursor => false;
    /// <summary>For keys that play the finger.</summary>
    public virtual void ForceSetTouchHolding(bool holding) { }
    /// <summary>Once a frame.</summary>
    public virtual void UpdateControlsPosition() { }
    /// <summary>Each shot jolts the mark that shows where it points.</summary>
    public virtual void BouncePointer() { }
}
