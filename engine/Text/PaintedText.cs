using System.Runtime.InteropServices;

namespace Bravura.Engine;

/// <summary>The letters of a layout as pictures on the letter pages, for the size at which they are seen.</summary>
sealed class PaintedText(TextLayout layout)
{
    const float CrispSize = 40; // pixels; smaller letters stand on quarters of a pixel, larger ones on whole ones

    struct Piece
    {
        public float Left, Bottom, Right, Top; // canvas units from the lower left corner of the box
        public TextureArea Area;
        public Color? Tint;
    }

    readonly List<Piece> inks = [], letters = [];
    readonly List<LetterPicture> inkPictures = [];
    Piece? joinedInk; // all ink as one picture, made when the text first fades
    float paintedFor, shownAt; // pixels per canvas unit
    int layoutVersion = -1, pagesVersion;
    bool outlined;
    float inkWidth;

    /// <summary>
    /// Draws it with its box's lower left corner at that point of the object's space. The usual scale is that of the whole canvas,
    /// in pixels per unit. A text that grows or shrinks just now is not painted anew for each frame.
    /// </summary>
    public void Record(Pass pass, Matrix4x4 world, in Look look, Vector2 corner, float usualScale, bool onPixels, Color? ink, float inkShare = 1)
    {
        float scale = new Vector2(world.M21, world.M22).Length() * pass.PixelsPerUnit;
        if (scale <= 0) return;
        bool still = MathF.Abs(scale - shownAt) < scale * 1e-3f;
        shownAt = scale;
        float wanted = still || scale > usualScale * 1.3f ? scale : usualScale;
        bool off = still ? MathF.Abs(wanted - paintedFor) > wanted * 1e-3f : wanted > paintedFor * 1.3f || paintedFor == 0;
        if (off || layoutVersion != layout.Version || pagesVersion != LetterPages.Version || outlined != ink.HasValue
            || inkWidth != TextLayout.Ink * inkShare)
        {
            if (off) paintedFor = wanted;
            layoutVersion = layout.Version;
            outlined = ink.HasValue;
            inkWidth = TextLayout.Ink * inkShare;
            Paint();
            pagesVersion = LetterPages.Version;
        }

        world = Matrix4x4.CreateTranslation(corner.X, corner.Y, 0) * world;
        if (onPixels && world is { M12: 0, M21: 0 })
        {
            world.M41 = OnPixel(world.M41, pass.SeenFrom.X, pass.PixelsPerUnit);
            world.M42 = OnPixel(world.M42, pass.SeenFrom.Y, pass.PixelsPerUnit);
        }
        if (ink is { } dark)
        {
            uint tint = dark.WithAlpha(dark.A * look.Tint.A).Packed;
            if (look.Tint.A < 1 && inks.Count > 1) joinedInk ??= PieceOf(LetterPages.Join(CollectionsMarshal.AsSpan(inkPictures)));
            if (joinedInk is { } joined && joined.Right > joined.Left) Draw(pass, world, look, joined, tint, look.Additive);
            else foreach (ref var piece in CollectionsMarshal.AsSpan(inks)) Draw(pass, world, look, piece, tint, look.Additive);
        }
        foreach (ref var piece in CollectionsMarshal.AsSpan(letters))
        {
            var tint = piece.Tint is { } own ? own.WithAlpha(own.A * look.Tint.A) : look.Tint;
            bool light = ink is { } under && tint.A < 1 && tint.R >= under.R && tint.G >= under.G && tint.B >= under.B;
            // A faded letter must not let its own ink shine through: only the difference between its colour and the ink's is added to the ink.
            if (light) tint = new(tint.R - ink!.Value.R, tint.G - ink.Value.G, tint.B - ink.Value.B, tint.A);
            Draw(pass, world, look, piece, tint.Packed, look.Additive || light);
        }
        foreach (ref var it in CollectionsMarshal.AsSpan(layout.Letters))
            if (it.Sprite is { } sprite) pass.Draw(sprite, look with { Tint = Color.White.WithAlpha(look.Tint.A) },
                world, it.X, it.Y, it.X + it.Size * sprite.Size.X / sprite.Size.Y, it.Y + it.Size);
    }

    static float OnPixel(float at, float from, float scale) => from + MathF.Round((at - from) * scale) / scale;

    static void Draw(Pass pass, in Matrix4x4 world, in Look look, in Piece piece, uint tint, bool additive)
    {
        ref var quad = ref pass.Add(look.Layer, look.Order, world.M43);
        quad.Place(world, piece.Left, piece.Bottom, piece.Right, piece.Top);
        quad.Area = piece.Area;
        (quad.Tint, quad.Additive) = (tint, additive);
    }

    void Paint()
    {
        joinedInk = null;
        inks.Clear();
        inkPictures.Clear();
        letters.Clear();
        foreach (ref var it in CollectionsMarshal.AsSpan(layout.Letters))
        {
            if (it.Letter == null) continue;
            if (outlined && Picture(it, inkWidth) is { Width: > 0 } ink)
            {
                inkPictures.Add(ink);
                inks.Add(PieceOf(ink));
            }
            if (Picture(it, 0) is { Width: > 0 } letter) letters.Add(PieceOf(letter) with { Tint = it.Tint });
        }
    }

    /// <summary>The picture of a letter, moved to its place in pixels from the box's corner, y down.</summary>
    LetterPicture Picture(in TextLayout.Placed it, float ink)
    {
        float size = it.Size * paintedFor, x = it.X * paintedFor;
        int quarters = size < CrispSize ? (int)MathF.Round(x * 4) : (int)MathF.Round(x) * 4;
        var picture = LetterPages.Get(it.Letter!, size, ink, quarters & 3);
        return picture with { Left = picture.Left + (quarters >> 2), Top = picture.Top - (int)MathF.Round(it.Y * paintedFor) };
    }

    Piece PieceOf(in LetterPicture picture) => new()
    {
        Left = picture.Left / paintedFor, Right = (picture.Left + picture.Width) / paintedFor,
        Top = -picture.Top / paintedFor, Bottom = -(picture.Top + picture.Height) / paintedFor,
        Area = picture.Area,
    };
}
