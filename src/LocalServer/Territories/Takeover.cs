using System;

namespace Orvex.LocalServer.Territories;

/// <summary>One fight for a territory, from its beginning to its end.</summary>
internal sealed record Takeover(Territory Territory, DateTime Starts, DateTime Ends)
{
    private const double BoostFrom = 2 / 3.0;

    /// <summary>How fast somebody gets on who does the same all the time, until everything counts twice.</summary>
    private const double Pace = 0.75;

    public bool IsOn(DateTime now) => now >= Starts && now < Ends;

    /// <summary>In its last third everything counts twice.</summary>
    public bool IsBoosted(DateTime now) => IsOn(now) && PassedAt(now) >= BoostFrom;

    /// <summary>How much of an even effort somebody has made by now, from 0 to 1.</summary>
    public double ProgressAt(DateTime now) => PassedAt(now) is var passed && passed < BoostFrom ? passed * Pace : BoostFrom * Pace + (passed - BoostFrom) * 2 * Pace;

    /// <param name="from">Nothing counts before the fight begins.</param>
    /// <param name="to">Nothing counts after its end.</param>
    /// <param name="points">What a minute brings until everything counts twice.</param>
    public double Earned(DateTime from, DateTime to, double points) => points * (Ends - Starts).TotalMinutes / Pace * Math.Max(0, ProgressAt(to) - ProgressAt(from));

    private double PassedAt(DateTime now) => Math.Clamp((now - Starts) / (Ends - Starts), 0, 1);
}
