namespace Bravura.Render;

/// <summary>The reverberation of a room: four echoes that repeat themselves, blurred by two more.</summary>
sealed class Room(float size)
{
    readonly float[][] echoes = [.. new[] { 1116, 1188, 1277, 1356 }.Select(length => new float[(int)(length * (0.35f + size * 0.65f))])];
    readonly float[][] blurs = [.. new[] { 556, 225 }.Select(length => new float[(int)(length * (0.35f + size * 0.65f))])];
    readonly int[] at = new int[6];
    readonly float[] dulled = new float[4];

    public float[] Apply(float[] samples, float share, bool endless)
    {
        var result = new float[samples.Length];
        float[] repeats = [.. echoes.Select(echo => MathF.Pow(10, -3f * echo.Length / (Synth.Rate * (0.12f + size))))]; // silent after the room's time
        for (int round = endless ? 0 : 1; round < 2; round++)
            for (int i = 0; i < samples.Length; i++)
            {
                float sum = 0;
                for (int e = 0; e < 4; e++)
                {
                    ref float place = ref echoes[e][at[e]];
                    sum += place;
                    dulled[e] += 0.6f * (place - dulled[e]);
                    place = samples[i] + dulled[e] * repeats[e];
                    if (++at[e] == echoes[e].Length) at[e] = 0;
                }
                for (int b = 0; b < 2; b++)
                {
                    ref float place = ref blurs[b][at[4 + b]];
                    float old = place;
                    place = sum + old * 0.5f;
                    sum = old - place * 0.5f;
                    if (++at[4 + b] == blurs[b].Length) at[4 + b] = 0;
                }
                result[i] = samples[i] + sum * share;
            }
        return result;
    }
}
