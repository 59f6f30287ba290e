using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Galaxy;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>What comes to a star that players defend. Each victory makes it harder for whoever led, and the rewards larger.</summary>
/// <param name="Level">That a player needs.</param>
/// <param name="Fleets">Of each player.</param>
/// <param name="Countdown">Until the first wave comes by itself.</param>
/// <param name="Hull">What the place bears.</param>
/// <param name="Resource">What it costs to take part.</param>
internal sealed record WavePlan(long Id, StarSystem Star, int Level, int Players, int Fleets, TimeSpan Countdown, int Hull, long Resource, long Amount, IReadOnlyList<Wave> Waves)
{
    /// <summary>After so many victories it grows no more.</summary>
    public const int MostVictories = 20;

    private const int VictoriesForOneMore = 7;
    private const double RewardForAVictory = 0.08;

    /// <summary>What clients know the plan by, as each player is shown what awaits them.</summary>
    public long IdAfter(int victories) => Id * 100 + victories;

    public IReadOnlyList<Wave> WavesAfter(int victories) => [.. Waves.Select(wave => new Wave(
        [.. wave.Attackers.Select(some => some with { Level = some.Level + victories, Amount = some.Amount + victories / VictoriesForOneMore })],
        [.. wave.Rewards.Select(thing => thing with { Amount = (long)Math.Round(thing.Amount * (1 + victories * RewardForAVictory)) })]))];
}
