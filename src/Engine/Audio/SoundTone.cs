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
}
