namespace Vantro.Client.Tools;

/// <summary>A thing on a <see cref="ShowSheet"/>.</summary>
public sealed class Show : Behaviour
{
    [Stored] string words = "";

    /// <summary>What there is to see.</summary>
    public string Words => words;
}
