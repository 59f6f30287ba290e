using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>Adds up all that sounds. A host with a device asks for the samples; without one nothing is lost but the sound.</summary>
public static class Mixer
{
    /// <summary>Samples a second for each side.</summary>
    public const int Rate = 48000;

    private static readonly List<Voice> Voices = [];
    private static readonly object Gate = new();
    private static volatile float volume = 1;
    private static bool isHeard;

    public static float Volume { get => volume; set => volume = value; }

    /// <summary>Whether somebody could hear the sounds. Otherwise they only take their time: nobody makes their samples.</summary>
    public static bool HasDevice { get; set; } = true;

    public static int VoiceCount
    {
        get
        {
            lock (Gate)
            {
                return Voices.Count;
            }
        }
    }

    public static Voice Play(AudioClip clip, bool loops = false) => Play(new ClipSource(() => clip, loops), 0, 0);

    /// <summary>Fills the buffer with the next samples, left and right in turn. Any thread, one at a time.</summary>
    public static void Render(Span<float> stereo)
    {
        stereo.Clear();
        lock (Gate)
        {
            isHeard = true;
            foreach (var voice in Voices)
            {
                voice.Mix(stereo);
            }

            Voices.RemoveAll(static v => v.IsDone);
        }

        for (var i = 0; i < stereo.Length; i++)
        {
            stereo[i] = Limit(stereo[i] * volume);
        }
    }

    internal static Voice Play(VoiceSource source, float fadeIn, float delay)
    {
        var voice = new Voice(source, fadeIn, (int)(delay * Rate));
        lock (Gate)
        {
            Voices.Add(voice);
        }

        return voice;
    }

    /// <summary>Lets one that fades out swell again. False when nothing of it is left.</summary>
    internal static bool Revive(Voice voice, float fadeIn)
    {
        lock (Gate)
        {
            return voice.Revive(fadeIn);
        }
    }

    /// <summary>Lets the sounds go on and end in their time while no device asks for them.</summary>
    internal static void KeepPace(float seconds)
    {
        lock (Gate)
        {
            if (isHeard || Voices.Count == 0)
            {
                return;
            }

            foreach (var voice in Voices)
            {
                voice.Skip((int)(seconds * Rate));
            }

            Voices.RemoveAll(static v => v.IsDone);
        }
    }

    /// <summary>Ends all sounds. What somebody hears fades out, as a cut clicks.</summary>
    internal static void Clear()
    {
        lock (Gate)
        {
            if (isHeard)
            {
                Voices.ForEach(static voice => voice.Stop());
            }
            else
            {
                Voices.Clear();
            }

            isHeard = false;
        }
    }

    /// <summary>Leaves quiet sound alone and bends loud peaks, so that many voices together don't crackle.</summary>
    private static float Limit(float v)
    {
        var size = MathF.Abs(v);
        return size <= 0.7f ? v : MathF.CopySign(0.7f + 0.3f * MathF.Tanh((size - 0.7f) / 0.3f), v);
    }
}
