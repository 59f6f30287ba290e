namespace Vantro.Engine;

/// <summary>Calls an operation of the target's components at a time of the clip, with its argument when it takes one.</summary>
public sealed class AnimationCall
{
    [Stored] public float Time;

    /// <summary>Path below the animator's object; empty for that object itself.</summary>
    [Stored] public string Target = "";

    [Stored] public string Method = "";

    [Stored] public string Argument = "";
}
