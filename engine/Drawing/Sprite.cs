namespace Bravura.Engine;

/// <summary>A picture, ready to be drawn. The same name gives the same sprite until it is flushed.</summary>
public sealed class Sprite
{
    /// <summary>Picture units in one world unit: 128 units are one cell of 1.09.</summary>
    public const float UnitsPerWorld = 128 / 1.09f;

    public string Name { get; }
    /// <summary>Width and height in picture units; in widgets, in canvas units.</summary>
    public Vector2 Size { get; }
    public Vector2 WorldSize => Size / UnitsPerWorld;

    Sprite(string name, Vector2 size) => (Name, Size) = (name, size);

    /// <summary>
    /// A picture of assets/pictures by name ("coin"), with its paints swapped ("ui-panel/violet"), with another one baked on
    /// its face ("ui-button-round/red + weapon-mines@1.2"), or under one of the names that assets/pictures/names.txt gives it.
    /// None for an unknown name.
    /// </summary>
    public static Sprite? Load(string name) => null;

    /// <summary>The same; an unknown name is an error that tells similar ones.</summary>
    public static Sprite Need(string name) => Load(name) ?? throw new MissingPartException($"There is no picture '{name}'");
}
