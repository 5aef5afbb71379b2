namespace Bravura.Game;

/// <summary>Places in and around the view of the menus' battlefield, which lies around the middle of the world.</summary>
public static class RandomPoints
{
    const float Cell = GlobalCommons.GRID_SIZE;

    public static float HalfScreenWidth { get; private set; }
    public static float HalfScreenHeight { get; private set; }
    public static float HalfScreenWidthPlusOneCell => HalfScreenWidth + Cell;
    public static float HalfScreenHeightPlusOneCell => HalfScreenHeight + Cell;

    /// <summary>Takes the size of the view. Each battlefield does it anew: the window may have changed.</summary>
    public static void Measure() => (HalfScreenWidth, HalfScreenHeight) = (Camera.Main!.OrthoSize * Screen.Aspect, Camera.Main.OrthoSize);

    /// <summary>In view, at least a cell from its edges.</summary>
    public static Vector3 GetRandomMovePoint(float z = 0)
    {
        float x = Dice.Range(Cell - HalfScreenWidth, HalfScreenWidth - Cell);
        return new(x, Dice.Range(Cell - HalfScreenHeight, HalfScreenHeight - Cell), z);
    }

    /// <summary>On the frame a cell outside the view.</summary>
    public static Vector3 GetRandomOffScreenPoint()
    {
        float width = HalfScreenWidthPlusOneCell, height = HalfScreenHeightPlusOneCell;
        float x = Dice.Range(-width, width), y = Dice.Range(-height, height);
        return Dice.Range(1, 5) switch
        {
            1 => new(-width, y, 0),
            2 => new(width, y, 0),
            3 => new(x, -height, 0),
            _ => new(x, height, 0),
        };
    }
}
