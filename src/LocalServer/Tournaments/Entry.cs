using System;

namespace Orvex.LocalServer.Tournaments;

/// <summary>How a player stands in a round of an event: points, and what was claimed.</summary>
/// <param name="Reached">When the last points came: of two with as many the earlier one is ahead.</param>
/// <param name="Claimed">The last prize that was taken, counted from 0; below it none.</param>
internal sealed record Entry(string Player, double Points, DateTime Reached, int Claimed)
{
    public const int NothingClaimed = -1;
}
