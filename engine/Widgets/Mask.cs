namespace Bravura.Engine;

/// <summary>Clips all below it, and its own object's widgets, to its rectangle.</summary>
public sealed class Mask : Component;
