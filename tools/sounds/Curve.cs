namespace Bravura.Render;

/// <summary>
/// A value over time: "5", "5>2" (glides as long as the layer lasts) or "5>2:0.1>3:0.5" (is 2 after 0.1 s, 3 after 0.5 s).
/// Between positive values it glides by ratio, as the ear hears.
/// </summary>
sealed class Curve
{
    const float End = -1;

    readonly (float Value, float Time)[] points;

    Curve((float, float)[] points) => this.points = points;

    public static implicit operator Curve(float value) => new([(value, 0)]);

    public static Curve Parse(string text)
    {
        var points = text.Split('>').Select((point, i) =>
        {
            var parts = point.Split(':');
            float value = char.IsLetter(parts[0][0]) ? Notes.Hertz(Notes.Parse(parts[0])) : float.Parse(parts[0].TrimEnd('x'));
            return (value, parts.Length > 1 ? float.Parse(parts[1]) : i == 0 ? 0 : End);
        });
        return new([.. points]);
    }

    public float Highest => points.Max(point => point.Value);

    public Curve Scaled(float value, float time) => new([.. points.Select(point => (point.Value * value, point.Time == End ? End : point.Time * time))]);

    public float At(float time, float length)
    {
        for (int i = 1; i < points.Length; i++)
        {
            var (from, start) = points[i - 1];
            var (to, end) = points[i];
            if (end == End) end = length;
            if (time >= end) continue;
            float part = MathF.Max(0, (time - start) / (end - start));
            return from > 0 && to > 0 ? from * MathF.Pow(to / from, part) : from + (to - from) * part;
        }
        return points[^1].Value;
    }
}
