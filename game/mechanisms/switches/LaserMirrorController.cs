namespace Bravura.Game;

/// <summary>Throws a level's laser beam back.</summary>
public class LaserMirrorController : ComponentWithMetadata;
