namespace Bravura.Engine;

/// <summary>What a pool of light lies on. Ground takes its colour; a wall that is painted on the floor only grows lighter.</summary>
public enum Surface
{
    None, Ground, Wall,
    // Ground with a wall in one half
    WallUpperRight, WallLowerRight, WallUpperLeft, WallLowerLeft,
}

/// <summary>What a <see cref="PointLight"/> must know of the place where it shines.</summary>
public interface ILitWorld
{
    /// <summary>The middle of cell 0, 0 is that of the world.</summary>
    float CellSize { get; }

    Surface SurfaceAt(int x, int y);

    /// <summary>No light shines from there.</summary>
    bool Hides(Vector3 place);
}
