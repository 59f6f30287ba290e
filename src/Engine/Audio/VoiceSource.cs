namespace Vantro.Engine;

/// <summary>What a voice takes its samples from.</summary>
internal abstract class VoiceSource
{
    /// <summary>Samples until it is over, for ever counts as <see cref="long.MaxValue"/>; 0 while nobody knows.</summary>
    public abstract long Frames { get; }

    /// <summary>Samples in which the next ones from here on stand, again and again from the start; null while they are still being made.</summary>
    public abstract AudioClip? Ready(long place, int count);
}
