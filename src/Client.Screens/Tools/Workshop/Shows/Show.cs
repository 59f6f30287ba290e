using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>One of the things on a <see cref="ShowSheet"/>.</summary>
public sealed class Show : Behaviour
{
    [Stored] string words = "";

    /// <summary>What there is to see.</summary>
    public string Words => words;
}
