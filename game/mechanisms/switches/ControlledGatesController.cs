namespace Bravura.Game;

// TODO: opening and closing
/// <summary>A gate that a switch opens.</summary>
public class ControlledGatesController : ComponentWithMetadata;
