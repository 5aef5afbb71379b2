using System.Buffers.Binary;

namespace Bravura.Engine;

/// <summary>A recording, kept compressed as in its file: each <see cref="AudioSource"/> decodes it frame by frame while it plays.</summary>
public sealed class AudioClip
{
    internal const int Rate = 44100;

    readonly byte[] data;
    readonly int frameSize;

    /// <summary>Its path without extension, "Sounds/cannonFire".</summary>
    public string Name { get; }
    public float Length => Samples / (float)Rate; // seconds

    internal int Samples { get; }
    internal int Channels { get; }

    AudioClip(string name, byte[] data)
    {
        (Name, this.data) = (name, data);
        if (data.Length < 16 || BinaryPrimitives.ReadUInt32BigEndian(data) != Qoa.Magic) throw new InvalidDataException($"{name} is no sound");
        Samples = BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(4));
        Channels = data[8];
        frameSize = Qoa.FrameSize(Channels, Qoa.FrameLength);
    }

    /// <summary>A sound or track of assets/sounds, "Sounds/cannonFire" or "Music/menus_1". None for an unknown name.</summary>
    public static AudioClip? Load(string name)
    {
        string file = Path.Combine(Assets.Folder, name + ".qoa");
        return File.Exists(file) ? new(name, File.ReadAllBytes(file)) : null;
    }

    internal static AudioClip FromFile(string name, byte[] data) => new(name, data);

    /// <summary>Decodes the frame that begins at a multiple of <see cref="Qoa.FrameLength"/>; the channels' samples alternate.</summary>
    internal void Decode(int start, short[] into)
    {
        var at = data.AsSpan(8 + start / Qoa.FrameLength * frameSize + 8);
        Span<Qoa.Predictor> predictors = stackalloc Qoa.Predictor[Channels];
        for (int channel = 0; channel < Channels; channel++)
        {
            predictors[channel] = new()
            {
                Last0 = Next(ref at), Last1 = Next(ref at), Last2 = Next(ref at), Last3 = Next(ref at),
                Weight0 = Next(ref at), Weight1 = Next(ref at), Weight2 = Next(ref at), Weight3 = Next(ref at)
            };
        }

        int length = Math.Min(Qoa.FrameLength, Samples - start);
        for (int slice = 0; slice < length; slice += Qoa.SliceLength)
        {
            int end = Math.Min(slice + Qoa.SliceLength, length);
            for (int channel = 0; channel < Channels; channel++)
            {
                ulong bits = BinaryPrimitives.ReadUInt64BigEndian(at);
                at = at[8..];
                int step = (int)(bits >> 60) * 8;
                ref var predictor = ref predictors[channel];
                for (int i = slice; i < end; i++)
                {
                    int off = Qoa.Off[step + (int)(bits >> 57 & 7)];
                    bits <<= 3;
                    int sample = Math.Clamp(predictor.Guess + off, short.MinValue, short.MaxValue);
                    predictor.Learn(sample, off);
                    into[i * Channels + channel] = (short)sample;
                }
            }
        }
    }

    static short Next(ref Span<byte> at)
    {
        short value = BinaryPrimitives.ReadInt16BigEndian(at);
        at = at[2..];
        return value;
    }
}
