namespace Vantro.Engine;

/// <summary>One voice of an authored sound. Times in seconds, pitches and cutoffs in hertz.</summary>
public class SoundTone
{
    [Stored] public Waveform Wave;

    /// <summary>Strengths of the overtones, from the first on. They take the place of the wave.</summary>
    [Stored] public float[] Partials = [];

    [Stored] public float Pitch = 440;

    /// <summary>Where the pitch slides to; 0 for nowhere.</summary>
    [Stored] public float PitchEnd;

    /// <summary>
    /// Plays the tone once for each: "C4 E4 - G4:2"; "-" is a rest, the number after a colon its beats, "C4+E4" a chord, "@Name" a
    /// phrase, and "|" only helps the eye. They take the place of the pitch.
    /// </summary>
    [Stored] public string Notes = "";

    /// <summary>The length of one note. The tempo of a piece takes its place.</summary>
    [Stored] public float Beat = 0.25f;

    [Stored] public float Start;

    [Stored] public float Attack = 0.005f;

    [Stored] public float Hold;

    /// <summary>The share of each note's length that it is held for, as by a bow or by breath. Without it all notes are struck and last equally long.</summary>
    [Stored] public float Gate;

    [Stored] public float Release = 0.2f;

    [Stored] public float Volume = 0.5f;

    /// <summary>How loud one note is after the other, again and again.</summary>
    [Stored] public float[] Accents = [];

    /// <summary>Seconds by which a note may come early or late, as with people; its loudness then varies too.</summary>
    [Stored] public float Loose;

    /// <summary>From -1 on the left to 1 on the right.</summary>
    [Stored] public float Pan;

    /// <summary>The share that goes into the room of the sound.</summary>
    [Stored] public float Room;

    /// <summary>Takes away what is higher; 0 for nothing.</summary>
    [Stored] public float Cutoff;

    [Stored] public float CutoffEnd;

    /// <summary>Share of the pitch that it sways by.</summary>
    [Stored] public float Vibrato;

    [Stored] public float VibratoRate = 5;

    /// <summary>A second voice beside the first, off by this share, for width.</summary>
    [Stored] public float Detune;
}
