namespace Bravura.Engine;

/// <summary>Keeps loud sound below 0.9 by bending it gently; what is below 0.6 stays as it is.</summary>
static class SoftLimit
{
    const float Bends = 0.6f, Room = 0.3f;

    public static float Apply(float sample)
    {
        float size = MathF.Abs(sample);
        return size <= Bends ? sample : MathF.CopySign(Bends + Room * MathF.Tanh((size - Bends) / Room), sample);
    }
}
