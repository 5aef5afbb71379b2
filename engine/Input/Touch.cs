namespace Bravura.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>One finger, or the left mouse button. Pixels from the lower left corner, y up.</summary>
public struct Touch
{
    public int Id;
    public Vector2 Position, Delta;
    public TouchPhase Phase;

    public readonly bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Canceled;
}
