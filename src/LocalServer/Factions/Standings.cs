using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Factions;

/// <summary>What each faction thinks of a player. It follows from the player's points with the faction, which are a resource.</summary>
internal sealed class Standings(ResourceStock stock, VisitedSystems visited, StaticTables tables) : IPlayerState
{
    private readonly StaticSyncFactionSpecsResponse _specs = tables.Get<StaticSyncFactionSpecsResponse>();

    public void AddTo(GameReply reply, Player player)
    {
        var (owned, met) = (stock.Of(player), visited.Of(player).Select(system => system.Faction).ToHashSet());
        reply.Json["faction_standing"] = _specs.FactionSpecs.Values.ToJsonMap(faction => faction.Id, faction => new JsonObject
        {
            ["is_discovered"] = met.Contains(faction.Id),
            ["standing"] = TierAt(faction, owned.GetValueOrDefault(faction.ResourceId)),
        });
    }

    /// <summary>Finds the tier, from 0 on, which is that of a foe.</summary>
    public int TierOf(Player player, long faction) => _specs.FactionSpecs.TryGetValue(faction, out var spec) ? TierAt(spec, stock.Of(player).GetValueOrDefault(spec.ResourceId)) : 0;

    private static int TierAt(FactionSpec faction, long points) => Math.Max(0, faction.Tiers.ToList().FindLastIndex(tier => tier.LowerBound <= points));
}
