namespace Bravura.Render;

/// <summary>Chance that depends on nothing but its arguments: the same recipe always gives the same sound, and noise can be looped.</summary>
static class Chance
{
    /// <summary>0 up to 1.</summary>
    public static float Value(uint seed, int number)
    {
        uint hash = seed + (uint)number * 0x9E3779B9;
        hash = (hash ^ hash >> 16) * 0x7FEB352D;
        hash = (hash ^ hash >> 15) * 0x846CA68B;
        return ((hash ^ hash >> 16) >> 8) / (float)(1 << 24);
    }

    /// <summary>-1 up to 1.</summary>
    public static float Noise(uint seed, int number) => Value(seed, number) * 2 - 1;

    /// <summary>Wanders softly from one value to the next, and returns to the first after a period of so many values (0: never).</summary>
    public static float Smooth(uint seed, float at, int period)
    {
        int number = (int)at, next = number + 1;
        if (period > 0) (number, next) = (number % period, next % period);
        float part = at - MathF.Floor(at);
        part *= part * (3 - 2 * part);
        return Value(seed, number) * (1 - part) + Value(seed, next) * part;
    }

    public static uint Seed(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        return hash;
    }
}
