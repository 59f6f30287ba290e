namespace Vantro.Engine;

/// <summary>Finished sound: interleaved samples at the mixer's rate.</summary>
public sealed class AudioClip(float[] samples, int channels) : EngineObject
{
    public float[] Samples { get; } = samples;

    /// <summary>1 for mono, 2 for stereo.</summary>
    public int Channels { get; } = channels;

    public int Frames => Samples.Length / Channels;

    public float Length => (float)Frames / Mixer.Rate;
}
