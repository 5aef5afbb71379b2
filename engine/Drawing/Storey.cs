namespace Bravura.Engine;

/// <summary>Where a tilted camera sees the pictures of a drawing layer.</summary>
public enum Storey
{
    /// <summary>At z 0, whatever their own z, under all models.</summary>
    Floor,
    /// <summary>At <see cref="Tilt.Air"/>, whatever their own z, over all models: no wall cuts an explosion.</summary>
    Air,
    /// <summary>At their own z, over all models.</summary>
    Free,
    /// <summary>Where a flat camera would see them.</summary>
    Screen,
}
