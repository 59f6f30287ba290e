using System;
using System.Globalization;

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
                Play(tone, (start, _) => seconds = Math.Max(seconds, start + tone.Attack + tone.Hold + tone.Release));
            }

            seconds += patch.EchoTime * 4;
        }

        var samples = new float[Math.Max((int)(seconds * Mixer.Rate), 1) * 2];
        foreach (var tone in patch.Tones)
        {
            Play(tone, (start, pitch) =>
            {
                Add(samples, tone, start, pitch, tone.Pan, patch.Loops);
                if (tone.Detune != 0)
                {
                    Add(samples, tone, start, pitch * (1 + tone.Detune), -tone.Pan, patch.Loops);
                }
            });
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

    /// <summary>Names the start and the pitch of each note.</summary>
    private static void Play(SoundTone tone, Action<float, float> note)
    {
        if (tone.Notes.Length == 0)
        {
            note(tone.Start, tone.Pitch);
            return;
        }

        var time = tone.Start;
        foreach (var part in tone.Notes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var colon = part.IndexOf(':');
            var name = colon < 0 ? part : part[..colon];
            if (Notes.TryRead(name, out var pitch))
            {
                note(time, pitch);
            }
            else if (name != "-")
            {
                throw new FormatException($"'{name}' is no note.");
            }

            time += tone.Beat * (colon < 0 ? 1 : float.Parse(part.AsSpan(colon + 1), CultureInfo.InvariantCulture));
        }
    }

    private static void Add(float[] samples, SoundTone tone, float start, float pitch, float pan, bool loops)
    {
        var first = (int)(start * Mixer.Rate);
        var count = (int)((tone.Attack + tone.Hold + tone.Release) * Mixer.Rate);
        var (left, right) = (tone.Volume * MathF.Sqrt((1 - pan) / 2), tone.Volume * MathF.Sqrt((1 + pan) / 2));
        var dice = new Dice(first + (int)pitch);
        var (phase, low, band) = (0f, 0f, 0f);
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
            frequency *= 1 + tone.Vibrato * MathF.Sin(time * tone.VibratoRate * MathF.Tau);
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
                // A state-variable filter; beyond a sixth of the rate it would ring up.
                var cutoff = tone.CutoffEnd > 0 ? tone.Cutoff * MathF.Pow(tone.CutoffEnd / tone.Cutoff, share) : tone.Cutoff;
                var f = 2 * MathF.Sin(MathF.PI * MathF.Min(cutoff, Mixer.Rate / 6f) / Mixer.Rate);
                low += f * band;
                band += f * (value - low - band);
                value = low;
            }

            value *= Loudness(tone, time);
            samples[at] += value * left;
            samples[at + 1] += value * right;
        }
    }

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
