namespace Bravura.Game;

// TODO: turning beams
/// <summary>Throws a level's laser beam back.</summary>
public class LaserMirrorController : ComponentWithMetadata;
