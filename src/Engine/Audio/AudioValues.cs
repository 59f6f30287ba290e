namespace Vantro.Engine;

/// <summary>How a sound is to be played this time. What isn't set stays as the sound has it.</summary>
public sealed record AudioValues
{
    public float? Volume { get; init; }

    /// <summary>How far chance may take the volume up or down.</summary>
    public float? VolumeSpread { get; init; }

    public float? Pitch { get; init; }

    public float? PitchSpread { get; init; }

    /// <summary>Goes from -1 on the left to 1 on the right, wherever its source is.</summary>
    public float? Pan { get; init; }

    /// <summary>In seconds.</summary>
    public float? FadeIn { get; init; }

    /// <summary>In seconds.</summary>
    public float? FadeOut { get; init; }

    /// <summary>Units at which it is as loud as at its source.</summary>
    public float? Near { get; init; }

    /// <summary>Units at which nothing is heard any more.</summary>
    public float? Range { get; init; }

    /// <summary>In seconds.</summary>
    public float? Delay { get; init; }
}
