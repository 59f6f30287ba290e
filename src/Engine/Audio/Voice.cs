using System;

namespace Vantro.Engine;

/// <summary>A sound that plays. The main thread steers it, the mixer's thread plays it; all they share are single numbers.</summary>
public sealed class Voice
{
    private readonly Func<AudioClip?> source;
    private readonly bool loops;
    private double place;
    private float left;
    private float right;
    private float fade;
    private float dullLeft;
    private float dullRight;
    private int delay;

    /// <param name="delay">Samples until it begins.</param>
    internal Voice(Func<AudioClip?> source, bool loops, float fadeIn, int delay)
    {
        (this.source, this.loops, this.delay) = (source, loops, delay);
        fade = fadeIn > 0 ? 0 : 1;
        FadeStep = fadeIn > 0 ? 1 / (fadeIn * Mixer.Rate) : 0;
    }

    public volatile float Volume = 1;

    /// <summary>From -1 on the left to 1 on the right.</summary>
    public volatile float Pan;

    /// <summary>Speed and pitch, 1 as it was made.</summary>
    public volatile float Pitch = 1;

    /// <summary>Hertz above which nothing is heard; 0 leaves all.</summary>
    public volatile float Cutoff;

    public volatile bool IsPaused;

    private volatile bool isDone;

    private volatile float FadeStep;

    public bool IsDone => isDone;

    /// <summary>Silences it over this time and ends it.</summary>
    public void Stop(float seconds = 0.02f) => FadeStep = -1 / (Math.Max(seconds, 0.005f) * Mixer.Rate);

    internal void Mix(Span<float> stereo)
    {
        // A sound that is still being made begins when it is ready.
        if (isDone || IsPaused || source() is not { } clip)
        {
            isDone |= FadeStep < 0;
            return;
        }

        var (samples, frames, channels) = (clip.Samples, clip.Frames, clip.Channels);
        var angle = (Math.Clamp(Pan, -1, 1) + 1) * MathF.PI / 4;
        // Both sides stay at 1 in the middle.
        var (goalLeft, goalRight) = (Volume * MathF.Cos(angle) * MathF.Sqrt(2), Volume * MathF.Sin(angle) * MathF.Sqrt(2));
        if (place == 0)
        {
            (left, right) = (goalLeft, goalRight);
        }

        var count = stereo.Length / 2;
        var (stepLeft, stepRight) = ((goalLeft - left) / count, (goalRight - right) / count);
        var open = Cutoff > 0 ? 1 - MathF.Exp(-MathF.Tau * Cutoff / Mixer.Rate) : 1;
        for (var i = 0; i < count; i++)
        {
            if (delay > 0)
            {
                delay--;
                continue;
            }

            if (place >= frames)
            {
                if (!loops)
                {
                    isDone = true;
                    return;
                }

                place %= frames;
            }

            fade = Math.Clamp(fade + FadeStep, 0, 1);
            if (fade <= 0 && FadeStep < 0)
            {
                isDone = true;
                return;
            }

            var a = (int)place;
            var b = a + 1 < frames ? a + 1 : loops ? 0 : a;
            var t = (float)(place - a);
            var (l, r) = (samples[a * channels], samples[a * channels + channels - 1]);
            left += stepLeft;
            right += stepRight;
            dullLeft += ((l + (samples[b * channels] - l) * t) - dullLeft) * open;
            dullRight += ((r + (samples[b * channels + channels - 1] - r) * t) - dullRight) * open;
            stereo[i * 2] += dullLeft * left * fade;
            stereo[i * 2 + 1] += dullRight * right * fade;
            place += Pitch;
        }

        (left, right) = (goalLeft, goalRight);
    }

    /// <summary>Goes on without a sound.</summary>
    internal void Skip(int count)
    {
        if (isDone || IsPaused || source() is not { } clip)
        {
            isDone |= FadeStep < 0;
            return;
        }

        var waited = Math.Min(delay, count);
        delay -= waited;
        count -= waited;
        fade = Math.Clamp(fade + FadeStep * count, 0, 1);
        place += Pitch * (double)count;
        isDone = !loops && place >= clip.Frames || fade <= 0 && FadeStep < 0;
        place %= clip.Frames;
    }
}
