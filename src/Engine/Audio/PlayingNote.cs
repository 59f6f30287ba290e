using System;

namespace Vantro.Engine;

/// <summary>A note that sounds. It is used again for a later one.</summary>
internal sealed class PlayingNote
{
    /// <summary>Samples between two looks at all that changes slowly.</summary>
    private const int Step = 16;

    /// <summary>Hertz: nobody hears an overtone above it.</summary>
    private const float Hearing = 16000;

    private PlayedNote note;
    private SoundTone tone = null!;
    private float pitch;
    private float left;
    private float right;
    private int frame;
    private int count;
    private Dice dice;
    private float phase;
    private float low;
    private float band;
    private float[] weights = [];
    private int audible;
    private float loudness;

    /// <param name="detune">Its pitch against the note's, for a second voice on the other side.</param>
    /// <param name="from">Samples that have passed already.</param>
    public void Begin(in PlayedNote next, float detune, int from)
    {
        (note, tone, pitch, frame) = (next, next.Tone, next.Pitch * detune, from);
        count = (int)((tone.Attack + note.Hold + tone.Release) * Mixer.Rate);
        var isSecond = detune != 1;
        var pan = isSecond ? -tone.Pan : tone.Pan;
        // The second of held notes is softer, or the two would cancel each other where a device has one speaker.
        var volume = tone.Volume * note.Volume * (isSecond && tone.Gate > 0 ? 0.35f : 1);
        (left, right) = (volume * MathF.Sqrt((1 - pan) / 2), volume * MathF.Sqrt((1 + pan) / 2));
        dice = new Dice((int)(note.Start * Mixer.Rate) + (int)pitch);
        // Where the sound swells it may begin anywhere, so that the voices of a chord don't march in step.
        phase = tone.Partials.Length > 0 && tone.Attack > 0.05f ? dice.Value : 0;
        (low, band) = (0, 0);
        loudness = LoudnessAt(from);
        if (weights.Length < tone.Partials.Length)
        {
            weights = new float[tone.Partials.Length];
        }
    }

    /// <summary>Adds its next samples. False when it is over.</summary>
    public bool AddTo(Span<float> dry, Span<float> room)
    {
        for (var at = 0; at < dry.Length && frame < count;)
        {
            var steps = Math.Min(Math.Min(Step, (dry.Length - at) / 2), count - frame);
            Add(dry.Slice(at, steps * 2), room.Slice(at, steps * 2));
            at += steps * 2;
        }

        return frame < count;
    }

    private void Add(Span<float> dry, Span<float> room)
    {
        var (time, share) = ((float)frame / Mixer.Rate, (float)frame / count);
        var turn = FrequencyAt(time, share) / Mixer.Rate;
        var filter = tone.CutoffEnd > 0 ? FilterStep(tone.Cutoff * MathF.Pow(tone.CutoffEnd / tone.Cutoff, share)) : FilterStep(tone.Cutoff);
        var hasPartials = tone.Partials.Length > 0;
        if (hasPartials)
        {
            Weigh(time, turn * Mixer.Rate);
        }

        frame += dry.Length / 2;
        var next = LoudnessAt(frame);
        var rise = (next - loudness) / (dry.Length / 2);
        var (sin, cos) = MathF.SinCos(phase * MathF.Tau);
        var (turnSin, turnCos) = MathF.SinCos(turn * MathF.Tau);
        for (var i = 0; i < dry.Length; i += 2)
        {
            var value = hasPartials ? Overtones(sin, cos) : tone.Wave switch
            {
                Waveform.Sine => sin,
                Waveform.Triangle => 1 - 4 * MathF.Abs(phase - 0.5f),
                Waveform.Saw => 1 - 2 * phase + Edge(phase, turn),
                Waveform.Square => phase < 0.5f ? 0.7f : -0.7f,
                _ => dice.Range(-1f, 1f),
            };
            (sin, cos) = (sin * turnCos + cos * turnSin, cos * turnCos - sin * turnSin);
            phase += turn;
            phase -= (int)phase;
            if (tone.Cutoff > 0)
            {
                low += filter * band;
                band += filter * (value - low - band);
                value = low;
            }

            loudness += rise;
            value *= loudness;
            dry[i] += value * left;
            dry[i + 1] += value * right;
            room[i] += value * left * tone.Room;
            room[i + 1] += value * right * tone.Room;
        }

        loudness = next;
    }

    /// <summary>The sum of all overtones; each follows from the two before it.</summary>
    private float Overtones(float sin, float cos)
    {
        var (sum, before, now) = (0f, 0f, sin);
        foreach (var weight in weights.AsSpan(0, audible))
        {
            sum += weight * now;
            (before, now) = (now, 2 * cos * now - before);
        }

        return sum;
    }

    /// <summary>The overtones of a struck note die first.</summary>
    private void Weigh(float time, float frequency)
    {
        audible = 0;
        for (var n = 0; n < tone.Partials.Length && frequency * (n + 1) < Hearing; n++)
        {
            weights[n] = tone.Partials[n] * (tone.Gate > 0 ? 1 : MathF.Exp(-time / tone.Release * 2.2f * MathF.Sqrt(n)));
            if (weights[n] > 0.0005f)
            {
                audible = n + 1;
            }
        }
    }

    private float FrequencyAt(float time, float share)
    {
        var frequency = tone.PitchEnd > 0 ? pitch * MathF.Pow(tone.PitchEnd / tone.Pitch, share) : pitch;
        if (tone.Vibrato == 0)
        {
            return frequency;
        }

        // A held note begins straight and sways later, as a singer's does.
        var depth = tone.Gate > 0 ? Math.Clamp((time - 0.25f) / 0.6f, 0, 1) : 1;
        return frequency * (1 + tone.Vibrato * depth * MathF.Sin(time * tone.VibratoRate * MathF.Tau));
    }

    /// <summary>Swells without a corner, which would be heard as a click.</summary>
    private float LoudnessAt(int place)
    {
        var time = (float)place / Mixer.Rate;
        if (time < tone.Attack)
        {
            var x = time / tone.Attack;
            return x * x * (3 - 2 * x);
        }

        var fading = time - tone.Attack - note.Hold;
        return fading <= 0 ? 1 : MathF.Pow(Math.Max(0, 1 - fading / tone.Release), 2.5f);
    }

    /// <summary>Rounds the jump of a saw, which would whistle otherwise.</summary>
    private static float Edge(float phase, float turn)
    {
        if (phase < turn)
        {
            var x = 1 - phase / turn;
            return -x * x;
        }

        if (phase > 1 - turn)
        {
            var x = (phase - 1) / turn + 1;
            return x * x;
        }

        return 0;
    }

    /// <summary>The step of a state-variable filter, which would ring up beyond a sixth of the rate.</summary>
    private static float FilterStep(float cutoff) => 2 * MathF.Sin(MathF.PI * MathF.Min(cutoff, Mixer.Rate / 6f) / Mixer.Rate);
}
