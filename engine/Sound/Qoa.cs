namespace Bravura.Engine;

/// <summary>
/// What writer and reader of .qoa files share. A file is 8 bytes (the name of the format, samples a channel), then frames of 5120
/// samples a channel. A frame is 8 bytes (channels, rate, samples, its size), the predictor of each channel, and slices of 20
/// samples in 8 bytes, the channels in turn: 4 bits tell the step, then 3 bits a sample, how many steps the guess was off.
/// </summary>
static class Qoa
{
    public const uint Magic = 0x716f6166;
    public const int FrameLength = 5120, SliceLength = 20;

    public static readonly int[] Steps = [1, 7, 21, 45, 84, 138, 211, 304, 421, 562, 731, 928, 1157, 1419, 1715, 2048];
    static readonly float[] stepsOff = [0.75f, -0.75f, 2.5f, -2.5f, 4.5f, -4.5f, 7, -7];

    /// <summary>By step and 3 bits (8 x step + bits): how much the guess was off.</summary>
    public static readonly int[] Off = [.. Steps.SelectMany(step => stepsOff.Select(off => (int)MathF.Round(step * off, MidpointRounding.AwayFromZero)))];

    public static int FrameSize(int channels, int samples) => 8 + channels * (16 + (samples + SliceLength - 1) / SliceLength * 8);

    /// <summary>Guesses the next sample from the last four, and learns from its mistakes.</summary>
    public struct Predictor
    {
        public int Weight0, Weight1, Weight2, Weight3;
        public int Last0, Last1, Last2, Last3;

        public readonly int Guess => (Weight0 * Last0 + Weight1 * Last1 + Weight2 * Last2 + Weight3 * Last3) >> 13;

        public void Learn(int sample, int off)
        {
            int change = off >> 4;
            Weight0 += Last0 < 0 ? -change : change;
            Weight1 += Last1 < 0 ? -change : change;
            Weight2 += Last2 < 0 ? -change : change;
            Weight3 += Last3 < 0 ? -change : change;
            Last0 = Last1;
            Last1 = Last2;
            Last2 = Last3;
            Last3 = sample;
        }
    }
}
