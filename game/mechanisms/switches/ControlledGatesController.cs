namespace Bravura.Game;

/// <summary>A gate that a switch opens.</summary>
public class ControlledGatesController : ComponentWithMetadata;
