using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Control;

/// <summary>Gives a rank with a faction: just as many points as it asks for, also when that is fewer than before. Whoever hasn't met the faction has now seen one of its systems.</summary>
internal sealed class GiveStanding(ResourceStock stock, VisitedSystems visited, StarMap map, StaticTables tables) : Gift
{
    public override string Usage => "standing FACTION RANK";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var rank = int.Parse(words[1], CultureInfo.InvariantCulture);
        if (!tables.Get<StaticSyncFactionSpecsResponse>().FactionSpecs.TryGetValue(long.Parse(words[0], CultureInfo.InvariantCulture), out var faction) || rank < 0 || rank >= faction.Tiers.Count)
        {
            throw new FormatException();
        }

        if (!visited.Of(player).Any(system => system.Faction == faction.Id) && map.Systems.FirstOrDefault(system => system.Faction == faction.Id) is { } home)
        {
            visited.Visit(player, home.Id);
        }

        var wanted = rank == 0 ? faction.Tiers[0].UpperBound : faction.Tiers[rank].LowerBound;
        stock.Give(player, faction.ResourceId, wanted - stock.Of(player).GetValueOrDefault(faction.ResourceId));
    }

    public override void HandAll(Player player)
    {
    }
}
