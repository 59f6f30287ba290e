namespace Vantro.Engine;

/// <summary>What an instrument of a piece plays.</summary>
public sealed class SoundPart
{
    /// <summary>By its name, in the piece or in its book.</summary>
    [Stored] public string Instrument = "";

    /// <inheritdoc cref="SoundTone.Notes"/>
    [Stored] public string Notes = "";

    /// <summary>
    /// A figure for each chord, in half beats: "1 . 3+4 -" strikes its lowest note and holds it, then the upper two, then rests. Numbers
    /// beyond the chord go on an octave higher. "..." at its end holds until the chord is over.
    /// </summary>
    [Stored] public string Pattern = "";

    /// <summary>A factor on the instrument's own.</summary>
    [Stored] public float Volume = 1;

    /// <summary>Only adds colour to what others play, whatever the instrument does elsewhere.</summary>
    [Stored] public bool IsColour;
}
