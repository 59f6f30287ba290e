using System;
using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Neighbours;

/// <summary>A row of content/server/neighbours.xml: somebody whom the server plays.</summary>
/// <param name="Once">The name under which older servers know the neighbour, or "".</param>
/// <param name="World">The server on which the neighbour lives.</param>
/// <param name="Level">The level on moving in.</param>
/// <param name="Manner">The way of talking: talk.xml has lines for each.</param>
/// <param name="Speaks">Another language than English, or "".</param>
/// <param name="Face">A portrait of cosmetic_specs.xml; 0 for a face of the neighbour's own.</param>
/// <param name="Alliance">The key of its row in people.csv; empty for neighbours without one, and for those who have a row there themselves.</param>
/// <param name="Leads">Whether the neighbour has begun the alliance.</param>
/// <param name="Hulls">The neighbour's ships, one to a drydock. Whoever has none lives at home.</param>
internal sealed record Neighbour(
    string Name, string Once, int World, int Level, long Home, string Manner, string Speaks, long Face, string Alliance, bool Leads, IReadOnlyList<long> Hulls, IReadOnlyList<IReadOnlyList<long>> Crews, long Tech)
{
    public static readonly string[] Manners = ["warm", "dry", "brisk", "keen"];

    private const int HighestLevel = 50;
    private const double FightsADay = 9;
    private const double StudiesOfFirstDay = 2;

    /// <summary>What the neighbour is like, for good.</summary>
    private readonly uint _temper = (uint)KeyHash.Of(Once == "" ? Name : Once);

    public string Master => Player.ServerMaster + (Once == "" ? Name : Once);

    /// <summary>How much the neighbour plays, from 5 to 8: a casual player has 6, a keen one 9.</summary>
    private int Diligence => Manner switch { "keen" => 8, "brisk" => 7, "warm" => 6, _ => 5 };

    /// <summary>How long the neighbour must have played for the first level. The cube of a player's level grows by the same each day.</summary>
    private double DaysBefore => Math.Pow((double)Level / Diligence, 3);

    public int LevelAfter(double days) => Math.Clamp((int)(Diligence * Math.Cbrt(DaysBefore + days)), Level, HighestLevel);

    /// <summary>All fights that the neighbour has had by then.</summary>
    public long FightsAfter(double days) => (long)(PlayedAfter(days) * FightsADay * Diligence / 8);

    /// <summary>All that the neighbour has carried home by then. Whoever lives at home has others to fly.</summary>
    public long FreightAfter(double days) => (long)(PlayedAfter(days) * (Level + 10) * 60);

    /// <summary>How many levels of research the neighbour has finished by then. Each takes longer than the one before.</summary>
    public int StudiesAfter(double days) => (int)(StudiesOfFirstDay * Math.Sqrt(PlayedAfter(days)));

    /// <summary>Whether a thing is among the quarter of all modules and projects that the neighbour cares for least.</summary>
    public bool Neglects(long thing) => thing % 4 == _temper % 4;

    /// <summary>How far the neighbour has got with a module that others have at this level.</summary>
    public int OwnLevelOf(long module, int level) => Neglects(module) ? Math.Max(1, (int)(level * (60 + _temper / 4 % 31) / 100)) : level;

    /// <summary>How much of what is ranked the neighbour has done by then. Most fights are against hostiles, and one of six is lost.</summary>
    public long DoneAfter(string deed, double days) => deed switch
    {
        Deeds.BattlesWon => FightsAfter(days) - FightsAfter(days) / 6,
        Deeds.BattlesLost => FightsAfter(days) / 6,
        Deeds.HostilesBeaten => FightsAfter(days) * 2 / 3,
        Deeds.ChallengeRank => FightsAfter(days) * 3 / 2,
        Deeds.FreightHome => FreightAfter(days),
        _ => 0,
    };

    /// <summary>In days. Some do more than others, and all do more on some days than on others, so their order in a ranking changes.</summary>
    private double PlayedAfter(double days)
    {
        var (since, mood) = (Math.Max(0, DaysBefore + days), _temper % 100);
        return (since + 0.8 * (Math.Sin(0.7 * since + mood) - Math.Sin(mood))) * (0.7 + _temper % 61 / 100.0);
    }
}
