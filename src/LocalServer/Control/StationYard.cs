using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Control;

/// <summary>Saves the wait for what an alliance builds together.</summary>
internal sealed class StationYard(
    AccountBook accounts, AllianceBook alliances, AllianceStations stations, AllianceWorks works, AllianceProducers producers, AllianceMoves moves, Bank bank, StarbaseModules modules, StarMap map) : Command
{
    private const long Plenty = 100_000;

    public override string Usage => "yard bank|finish|grow LEVEL|move STAR|recall - for the common station of each player's alliance: fills the bank, finishes what is being built, "
        + "raises all modules, or brings it elsewhere";

    public override string Run(ReadOnlySpan<string> words)
    {
        var order = words.ToArray();
        return string.Join('\n', accounts.People().Where(player => alliances.Of(player.Id) != null).DistinctBy(player => alliances.Of(player.Id)).Select(player => $"{alliances.Of(player.Id)!.Name}: {Do(player, order)}"));
    }

    private string Do(Player player, string[] order)
    {
        var alliance = alliances.Of(player.Id)!;
        try
        {
            switch (order[0])
            {
                case "bank":
                    bank.Put(alliance, new long[] { 2, 3, 4 }.ToDictionary(static resource => resource, static _ => Plenty));
                    return "the bank is full";
                case "finish":
                    works.Jobs(alliance.Id).ForEach(job => works.Finish(job.Job));
                    return "nothing is being built any more";
                case "grow":
                    Grow(player, alliance, int.Parse(order[1], CultureInfo.InvariantCulture));
                    return "it has grown";
                case "move":
                    moves.Tow(alliance, map.Find(long.Parse(order[1], CultureInfo.InvariantCulture)) ?? throw new FormatException());
                    return "it lies elsewhere";
                case "recall":
                    moves.Recall(player);
                    return "it lies nowhere";
                default:
                    throw new FormatException();
            }
        }
        catch (Refusal refusal)
        {
            return refusal.Message;
        }
    }

    private void Grow(Player player, Alliance alliance, int level)
    {
        if (stations.LevelOf(alliance.Id, AllianceStations.Keel) == 0)
        {
            moves.MoorFirst(player, alliance);
        }

        producers.Change(alliance, () =>
        {
            foreach (var (id, spec) in modules.Specs.Where(static spec => spec.Key >= AllianceStations.Keel))
            {
                stations.SetLevel(alliance, id, Math.Clamp(level, 1, spec.Levels.Count));
            }
        });
    }
}
