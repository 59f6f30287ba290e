namespace Orvex.LocalServer.Tournaments;

/// <summary>What brings points in an event.</summary>
/// <param name="For">The deed.</param>
/// <param name="Points">For one.</param>
/// <param name="IsByLevel">They count for each level of what was beaten, built or worked out.</param>
/// <param name="From">The lowest level that counts.</param>
/// <param name="Resource">The one that has to be earned.</param>
/// <param name="IsAbroad">It counts only on the rival's server.</param>
internal sealed record PointRule(Deed For, double Points, bool IsByLevel, int From, long Resource, bool IsAbroad)
{
    /// <param name="count">How often it was done.</param>
    /// <param name="level">Of what it was done to.</param>
    public double Worth(double count, int level) => level >= From ? Points * count * (IsByLevel ? level : 1) : 0;
}
