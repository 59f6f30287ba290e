using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.ServerTransfer;

/// <summary>Takes a player with all that he has to another server. It is done at once; players see it take a moment, as it does between real machines.</summary>
internal sealed class Moves(
    Worlds worlds, AccountBook accounts, Starbases starbases, DeployedFleets fleets, ResourceStock stock, ProfileBook profiles, Membership alliances, StaticTables tables, ServerClock clock)
{
    private const string Category = "server_transfer";
    private const int Finished = 231;
    private const int UnderWay = 331;
    private const int NotPossible = 432;

    private static readonly TimeSpan s_journey = TimeSpan.FromSeconds(4);

    private readonly ConcurrentDictionary<string, DateTime> _begun = new();

    public void Begin(Player player, int world)
    {
        if (player.Instance == world)
        {
            throw new Refusal(Finished, Category, "Server transfer has finished");
        }

        var level = profiles.Of(player).Level;
        if (worlds.All.All(known => known.Id != world) || accounts.PlayersOf(player.Master).Any(other => other.Instance == world) || fleets.Of(player.Id).Count > 0
            || tables.Get<StaticSyncServerTransferConfig>().ServerTransferConfig.Costs.FirstOrDefault(cost => level <= cost.MaxLevel) is not { } price)
        {
            throw new Refusal(NotPossible, Category, "There is no way to that server, or a fleet is away.");
        }

        stock.Pay(player, new Dictionary<long, long> { [price.ResourceId] = price.ResourceAmt });
        alliances.Vanish(player);
        starbases.Settle(accounts.MoveTo(player, world));
        _begun[player.Id] = clock.Now;
    }

    /// <summary>Says in the reply to a new session how far the player is.</summary>
    public void AddTo(JsonObject reply, Player player)
    {
        if (!_begun.TryGetValue(player.Id, out var begun))
        {
            return;
        }

        var share = (clock.Now - begun) / s_journey;
        if (share is < 0 or >= 1)
        {
            _begun.TryRemove(player.Id, out _);
            return;
        }

        reply["server_transfer"] = UnderWay;
        reply["server_transfer_progress"] = (int)(share * 100);
    }
}
