namespace Orvex.LocalServer.Officers;

/// <summary>An officer of one player.</summary>
/// <param name="Level">0 for an officer who hasn't joined yet.</param>
/// <param name="Rank">From 1 on.</param>
/// <param name="Shards">All that were ever found. Ranks ask for them and use none up.</param>
/// <param name="Fleet">0 for somebody without a ship.</param>
/// <param name="Seat">The captain's is 0, those of the bridge 1 and 2, the others are below deck.</param>
/// <param name="Task">What the officer is away for, or 0.</param>
internal sealed record Recruit(long Id, int Level, int Rank, long Shards, long Fleet, int Seat, long Task)
{
    public bool IsFree => Level > 0 && Fleet == 0 && Task == 0;
}
