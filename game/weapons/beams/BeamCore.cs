namespace Bravura.Game;

/// <summary>The white-hot middle of a beam.</summary>
static class BeamCore
{
    /// <summary>It lies wherever the band does: they share their points.</summary>
    public static SceneObject Of(LineRenderer band, float width) => new("Core")
    {
        new LineRenderer { Layer = band.Layer, StartWidth = width, EndWidth = width, Points = band.Points },
    };
}
