using System;
using Orvex.LocalServer.Galaxy;

namespace Orvex.LocalServer.Mining;

/// <summary>A place for one fleet at a mine, or at something that can be captured.</summary>
/// <param name="Place">The body that it belongs to.</param>
/// <param name="Stock">What it still holds when nobody mines.</param>
/// <param name="Rate">What a ship without a bonus gets in an hour.</param>
/// <param name="Grade">That of the special part which a ship needs.</param>
/// <param name="Fleet">Who is there, or 0.</param>
/// <param name="Since">When the fleet came.</param>
/// <param name="Collectable">What it can take before the hold is full or the stock at its end.</param>
/// <param name="Bonus">That of the ship; 1 for none.</param>
/// <param name="IsFought">The fleet defends its place, and mines nothing.</param>
internal sealed record DockingPoint(
    long Id, long System, Body Place, int Index, long Resource, long Stock, long Rate, int Grade, bool IsMine, string Owner, long Fleet, DateTime Since,
    long Collectable, double Bonus, bool IsFought = false)
{
    private static readonly TimeSpan s_watch = TimeSpan.FromMinutes(25);

    public bool IsFree => Fleet == 0;

    /// <summary>What the fleet has taken until <paramref name="time"/>.</summary>
    public long MinedBy(DateTime time) =>
        IsFree || !IsMine ? 0 : Math.Clamp((long)((time - Since).TotalSeconds * Rate / 3600 * Bonus), 0, Collectable);

    /// <summary>Whether nothing is left at <see cref="FullAt"/>, as the fleet has room for all.</summary>
    public bool IsEmptied => Collectable >= Stock;

    /// <summary>When the fleet has all that it can take. At a relay it is enough after a while.</summary>
    public DateTime FullAt => IsMine ? TimeOf(Collectable) : Since + s_watch;

    /// <summary>When the fleet has taken so much, if there is room for it.</summary>
    public DateTime TimeOf(long amount) => Since.AddSeconds(Rate == 0 ? 0 : Math.Ceiling(amount / (Rate / 3600.0 * Bonus)));
}
