using System.Buffers.Binary;

namespace Bravura.Render;

/// <summary>Writes samples between -1 and 1 as a .qoa file, a fifth of their size.</summary>
static class QoaWriter
{
    // By how many steps the guess was off (-8 to 8): the 3 bits to write
    static readonly int[] bits = [7, 7, 7, 5, 5, 3, 3, 1, 0, 0, 2, 2, 4, 4, 6, 6, 6];

    public static byte[] Write(float[] samples, int channels)
    {
        short[] all = [.. samples.Select(sample => (short)MathF.Round(Math.Clamp(sample, -1, 1) * short.MaxValue))];
        int length = all.Length / channels;
        var file = new MemoryStream();
        void Put(ulong value)
        {
            Span<byte> bytes = stackalloc byte[8];
            BinaryPrimitives.WriteUInt64BigEndian(bytes, value);
            file.Write(bytes);
        }
        static ulong Pack(int a, int b, int c, int d) => (ulong)(ushort)a << 48 | (ulong)(ushort)b << 32 | (ulong)(ushort)c << 16 | (ushort)d;

        Put((ulong)Qoa.Magic << 32 | (uint)length);
        var predictors = new Qoa.Predictor[channels];
        for (int channel = 0; channel < channels; channel++) predictors[channel] = new() { Weight2 = -(1 << 13), Weight3 = 1 << 14 };
        var steps = new int[channels];
        for (int start = 0; start < length; start += Qoa.FrameLength)
        {
            int frame = Math.Min(Qoa.FrameLength, length - start);
            Put((ulong)channels << 56 | (ulong)Synth.Rate << 32 | (ulong)frame << 16 | (uint)Qoa.FrameSize(channels, frame));
            foreach (var it in predictors)
            {
                Put(Pack(it.Last0, it.Last1, it.Last2, it.Last3));
                Put(Pack(it.Weight0, it.Weight1, it.Weight2, it.Weight3));
            }
            for (int slice = start; slice < start + frame; slice += Qoa.SliceLength)
                for (int channel = 0; channel < channels; channel++)
                    Put(BestSlice(all, channels, channel, slice, Math.Min(Qoa.SliceLength, start + frame - slice),
                        ref predictors[channel], ref steps[channel]));
        }
        return file.ToArray();
    }

    /// <summary>Tries all 16 steps, beginning with the last slice's, and keeps the one with the least error.</summary>
    static ulong BestSlice(short[] all, int channels, int channel, int start, int count, ref Qoa.Predictor predictor, ref int lastStep)
    {
        long least = long.MaxValue;
        ulong best = 0;
        var bestPredictor = predictor;
        int bestStep = 0;
        for (int i = 0; i < 16; i++)
        {
            int step = (lastStep + i) % 16;
            var trial = predictor;
            ulong slice = (ulong)step;
            long error = 0;
            for (int k = 0; k < count && error < least; k++)
            {
                int wanted = all[(start + k) * channels + channel], guess = trial.Guess;
                int code = bits[Math.Clamp(Divide(wanted - guess, step), -8, 8) + 8];
                int off = Qoa.Off[step * 8 + code];
                int sample = Math.Clamp(guess + off, short.MinValue, short.MaxValue);
                long miss = wanted - sample, wild = Wildness(trial);
                error += miss * miss + wild * wild;
                trial.Learn(sample, off);
                slice = slice << 3 | (uint)code;
            }
            if (error >= least) continue;
            least = error;
            best = slice;
            bestPredictor = trial;
            bestStep = step;
        }
        (predictor, lastStep) = (bestPredictor, bestStep);
        return best << (Qoa.SliceLength - count) * 3;
    }

    /// <summary>A predictor whose weights grow too far loses its way later.</summary>
    static long Wildness(in Qoa.Predictor it) =>
        Math.Max(0, ((it.Weight0 * it.Weight0 + it.Weight1 * it.Weight1 + it.Weight2 * it.Weight2 + it.Weight3 * it.Weight3) >> 18) - 0x8ff);

    /// <summary>Rounds away from zero, so that small errors do not vanish.</summary>
    static int Divide(int value, int step)
    {
        int size = Qoa.Steps[step];
        int reciprocal = (65536 + size - 1) / size;
        int result = (int)(((long)value * reciprocal + (1 << 15)) >> 16);
        return result + Math.Sign(value) - Math.Sign(result);
    }
}
