namespace Orvex.LocalServer.Events;

/// <summary>A row of a ranking.</summary>
/// <param name="Id">Of a player or an alliance.</param>
/// <param name="Place">From 1 on.</param>
internal sealed record Standing(string Id, int Instance, int Place, double Points)
{
    /// <summary>How many places he has gained since the day began; below 0 he has fallen.</summary>
    public int Risen { get; init; }
}
