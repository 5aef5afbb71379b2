using SkiaSharp;

namespace Bravura.Engine;

/// <summary>A picture, ready to be drawn. The same name gives the same sprite.</summary>
public sealed class Sprite
{
    /// <summary>Picture units in one world unit: 128 units are one cell of 1.09.</summary>
    public const float UnitsPerWorld = 128 / 1.09f;

    static readonly Dictionary<string, Sprite?> loaded = [];

    readonly PictureImage image;
    readonly Vector2 from, to; // its part of the image, 0 to 1, y down
    Dictionary<uint, Sprite>? inColors;

    public string Name { get; }
    /// <summary>Width and height in picture units; in widgets, in canvas units.</summary>
    public Vector2 Size => image.Size * (to - from);
    public Vector2 WorldSize => Size / UnitsPerWorld;

    Sprite(string name, PictureImage image, Vector2 from, Vector2 to) => (Name, this.image, this.from, this.to) = (name, image, from, to);

    /// <summary>
    /// A picture of assets/pictures by name ("coin"), with its paints swapped ("ui-panel/violet"), with another one baked on
    /// its face ("ui-button-round/red + weapon-mines@1.2"), or under one of the names that assets/pictures/names.txt gives it.
    /// "player-hull-1/#6DE400" has its greys in that colour, "player-hull-1/player" in the tint with which it is drawn.
    /// None for an unknown name.
    /// </summary>
    public static Sprite? Load(string name)
    {
        if (loaded.TryGetValue(name, out var sprite)) return sprite;
        sprite = Pictures.Find(name) is { } image ? new(name, image, Vector2.Zero, Vector2.One) : null;
        return loaded[name] = sprite;
    }

    /// <summary>Like <see cref="Load"/>, but an unknown name is an error that lists similar ones.</summary>
    public static Sprite Need(string name)
    {
        if (Load(name) is { } sprite) return sprite;
        string start = name.Split('/', ' ')[^1].Split('-')[0];
        var similar = Pictures.Names.Where(known => known.Contains(start, StringComparison.OrdinalIgnoreCase)).Take(10);
        throw new MissingPartException($"There is no picture '{name}'. Similar: {string.Join(", ", similar)}");
    }

    /// <summary>All files of assets/pictures and the names that names.txt gives.</summary>
    public static IEnumerable<string> Names => Pictures.Names;

    /// <summary>A rectangle of this picture, by shares of its width and height from the upper left corner.</summary>
    public Sprite Part(float left, float top, float right, float bottom)
    {
        var size = to - from;
        return new(Name, image, from + size * new Vector2(left, top), from + size * new Vector2(right, bottom));
    }

    /// <summary>Where its pixels are, fine enough for being shown so many pixels wide.</summary>
    public TextureArea Area(float pixelsWide)
    {
        if (to.X - from.X == 1 && to.Y - from.Y == 1) return image.Area(pixelsWide);
        return image.Area(pixelsWide / (to.X - from.X)).Part(from.X, from.Y, to.X, to.Y);
    }

    /// <summary>The whole picture on its own, so many pixels wide.</summary>
    public SKBitmap ToBitmap(int width) => image.Paint(width / image.Size.X);

    /// <summary>A texture that repeats, for bands.</summary>
    internal Texture Band => image.Band();

    internal bool TakesColor => image.TakesColor;

    /// <summary>This picture with its greys in a colour; itself if it has no such greys.</summary>
    public Sprite InColor(Color color)
    {
        if (!TakesColor) return this;
        inColors ??= [];
        uint key = color.WithAlpha(1).Packed;
        if (!inColors.TryGetValue(key, out var painted)) inColors[key] = painted = new(Name, image.InColor(color), from, to);
        return painted;
    }
}
