using System;

namespace Orvex.LocalServer.Territories;

/// <summary>One fight for a territory, from its beginning to its end.</summary>
internal sealed record Takeover(Territory Territory, DateTime Starts, DateTime Ends)
{
    private const double BoostFrom = 2 / 3.0;

    public bool IsOn(DateTime now) => now >= Starts && now < Ends;

    /// <summary>In its last third everything counts twice.</summary>
    public bool IsBoosted(DateTime now) => IsOn(now) && PassedAt(now) >= BoostFrom;

    /// <summary>How much of all that somebody does evenly he has done by now, from 0 to 1.</summary>
    public double ProgressAt(DateTime now) => PassedAt(now) is var passed && passed < BoostFrom ? passed * 0.75 : BoostFrom * 0.75 + (passed - BoostFrom) * 1.5;

    private double PassedAt(DateTime now) => Math.Clamp((now - Starts) / (Ends - Starts), 0, 1);
}
