/*
 * Each layer of a recipe is rendered on its own by RenderLayer, then Render adds the copies into
 * one buffer, puts the room over the sum and lets Finish set the loudness. A period above zero
 * makes the sound endless: buffers are exactly that long, copies wrap round the end, and swings
 * and pitch are bent to whole cycles so that the end meets the start. RenderLayer also plays
 * single notes of an instrument, which Course shapes with a sustain and a release.
 */
namespace Bravura.Render;

/// <summary>Turns recipes into samples between -1 and 1.</summary>
static class Synth
{
    public const int Rate = 44100;
    /// <summary>
    /// Pitch, filters and swings hold still for 16 samples, about 0.36 ms. The sum of turns in
    /// RenderLayer steps by the same blocks, so it counts what the main loop will play.
    /// </summary>
    const int Block = 16; // what glides is renewed every so many samples

    public static float[] Render(Recipe sound)
    {
        int period = (int)(sound.Period * Rate);
        // The room needs time to ring out: a RoomSize of 0.5 adds 0.65 seconds. An endless sound
        // ignores this, its length being the period.
        float tail = sound.RoomShare > 0 ? 0.15f + sound.RoomSize : 0;
        var mix = new float[period > 0 ? period : (int)((sound.Layers.Max(layer => layer.End) + tail) * Rate) + 1];
        uint seed = Chance.Seed(sound.Name);
        for (int number = 0; number < sound.Layers.Count; number++)
        {
            var layer = sound.Layers[number];
            var samples = RenderLayer(layer, seed + (uint)number * 7919, period: period);
            for (int time = 0; time < layer.Times; time++)
            {
                int start = (int)((layer.Start + time * layer.Gap) * Rate);
                float volume = MathF.Pow(layer.Fainter, time);
                // Only an endless sound wraps: what runs past the end is added at the start.
                // Otherwise the copy stops where the mix does.
                for (int i = 0; i < samples.Length && (period > 0 || start + i < mix.Length); i++) mix[(start + i) % mix.Length] += samples[i] * volume;
            }
        }
        if (sound.RoomShare > 0) mix = new Room(sound.RoomSize).Apply(mix, sound.RoomShare, period > 0);
        return Finish(mix, sound.Loudness, period > 0);
    }

    /// <summary>
    /// One layer of a sound, or one note of an instrument (its frequency, and how long it is held). All come out equally
    /// loud, whatever their filters do, before "drive" and "vol" count.
    /// </summary>
    public static float[] RenderLayer(Layer layer, uint seed, float note = 1, float held = 0, int period = 0)
    {
        bool endless = period > 0;
        // A note held on a layer without Sustain ignores how long it is held and runs for the
        // layer's Length.
        bool sustained = held > 0 && layer.Sustain > 0;
        float seconds = endless ? period / (float)Rate : sustained ? MathF.Max(held, layer.Attack) + layer.Release : layer.Length;
        int length = endless ? period : (int)(seconds * Rate) + 1;
        float pitchUnit = layer.PitchIsRatio ? note : 1;

        // An endless sound must come round: everything that swings in it does so a whole number of times.
        float Fit(float rate) => endless ? MathF.Max(1, MathF.Round(rate * seconds)) / seconds : rate;
        // With a period of 2 seconds, a rate of 5.3 makes 10.6 swings, rounded to 11, so it
        // becomes 5.5.
        float vibrato = Fit(layer.VibratoRate), tremolo = Fit(layer.TremoloRate), jitter = Fit(layer.JitterRate);
        double Frequency(float time) => layer.Pitch.At(time, seconds) * pitchUnit * Arpeggio(layer, time, endless || sustained) *
            (layer.VibratoDepth > 0 ? Notes.Ratio(layer.VibratoDepth * MathF.Sin(MathF.Tau * vibrato * time)) : 1);
        double turns = 0, tuning = 1;
        if (endless)
        {
            // Adds up the cycles of the whole loop, glides and vibrato included. 440.3 turns
            // become 440, and tuning, 440 / 440.3, lowers every frequency by that little.
            for (int i = 0; i < length; i += Block) turns += Frequency(i / (float)Rate) * Math.Min(Block, length - i) / Rate;
            tuning = Math.Max(1, Math.Round(turns)) / turns;
            turns = Math.Max(1, Math.Round(turns));
        }

        var samples = new float[length];
        var generator = Generator.Make(layer, seed, seconds, turns);
        var vowels = layer.Vowels == null ? null : new VowelFilter(layer.Vowels, layer.VowelStep);
        // Filters, like the crushed sample, live outside the rounds: their state must carry over
        // from the first to the second.
        Filter low = new(), high = new(), band = new();
        float crushed = 0;
        int untilNext = 0;
        for (int round = endless ? 0 : 1; round < 2; round++) // the second round begins as the first ended: no seam
            for (int start = 0; start < length; start += Block)
            {
                float time = start / (float)Rate;
                double frequency = Frequency(time) * tuning;
                generator.Set(time, seconds);
                if (layer.Low != null)
                {
                    float cutoff = layer.Low.At(time, seconds);
                    // A cutoff curve that starts at 64 or less is a multiple of the note: 4 on a
                    // note of 440 gives 1760. Only the start is tested, so a sweep keeps one
                    // meaning throughout.
                    low.Set(layer.PitchIsRatio && layer.Low.At(0, 1) <= 64 ? cutoff * note : cutoff, layer.Sharpness);
                }
                if (layer.High != null) high.Set(layer.High.At(time, seconds), 0.7f);
                if (layer.Band != null) band.Set(layer.Band.At(time, seconds), layer.Sharpness);
                vowels?.Set(time);

                float volume = layer.Volume.At(time, seconds);
                // A depth of 0.4 swings the volume between 0.6 and 1, never above.
                if (layer.TremoloDepth > 0) volume *= 1 - layer.TremoloDepth * (0.5f + 0.5f * MathF.Sin(MathF.Tau * tremolo * time));
                if (layer.JitterDepth > 0)
                    volume *= 1 - layer.JitterDepth * Chance.Smooth(seed ^ 81, time * jitter, endless ? (int)MathF.Round(jitter * seconds) : 0);

                for (int i = start; i < Math.Min(start + Block, length); i++)
                {
                    float sample = generator.Next(i, frequency);
                    if (layer.Crush > 1)
                    {
                        // A Crush of 4 takes one sample and repeats it three times.
                        if (untilNext-- <= 0) (crushed, untilNext) = (sample, (int)layer.Crush - 1);
                        sample = crushed;
                    }
                    if (layer.Low != null) sample = low.Low(sample);
                    if (layer.High != null) sample = high.High(sample);
                    if (layer.Band != null) sample = band.Band(sample);
                    if (vowels != null) sample = vowels.Apply(sample);
                    // Worked out for each sample, not each block, so that short attacks stay
                    // smooth. A held of 0 tells Course to leave out sustain and release.
                    if (!endless) sample *= Course(layer, i / (float)Rate, sustained ? held : 0);
                    samples[i] = sample * volume;
                }
            }

        // Levelling cancels the height of the Volume curve and keeps its shape, so Highest is
        // multiplied back in below, after the drive, whose distortion then doesn't depend on
        // volume. The floor of 1e-6 keeps silence from dividing by zero.
        float level = 0.25f / MathF.Max(1e-6f, Loudness.Peak(samples));
        float loudest = layer.Volume.Highest;
        for (int i = 0; i < length; i++)
        {
            float sample = samples[i] * level;
            if (layer.Drive > 0) sample = MathF.Tanh(sample * layer.Drive * 2) * 0.45f;
            samples[i] = sample * loudest;
        }
        return samples;
    }

    static float Arpeggio(Layer layer, float time, bool again)
    {
        if (layer.Arpeggio is not { } steps) return 1;
        int step = (int)(time / layer.ArpeggioStep);
        // With three steps of 0.1 seconds, time 0.35 is step 3: it returns to the first if
        // repeating, else stays on the last.
        return Notes.Ratio(steps[again ? step % steps.Length : Math.Min(step, steps.Length - 1)]);
    }

    /// <summary>How loud the layer is at a time. It ends at exactly nothing, so that it cannot click.</summary>
    static float Course(Layer layer, float time, float held)
    {
        if (time < layer.Attack) return time / layer.Attack;
        float dying = (time - layer.Attack - layer.Hold) / layer.Decay;
        // Halfway through the decay, a Bend of 2 gives 0.25.
        float volume = dying <= 0 ? 1 : dying >= 1 ? 0 : MathF.Pow(1 - dying, layer.Bend);
        if (held == 0) return volume;
        // The decay now ends at Sustain instead of zero: with a Sustain of 0.6, 0.25 becomes 0.7.
        volume = layer.Sustain + (1 - layer.Sustain) * volume;
        // Release waits for the attack to end, even if the note is let go sooner. RenderLayer
        // takes the same maximum for its length, so the two must change together.
        float letGo = (time - MathF.Max(held, layer.Attack)) / layer.Release;
        return letGo <= 0 ? volume : letGo >= 1 ? 0 : volume * (1 - letGo) * (1 - letGo);
    }

    /// <summary>Brings a sound to its loudness, limits it gently and cuts its silent end.</summary>
    static float[] Finish(float[] samples, float loudness, bool endless)
    {
        var rumble = new Filter();
        rumble.Set(25, 0.7f);
        for (int round = endless ? 0 : 1; round < 2; round++)
            for (int i = 0; i < samples.Length; i++)
            {
                float clean = rumble.High(samples[i]);
                // The first round of an endless sound only settles the filter; writing then would
                // filter the samples twice.
                if (round == 1) samples[i] = clean;
            }
        for (int time = 0; time < 4; time++) // the limit takes some loudness away: again
        {
            // Decibels to a factor: 6 too quiet gives a gain of about 2.
            float gain = MathF.Pow(10, (loudness - Loudness.Loudest(samples, endless)) / 20);
            for (int i = 0; i < samples.Length; i++) samples[i] = SoftLimit.Apply(samples[i] * gain);
        }
        // Cutting or fading would change the loop's length and break its seam.
        if (endless) return samples;

        int end = samples.Length;
        while (end > 1 && MathF.Abs(samples[end - 1]) < 0.0005f) end--;
        // Keeps 64 samples beyond the last audible one, as far as there are any.
        end = Math.Min(samples.Length, end + 64);
        int fade = Math.Min(end, Rate / 200);
        // Counts back from the end over at most 220 samples; the last is multiplied by 0.
        for (int i = 0; i < fade; i++) samples[end - 1 - i] *= i / (float)fade;
        return samples[..end];
    }
}
