namespace Orvex.LocalServer.Galaxy;

/// <summary>A way out of a system; the way back is a lane of its own.</summary>
/// <param name="Mission">Has to be completed before the lane opens; 0 for none.</param>
/// <param name="TollResource">What a passage costs; 0 for nothing.</param>
internal sealed record Lane(long To, int Distance, bool Highway, long Mission, long TollResource, long TollAmount)
{
    /// <summary>Open to everybody, for nothing.</summary>
    public bool IsFree => !Highway && Mission == 0 && TollResource == 0;
}
