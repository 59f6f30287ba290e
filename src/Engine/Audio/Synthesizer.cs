using System;

namespace Vantro.Engine;

/// <summary>Turns authored tones into samples.</summary>
internal static class Synthesizer
{
    public static float[] Render(SoundPatch patch, float echo)
    {
        var seconds = patch.Length;
        if (seconds <= 0)
        {
            foreach (var tone in patch.Tones)
            {
                foreach (var (start, _) in tone.Sequence())
                {
                    seconds = Math.Max(seconds, start + tone.Attack + tone.Hold + tone.Release);
                }
            }

            seconds += patch.EchoTime * 4;
        }

        var samples = new float[Math.Max((int)(seconds * Mixer.Rate), 1) * 2];
        foreach (var tone in patch.Tones)
        {
            foreach (var (start, pitch) in tone.Sequence())
            {
                Add(samples, tone, start, pitch, tone.Pan, patch.Loops);
                if (tone.Detune != 0)
                {
                    Add(samples, tone, start, pitch * (1 + tone.Detune), -tone.Pan, patch.Loops);
                }
            }
        }

        if (patch.EchoTime > 0)
        {
            AddEcho(samples, (int)(patch.EchoTime * Mixer.Rate) * 2, echo, patch.Loops);
        }

        return samples;
    }

    private static void AddEcho(float[] samples, int delay, float share, bool loops)
    {
        var wet = new float[samples.Length];
        // Several rounds of a loop, so that its start hears the echo of its end.
        for (var round = 0; round < (loops ? 4 : 1); round++)
        {
            for (var i = loops ? 0 : delay; i < wet.Length; i++)
            {
                // The sides swap at each return.
                var from = ((i - delay) % wet.Length + wet.Length) % wet.Length ^ 1;
                wet[i] = (samples[from] + wet[from]) * share;
            }
        }

        for (var i = 0; i < wet.Length; i++)
        {
            samples[i] += wet[i];
        }
    }

    private static void Add(float[] samples, SoundTone tone, float start, float pitch, float pan, bool loops)
    {
        var first = (int)(start * Mixer.Rate);
        var count = (int)((tone.Attack + tone.Hold + tone.Release) * Mixer.Rate);
        var (left, right) = (tone.Volume * MathF.Sqrt((1 - pan) / 2), tone.Volume * MathF.Sqrt((1 + pan) / 2));
        var dice = new Dice(first + (int)pitch);
        var (phase, low, band) = (0f, 0f, 0f);
        var filter = FilterStep(tone.Cutoff);
        for (var i = 0; i < count; i++)
        {
            var at = (first + i) * 2;
            if (at >= samples.Length)
            {
                if (!loops)
                {
                    return;
                }

                at %= samples.Length;
            }

            var (time, share) = ((float)i / Mixer.Rate, (float)i / count);
            var frequency = tone.PitchEnd > 0 ? pitch * MathF.Pow(tone.PitchEnd / tone.Pitch, share) : pitch;
            if (tone.Vibrato != 0)
            {
                frequency *= 1 + tone.Vibrato * MathF.Sin(time * tone.VibratoRate * MathF.Tau);
            }

            phase += frequency / Mixer.Rate;
            phase -= MathF.Floor(phase);
            var value = tone.Wave switch
            {
                Waveform.Sine => MathF.Sin(phase * MathF.Tau),
                Waveform.Triangle => 1 - 4 * MathF.Abs(phase - 0.5f),
                Waveform.Saw => 1 - 2 * phase,
                Waveform.Square => phase < 0.5f ? 0.7f : -0.7f,
                _ => dice.Range(-1f, 1f),
            };
            if (tone.Cutoff > 0)
            {
                if (tone.CutoffEnd > 0)
                {
                    filter = FilterStep(tone.Cutoff * MathF.Pow(tone.CutoffEnd / tone.Cutoff, share));
                }

                low += filter * band;
                band += filter * (value - low - band);
                value = low;
            }

            value *= Loudness(tone, time);
            samples[at] += value * left;
            samples[at + 1] += value * right;
        }
    }

    /// <summary>Of a state-variable filter, which would ring up beyond a sixth of the rate.</summary>
    private static float FilterStep(float cutoff) => 2 * MathF.Sin(MathF.PI * MathF.Min(cutoff, Mixer.Rate / 6f) / Mixer.Rate);

    private static float Loudness(SoundTone tone, float time)
    {
        if (time < tone.Attack)
        {
            return time / tone.Attack;
        }

        var fading = time - tone.Attack - tone.Hold;
        return fading <= 0 ? 1 : MathF.Pow(Math.Max(0, 1 - fading / tone.Release), 2.5f);
    }
}
