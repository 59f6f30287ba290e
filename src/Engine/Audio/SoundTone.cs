using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Engine;

/// <summary>One voice of an authored sound. Times in seconds, pitches and cutoffs in hertz.</summary>
public sealed class SoundTone
{
    [Stored] public Waveform Wave;

    [Stored] public float Pitch = 440;

    /// <summary>Where the pitch slides to; 0 for nowhere.</summary>
    [Stored] public float PitchEnd;

    /// <summary>Plays the tone once for each: "C4 E4 - G4:2"; "-" is a rest, the number after a colon its beats. They take the place of the pitch.</summary>
    [Stored] public string Notes = "";

    /// <summary>Of one note.</summary>
    [Stored] public float Beat = 0.25f;

    [Stored] public float Start;

    [Stored] public float Attack = 0.005f;

    [Stored] public float Hold;

    [Stored] public float Release = 0.2f;

    [Stored] public float Volume = 0.5f;

    /// <summary>From -1 on the left to 1 on the right.</summary>
    [Stored] public float Pan;

    /// <summary>Takes away what is higher; 0 for nothing.</summary>
    [Stored] public float Cutoff;

    [Stored] public float CutoffEnd;

    /// <summary>Share of the pitch that it sways by.</summary>
    [Stored] public float Vibrato;

    [Stored] public float VibratoRate = 5;

    /// <summary>A second voice beside the first, off by this share, for width.</summary>
    [Stored] public float Detune;

    /// <summary>Why the notes can't be read, or null.</summary>
    public string? FindFault()
    {
        try
        {
            foreach (var _ in Sequence())
            {
            }

            return null;
        }
        catch (FormatException e)
        {
            return e.Message;
        }
    }

    /// <summary>Start and pitch of each time that it sounds.</summary>
    internal IEnumerable<(float Start, float Pitch)> Sequence()
    {
        if (Notes.Length == 0)
        {
            yield return (Start, Pitch);
            yield break;
        }

        var time = Start;
        foreach (var part in Notes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var colon = part.IndexOf(':');
            var name = colon < 0 ? part : part[..colon];
            var beats = 1f;
            if (colon >= 0 && !float.TryParse(part.AsSpan(colon + 1), NumberStyles.Float, CultureInfo.InvariantCulture, out beats))
            {
                throw new FormatException($"'{part}' has no number of beats behind its colon.");
            }

            if (Vantro.Engine.Notes.TryRead(name, out var pitch))
            {
                yield return (time, pitch);
            }
            else if (name != "-")
            {
                throw new FormatException($"'{name}' is no note.");
            }

            time += Beat * beats;
        }
    }
}
