namespace Bravura.Game;

/// <summary>The look of a level's beam: a coloured band whose pattern runs away from the muzzle, around a white core.</summary>
public class NewLaserBeamEffect : Component
{
    const float PatternLength = 2, PatternsPerSecond = 8;

    public required LineRenderer Band;

    protected override void Created() => (Band.PictureLength, Band.Scroll) = (PatternLength, Dice.Range(0f, 5f));

    protected override void Update() => Band.Scroll = (Band.Scroll + PatternsPerSecond * Clock.Delta) % 1;

    /// <summary>Without points it is not seen.</summary>
    public void Show(List<Vector3> points)
    {
        Band.Points.Clear();
        Band.Points.AddRange(points);
    }
}
