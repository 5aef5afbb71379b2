using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Bravura.Engine;

/// <summary>Paints an SVG file, as far as our pictures use that format: flat shapes, groups, copies, clips and straight gradients.</summary>
sealed class VectorPicture
{
    readonly XElement root;
    readonly Dictionary<string, XElement> named = [];
    readonly SKRect box;

    public Vector2 Size => new(box.Width, box.Height);

    public VectorPicture(string svg)
    {
        root = XElement.Parse(svg);
        foreach (var element in root.Descendants())
            if (element.Attribute("id") is { } id) named[id.Value] = element;
        var view = Numbers((string?)root.Attribute("viewBox") ?? throw new FormatException("a picture needs a viewBox"));
        box = SKRect.Create(view[0], view[1], view[2], view[3]);
    }

    /// <summary>Paints it into the rectangle from 0 0 to its size.</summary>
    public void Draw(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Translate(-box.Left, -box.Top);
        DrawChildren(canvas, root, new Style());
        canvas.Restore();
    }

    /// <summary>What an element takes over from those around it.</summary>
    readonly record struct Style()
    {
        public string Fill { get; init; } = "#000000";
        public string Stroke { get; init; } = "none";
        public float StrokeWidth { get; init; } = 1;
        public float FillOpacity { get; init; } = 1;
        public float StrokeOpacity { get; init; } = 1;
        public SKStrokeCap Cap { get; init; }
        public SKStrokeJoin Join { get; init; }
        public bool EvenOdd { get; init; }
        public string? Dashes { get; init; }
        public bool StrokeFirst { get; init; }
    }

    void DrawChildren(SKCanvas canvas, XElement parent, in Style style)
    {
        foreach (var element in parent.Elements()) Draw(canvas, element, style);
    }

    void Draw(SKCanvas canvas, XElement element, Style style)
    {
        string kind = element.Name.LocalName;
        if (kind is "defs" or "clipPath" or "linearGradient" or "title" or "desc") return;

        float opacity = 1;
        int before = canvas.SaveCount;
        foreach (var attribute in element.Attributes())
        {
            string value = attribute.Value;
            switch (attribute.Name.LocalName)
            {
                case "fill": style = style with { Fill = value }; break;
                case "stroke": style = style with { Stroke = value }; break;
                case "stroke-width": style = style with { StrokeWidth = Number(value) }; break;
                case "fill-opacity": style = style with { FillOpacity = Number(value) }; break;
                case "stroke-opacity": style = style with { StrokeOpacity = Number(value) }; break;
                case "stroke-linecap": style = style with { Cap = Enum.Parse<SKStrokeCap>(value, ignoreCase: true) }; break;
                case "stroke-linejoin": style = style with { Join = Enum.Parse<SKStrokeJoin>(value, ignoreCase: true) }; break;
                case "stroke-dasharray": style = style with { Dashes = value == "none" ? null : value }; break;
                case "fill-rule": style = style with { EvenOdd = value == "evenodd" }; break;
                case "paint-order": style = style with { StrokeFirst = value.StartsWith("stroke") }; break;
                case "opacity": opacity = Number(value); break;
            }
        }
        if ((string?)element.Attribute("transform") is { } moves)
        {
            canvas.Save();
            canvas.Concat(Transform(moves));
        }
        if (Reference((string?)element.Attribute("clip-path")) is { } clip)
        {
            canvas.Save();
            foreach (var part in clip.Elements())
            {
                using var outline = Outline(part)!;
                canvas.ClipPath(outline, antialias: true);
            }
        }
        using var veil = new SKPaint { Color = SKColors.White.WithAlpha((byte)(opacity * 255)) };
        if (opacity < 1) canvas.SaveLayer(veil);

        if (kind == "g") DrawChildren(canvas, element, style);
        else if (kind == "use")
        {
            canvas.Save();
            canvas.Translate(Number(element, "x"), Number(element, "y"));
            string target = element.Attributes().First(a => a.Name.LocalName == "href").Value[1..];
            Draw(canvas, named[target], style);
            canvas.Restore();
        }
        else
        {
            using var outline = Outline(element) ?? throw new FormatException($"pictures may not hold <{kind}>");
            outline.FillType = style.EvenOdd ? SKPathFillType.EvenOdd : SKPathFillType.Winding;
            if (style.StrokeFirst) Stroke(canvas, outline, style);
            Fill(canvas, outline, style);
            if (!style.StrokeFirst) Stroke(canvas, outline, style);
        }
        canvas.RestoreToCount(before);
    }

    void Fill(SKCanvas canvas, SKPath outline, in Style style)
    {
        if (style.Fill == "none") return;
        using var paint = Paint(style.Fill, style.FillOpacity);
        canvas.DrawPath(outline, paint);
    }

    void Stroke(SKCanvas canvas, SKPath outline, in Style style)
    {
        if (style.Stroke == "none" || style.StrokeWidth == 0) return;
        using var paint = Paint(style.Stroke, style.StrokeOpacity);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = style.StrokeWidth;
        paint.StrokeCap = style.Cap;
        paint.StrokeJoin = style.Join;
        if (style.Dashes != null)
        {
            var dashes = Numbers(style.Dashes);
            paint.PathEffect = SKPathEffect.CreateDash(dashes.Length % 2 == 0 ? dashes : [.. dashes, .. dashes], 0);
        }
        canvas.DrawPath(outline, paint);
    }

    SKPaint Paint(string color, float opacity)
    {
        var paint = new SKPaint { IsAntialias = true };
        if (Reference(color) is { } gradient)
        {
            var stops = gradient.Elements().ToArray();
            paint.Shader = SKShader.CreateLinearGradient(
                new(Number(gradient, "x1"), Number(gradient, "y1")), new(Number(gradient, "x2"), Number(gradient, "y2")),
                [.. stops.Select(stop => ParseColor((string)stop.Attribute("stop-color")!, Number(stop, "stop-opacity", 1)))],
                [.. stops.Select(stop => Number(stop, "offset"))], SKShaderTileMode.Clamp);
            paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(opacity * 255));
        }
        else paint.Color = ParseColor(color, opacity);
        return paint;
    }

    static SKColor ParseColor(string text, float opacity)
    {
        var color = SKColor.Parse(text);
        return color.WithAlpha((byte)MathF.Round(color.Alpha * opacity));
    }

    XElement? Reference(string? value) => value != null && value.StartsWith("url(#") ? named[value[5..^1]] : null;

    static SKPath? Outline(XElement element)
    {
        float N(string name) => Number(element, name);
        switch (element.Name.LocalName)
        {
            case "path":
                return SKPath.ParseSvgPathData((string)element.Attribute("d")!) ?? throw new FormatException($"no path: {element.Attribute("d")}");
            case "circle":
                return Oval(N("cx"), N("cy"), N("r"), N("r"));
            case "ellipse":
                return Oval(N("cx"), N("cy"), N("rx"), N("ry"));
            case "rect":
                var (rx, ry) = (N("rx"), N("ry"));
                if (ry == 0) ry = rx;
                var path = new SKPathBuilder();
                path.AddRoundRect(new SKRoundRect(SKRect.Create(N("x"), N("y"), N("width"), N("height")), rx == 0 ? ry : rx, ry));
                return path.Detach();
            default:
                return null;
        }
    }

    static SKPath Oval(float x, float y, float rx, float ry)
    {
        var path = new SKPathBuilder();
        path.AddOval(new(x - rx, y - ry, x + rx, y + ry));
        return path.Detach();
    }

    static SKMatrix Transform(string text)
    {
        var all = SKMatrix.Identity;
        foreach (var part in text.Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            int open = part.IndexOf('(');
            var n = Numbers(part[(open + 1)..]);
            var step = part[..open].Trim(' ', ',') switch
            {
                "translate" => SKMatrix.CreateTranslation(n[0], n.Length > 1 ? n[1] : 0),
                "scale" => SKMatrix.CreateScale(n[0], n.Length > 1 ? n[1] : n[0]),
                "rotate" => n.Length > 1 ? SKMatrix.CreateRotationDegrees(n[0], n[1], n[2]) : SKMatrix.CreateRotationDegrees(n[0]),
                "matrix" => new(n[0], n[2], n[4], n[1], n[3], n[5], 0, 0, 1),
                var other => throw new FormatException($"pictures may not use {other}()"),
            };
            all = all.PreConcat(step);
        }
        return all;
    }

    static float Number(XElement element, string name, float ifMissing = 0) => (string?)element.Attribute(name) is { } text ? Number(text) : ifMissing;
    static float Number(string text) => text.EndsWith('%') ? Number(text[..^1]) / 100 : float.Parse(text, CultureInfo.InvariantCulture);
    static float[] Numbers(string text) => [.. text.Split([' ', ',', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(Number)];
}
