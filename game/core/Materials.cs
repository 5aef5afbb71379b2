namespace Bravura.Game;

/// <summary>Ways of drawing that many things share.</summary>
public static class Materials
{
    /// <summary>The cones of what enemies see; each season has its colour.</summary>
    public static readonly Material FieldOfViewMaterial = new("FieldOfView");
}
