using SkiaSharp;

namespace Bravura.Engine;

/// <summary>The game's own typeface in one weight: Latin with Vietnamese, Cyrillic, signs.</summary>
sealed class OwnFace
{
    const float CapitalHeight = 0.7f;
    const int Codes = 0x2800;

    static readonly Lazy<FontFile> file = new(() => new(Assets.ReadLines("font/bravura.font")));
    static readonly OwnFace medium = new(15), bold = new(18), heavy = new(22);

    readonly float pen;
    readonly OwnLetter?[] letters = new OwnLetter?[Codes];
    readonly Dictionary<int, float> distances = [], wordKerns = [];

    OwnFace(float pen) => this.pen = pen;

    public static OwnFace Of(TextWeight weight) => weight switch { TextWeight.Medium => medium, TextWeight.Bold => bold, _ => heavy };

    /// <summary>A grid unit of the font file, as a share of the size.</summary>
    float Unit => CapitalHeight / (file.Value.Settings["cap"] + pen);

    /// <summary>The usual space between letters, to be added to their <see cref="Distance"/>. Ink widens it a little.</summary>
    public float Gap(float ink) => (file.Value.Settings["gap"] - pen / 2) * Unit + ink / 5;
    public float Space(float ink) => file.Value.Settings["word"] * Unit + ink * 0.6f;

    public static bool Knows(char letter) => letter < Codes && file.Value.Knows(letter);

    public OwnLetter Get(char letter) => letters[letter] ?? Make(letter);

    OwnLetter Make(char letter)
    {
        lock (file) return letters[letter] ??= new(this, letter); // letters share what has been traced
    }

    /// <summary>Makes all letters of this typeface ahead. Made only when first seen, they would delay the first lines of text by 40 ms.</summary>
    public static void MakeAllLetters()
    {
        for (char letter = '!'; letter < Codes; letter++)
            if (Knows(letter))
                foreach (var face in (ReadOnlySpan<OwnFace>)[heavy, bold, medium]) face.Get(letter);
    }

    /// <summary>From the origin of a letter to that of the next, without the gap.</summary>
    public float Distance(OwnLetter before, OwnLetter after)
    {
        int pair = before.Name << 16 | after.Name;
        if (!distances.TryGetValue(pair, out float distance))
            distances[pair] = distance = (before.Reach.Distance(after.Reach) + file.Value.Kerns.GetValueOrDefault($"{before.Name}{after.Name}")) * Unit;
        return distance;
    }

    /// <summary>How much farther apart two letters stand across a space.</summary>
    public float WordKern(OwnLetter before, OwnLetter after)
    {
        int pair = before.Name << 16 | after.Name;
        if (!wordKerns.TryGetValue(pair, out float kern)) wordKerns[pair] = kern = file.Value.Kerns.GetValueOrDefault($"{before.Name}␣{after.Name}") * Unit;
        return kern;
    }

    public sealed class OwnLetter : Letter
    {
        readonly OwnFace face;
        readonly float shift; // puts a digit in the middle of the zero's width
        readonly SKPath outline;
        readonly (SKPath Line, float Width)[] strokes;

        /// <summary>The letter by which it is spaced: every digit counts as a zero, so that counters do not jump.</summary>
        public char Name { get; }
        public Reach Reach { get; }

        public OwnLetter(OwnFace face, char letter)
        {
            this.face = face;
            float pen = face.pen, unit = face.Unit;
            var file = OwnFace.file.Value;
            var marks = new Stack<string>();
            char plain = letter;
            while (file.Composed.TryGetValue(plain, out var pair))
            {
                marks.Push(pair.Mark);
                plain = pair.Letter;
            }

            // The pen is wider than it is high. Thin places are less thin in lighter weights.
            var flat = new Vector2(1 / file.Settings["contrast"], 1);
            var lines = new List<Stroke>();
            void Take(Skeleton part, Vector2 move)
            {
                Spot Place(Spot spot) => new((spot.At + move) * flat, pen / 2 + (spot.Pen - 1) / 2 * (spot.Pen < 1 ? pen * pen / heavy.pen : heavy.pen));
                lines.AddRange(part.Strokes.Select(stroke => stroke with { Line = [.. stroke.Line.Select(Place)] }));
            }
            var body = file.Trace(plain.ToString());
            Take(body, default);
            foreach (var mark in marks.Select(file.Trace))
                Take(mark, mark.Top > file.Settings["x"] ? new(body.Above, body.Top - file.Settings["x"]) : new(body.Below, 0));

            Vector2[][] outlines =
            [
                .. lines.SelectMany(line => StrokePen.Outline(line, pen / 2 * file.Settings["soft"]))
                    .Select(ring => ring.Select(point => point / flat).ToArray()),
            ];
            outline = Path(outlines, closed: true);
            strokes =
            [
                .. lines.Select(line => (Path([[.. line.Line.Select(spot => spot.At / flat)]], line.Closed),
                    line.Line.Average(spot => spot.Pen) * (1 + file.Settings["contrast"]))),
            ];

            var own = new Reach(outlines);
            bool digit = char.IsAsciiDigit(letter) && letter != '0';
            Name = digit ? '0' : letter;
            Reach = digit ? face.Get('0').Reach : own;
            shift = (Reach.Start + Reach.End - own.Start - own.End) / 2;
            (Start, End) = (Reach.Start * unit, Reach.End * unit);
            var box = outline.Bounds;
            Bounds = new((box.Left + shift) * unit, -(box.Bottom + pen / 2) * unit, (box.Right + shift) * unit, -(box.Top + pen / 2) * unit);
        }

        static SKPath Path(Vector2[][] lines, bool closed)
        {
            using var path = new SKPathBuilder { FillType = SKPathFillType.Winding };
            foreach (var line in lines) path.AddPoly([.. line.Select(point => new SKPoint(point.X, point.Y))], closed);
            return path.Detach();
        }

        public override void Paint(SKCanvas canvas, float size, SKPaint paint)
        {
            canvas.Save();
            UseGrid(canvas, size);
            paint.Style = SKPaintStyle.Fill;
            canvas.DrawPath(outline, paint);
            canvas.Restore();
        }

        /// <summary>What lies behind it, reaching so far around it: the same strokes with a wider pen, and their insides filled.</summary>
        public void PaintInk(SKCanvas canvas, float size, float ink, SKPaint paint)
        {
            canvas.Save();
            UseGrid(canvas, size);
            paint.Style = SKPaintStyle.StrokeAndFill;
            foreach (var (line, width) in strokes)
            {
                paint.StrokeWidth = width + 2 * ink / face.Unit;
                canvas.DrawPath(line, paint);
            }
            canvas.Restore();
        }

        void UseGrid(SKCanvas canvas, float size)
        {
            float unit = face.Unit * size, height = (file.Value.Settings["x"] + face.pen) * unit;
            float fit = size < 30 ? MathF.Max(1, MathF.Round(height)) / height : 1; // small letters get whole pixels, which keeps them crisp
            canvas.Scale(unit, -unit * fit);
            canvas.Translate(shift, face.pen / 2);
        }
    }
}
