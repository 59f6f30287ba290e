namespace Vantro.Engine;

public enum Waveform
{
    Sine,
    Triangle,
    Saw,
    Square,

    /// <summary>Without a pitch; the cutoff gives its colour.</summary>
    Noise,
}
