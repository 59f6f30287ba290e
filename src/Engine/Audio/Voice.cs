using System;
using System.Threading;

namespace Vantro.Engine;

/// <summary>A sound that plays. The main thread steers it, the mixer's thread plays it; all they share are single numbers.</summary>
public sealed class Voice
{
    /// <summary>Null when it is over: who only remembers where a piece was left doesn't keep its samples.</summary>
    private VoiceSource? source;
    private double place;
    private float left;
    private float right;
    private float fade;
    private float dullLeft;
    private float dullRight;
    private int delay;
    private bool hasBegun;

    /// <param name="delay">Samples until it begins.</param>
    internal Voice(VoiceSource source, float fadeIn, int delay)
    {
        (this.source, this.delay) = (source, delay);
        fade = fadeIn > 0 ? 0 : 1;
        FadeStep = StepOf(fadeIn);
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

    /// <summary>Samples that have been played.</summary>
    internal long Place => (long)Volatile.Read(ref place);

    /// <summary>Silences it over this time and ends it.</summary>
    public void Stop(float seconds = 0.02f) => FadeStep = -1 / (Math.Max(seconds, 0.005f) * Mixer.Rate);

    internal bool Revive(float fadeIn)
    {
        if (isDone)
        {
            return false;
        }

        FadeStep = StepOf(Math.Max(fadeIn, 0.005f));
        return true;
    }

    internal void Mix(Span<float> stereo)
    {
        var count = stereo.Length / 2;
        // A sound that is still being made begins when it is ready.
        if (IsPaused || source?.Ready(Place, (int)(count * Pitch) + 2) is not { } clip)
        {
            EndIfStopped();
            return;
        }

        var (samples, frames, channels, end) = (clip.Samples, clip.Frames, clip.Channels, source.Frames);
        var angle = (Math.Clamp(Pan, -1, 1) + 1) * MathF.PI / 4;
        // In the middle both sides play at full volume.
        var (goalLeft, goalRight) = (Volume * MathF.Cos(angle) * MathF.Sqrt(2), Volume * MathF.Sin(angle) * MathF.Sqrt(2));
        if (!hasBegun)
        {
            (left, right, hasBegun) = (goalLeft, goalRight, true);
        }

        var at = place % frames;
        var (stepLeft, stepRight) = ((goalLeft - left) / count, (goalRight - right) / count);
        var open = Cutoff > 0 ? 1 - MathF.Exp(-MathF.Tau * Cutoff / Mixer.Rate) : 1;
        for (var i = 0; i < count; i++)
        {
            if (delay > 0)
            {
                delay--;
                continue;
            }

            if (place >= end)
            {
                End();
                return;
            }

            if (at >= frames)
            {
                at -= frames;
            }

            fade = Math.Clamp(fade + FadeStep, 0, 1);
            if (fade <= 0 && FadeStep < 0)
            {
                End();
                return;
            }

            var a = (int)at;
            var b = a + 1 < frames ? a + 1 : end > frames ? 0 : a;
            var t = (float)(at - a);
            var (l, r) = (samples[a * channels], samples[a * channels + channels - 1]);
            left += stepLeft;
            right += stepRight;
            dullLeft += ((l + (samples[b * channels] - l) * t) - dullLeft) * open;
            dullRight += ((r + (samples[b * channels + channels - 1] - r) * t) - dullRight) * open;
            stereo[i * 2] += dullLeft * left * fade;
            stereo[i * 2 + 1] += dullRight * right * fade;
            at += Pitch;
            place += Pitch;
        }

        (left, right) = (goalLeft, goalRight);
    }

    /// <summary>Goes on without a sound.</summary>
    internal void Skip(int count)
    {
        if (IsPaused || source is not { Frames: > 0 and var end })
        {
            EndIfStopped();
            return;
        }

        var waited = Math.Min(delay, count);
        delay -= waited;
        count -= waited;
        fade = Math.Clamp(fade + FadeStep * count, 0, 1);
        place += Pitch * (double)count;
        if (place >= end || fade <= 0 && FadeStep < 0)
        {
            End();
        }
    }

    private void EndIfStopped()
    {
        if (FadeStep < 0)
        {
            End();
        }
    }

    private void End() => (isDone, source) = (true, null);

    private static float StepOf(float fadeIn) => fadeIn > 0 ? 1 / (fadeIn * Mixer.Rate) : 0;
}
