/*
 * Orders a hull that the player doesn't own yet. It checks neither price nor requirements itself,
 * but goes down its list until the shipyard accepts one.
 */
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Builds one ship of each kind: at first a cheap one that mines, later the best there is.</summary>
sealed class BuildsShips : IHabit
{
    const long Miner = 4;

    public Source Source => Source.Flying;

    public bool Do(Commander commander)
    {
        var (ships, hulls) = (commander.Get<Ships>(), commander.Get<StaticTables>().Get<StaticSyncHullSpecsResponse>().HullSpecs);
        var owned = ships.AllOf(commander.Player).Select(id => ships.Find(commander.Player, id)!.Hull).ToList();
        // Hull 4 comes first only while exactly one ship is owned; apart from that the highest
        // HullHp wins. Hulls that can't go beyond tier 1 are left out.
        return hulls.Values.Where(hull => hull.TierMax > 1 && !owned.Contains(hull.Id)).OrderByDescending(hull => owned.Count == 1 && hull.Id == Miner).ThenByDescending(static hull => hull.HullHp)
            .Any(hull =>
            {
                if (!commander.Try(() => commander.Get<Shipyard>().Build(commander.Player, hull.Id, atOnce: false)))
                    return false;
                commander.Tell(hull.Name);
                return true;
            });
    }
}
