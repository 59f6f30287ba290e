namespace Orvex.LocalServer.Tournaments;

/// <summary>A row of a ranking.</summary>
/// <param name="Id">Of a player or an alliance.</param>
/// <param name="Place">From 1 on.</param>
internal sealed record Standing(string Id, int Instance, int Place, double Points)
{
    /// <summary>How many places the row has gained since the day began; below 0 it has fallen.</summary>
    public int Risen { get; init; }
}
