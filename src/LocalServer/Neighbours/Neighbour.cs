using System;
using System.Collections.Generic;
using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Neighbours;

/// <summary>A row of content/server/neighbours.xml: somebody whom the server plays.</summary>
/// <param name="Level">When he moves in.</param>
/// <param name="Manner">How he talks: talk.xml has lines for each.</param>
/// <param name="Speaks">Another language than English, or "".</param>
/// <param name="Face">The portrait that he wears (cosmetic_specs.xml); 0 for his own.</param>
/// <param name="Alliance">The key of its row in people.csv; empty for who has none, and for who has a row there himself.</param>
/// <param name="Hulls">His ships, one to a drydock. Who has none lives at home.</param>
internal sealed record Neighbour(
    string Name, int Level, long Home, string Manner, string Speaks, long Face, string Alliance, IReadOnlyList<long> Hulls, IReadOnlyList<IReadOnlyList<long>> Crews, long Tech)
{
    private const int HighestLevel = 50;
    private const double FightsADay = 9;

    public string Master => Player.ServerMaster + Name;

    /// <summary>How much he plays, from 5 to 8: a casual player has 6, a keen one 9.</summary>
    private int Diligence => Manner switch { "keen" => 8, "brisk" => 7, "warm" => 6, _ => 5 };

    /// <summary>So long he must have played for his first level. The cube of a player's level grows by the same each day.</summary>
    private double DaysBefore => Math.Pow((double)Level / Diligence, 3);

    public int LevelAfter(double days) => Math.Clamp((int)(Diligence * Math.Cbrt(DaysBefore + days)), Level, HighestLevel);

    /// <summary>All fights that he has had by then.</summary>
    public long FightsAfter(double days) => (long)((DaysBefore + days) * FightsADay * Diligence / 8);

    /// <summary>All that he has carried home by then. Who lives at home has others fly for him.</summary>
    public long FreightAfter(double days) => (long)((DaysBefore + days) * (Level + 10) * 60);
}
