namespace Vantro.Engine;

/// <summary>One note of a sound as it is played. Times in seconds, the pitch in hertz.</summary>
/// <param name="Length">Until the next one of its part, whether it is held so long or not.</param>
public readonly record struct PlayedNote(SoundTone Tone, SoundRole Role, float Start, float Length, float Pitch, float Volume)
{
    /// <summary>Seconds in which it stays as loud as it has become.</summary>
    internal float Hold => Tone.Gate > 0 ? float.Max(0.01f, Tone.Gate * Length - Tone.Attack) : Tone.Hold;

    internal float End => Start + Tone.Attack + Hold + Tone.Release;
}
