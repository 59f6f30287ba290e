using System;
using System.Collections.Generic;

namespace Orvex.LocalServer.Fleets;

/// <param name="Damage">Taken from the hull. It stays until a repair.</param>
/// <param name="ShieldDamage">At the time <paramref name="Changed"/>; shields fill up by themselves.</param>
internal sealed record Ship(long Id, string Owner, long Fleet, long Hull, int Tier, int Level, double Damage, double ShieldDamage, DateTime Changed)
{
    public const long NoTechSlot = -1;

    /// <summary>The ids of its parts by slot, with spaces between. Empty for those that the hull comes with.</summary>
    public string Parts { get; init; } = "";

    /// <summary>What the defence grid of a station adds to the shield of its guns.</summary>
    public long Grid { get; init; }

    /// <summary>The forbidden tech that it carries, 0 for none.</summary>
    public long Tech { get; init; } = NoTechSlot;

    /// <summary>Whether it was a star that destroyed it. No longer true once it is mended.</summary>
    public bool IsBurnt { get; init; }

    /// <summary>What it has learnt since its last level.</summary>
    public long Experience { get; init; }

    /// <summary>The cosmetic in each slot.</summary>
    public Dictionary<int, long> Looks { get; init; } = [];
}
