using System;

namespace Vantro.Engine;

/// <summary>One part of an <see cref="AudioSnapshot"/>.</summary>
[Serializable]
public sealed class AudioLevel
{
    [Stored] public string Part = "";
    [Stored] public float Volume = 1;

    /// <summary>Hertz above which nothing is heard; 0 leaves all.</summary>
    [Stored] public float Cutoff;
}
