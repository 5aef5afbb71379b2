using SkiaSharp;

namespace Bravura.Engine;

/// <summary>The shape of a letter, ready to be painted at any size. Lengths are shares of the text's size; y goes down from the baseline.</summary>
abstract class Letter
{
    /// <summary>What it covers of its line, from its origin.</summary>
    public float Start { get; protected init; }
    public float End { get; protected init; }
    /// <summary>All that it paints, without ink around it.</summary>
    public SKRect Bounds { get; protected init; }

    /// <summary>Paints it so many pixels large at the canvas's origin.</summary>
    public abstract void Paint(SKCanvas canvas, float size, SKPaint paint);
}
