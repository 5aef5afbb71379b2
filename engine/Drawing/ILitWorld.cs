namespace Bravura.Engine;

/// <summary>What a pool of light falls on. Ground takes the light's colour, the picture of a wall only grows lighter.</summary>
public enum Surface
{
    None, Ground, Wall,
    // Ground, and a wall in the half of the cell around this corner
    WallUpperRight, WallLowerRight, WallUpperLeft, WallLowerLeft,
}

/// <summary>What a <see cref="PointLight"/> must know of the place where it shines.</summary>
public interface ILitWorld
{
    /// <summary>In world units. Cell 0, 0 has its middle at the world's origin.</summary>
    float CellSize { get; }

    Surface SurfaceAt(int x, int y);

    /// <summary>Is this place hidden from the player? Lights there do not shine.</summary>
    bool Hides(Vector3 place);
}
