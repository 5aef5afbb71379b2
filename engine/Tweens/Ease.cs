namespace Bravura.Engine;

/// <summary>How a tween gains and loses speed. After Linear always In, Out, InOut of one curve; <see cref="Easing"/> counts on it.</summary>
public enum Ease
{
    Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint, InCirc, OutCirc, InOutCirc, InBounce, OutBounce, InOutBounce,
}

public static class Easing
{
    /// <summary>The share of the way that is covered after this share of the time.</summary>
    public static float At(Ease ease, float part)
    {
        if (ease == Ease.Linear) return part;
        var (curve, way) = Math.DivRem((int)ease - 1, 3);
        return way switch
        {
            0 => Gain(curve, part),
            1 => 1 - Gain(curve, 1 - part),
            _ => part < 0.5f ? Gain(curve, part * 2) / 2 : 1 - Gain(curve, 2 - part * 2) / 2,
        };
    }

    static float Gain(int curve, float part) => curve switch
    {
        0 => 1 - MathF.Cos(part * MathF.PI / 2),
        1 => part * part,
        2 => part * part * part,
        3 => part * part * part * part,
        4 => part * part * part * part * part,
        5 => 1 - MathF.Sqrt(1 - part * part),
        _ => 1 - Fall(1 - part),
    };

    /// <summary>Falls onto 1 and bounces off it three times, each time half as long and a quarter as high.</summary>
    static float Fall(float part)
    {
        const float Speed = 2.75f; // the fall and the three bounces last 1 + 1 + 1/2 + 1/4 falls
        float time = part * Speed;
        var (middle, floor) = time switch
        {
            < 1 => (0f, 0f),
            < 2 => (1.5f, 0.75f),
            < 2.5f => (2.25f, 0.9375f),
            _ => (2.625f, 0.984375f),
        };
        return (time - middle) * (time - middle) + floor;
    }
}
