using System;
using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Starbase;

/// <summary>Moves the station to another system, with all fleets on board. Others may wait there already, or fly about where they are.</summary>
[Route("POST /game/{instance}/starbase/relocate")]
internal sealed class Relocate(World world, StarMap map, Starbases starbases, DeployedFleets fleets, BattleBook battles, ResourceStock stock, AllianceMoves moves,
    Takeovers takeovers, VisitedSystems visited, ArmadaDesk armadas, StaticTables tables)
    : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        // The client names a planet, or the star.
        var node = call.Value<long>("node_id");
        if (AllianceStations.IsMeant(call))
        {
            if (node == AllianceStations.Recalled)
            {
                moves.Recall(player);
            }
            else
            {
                moves.Move(player, node);
            }

            return;
        }

        var config = tables.Get<StaticSyncStarbaseConfResponse>().StarbaseConfig;
        var system = map.FindBody(node).System?.Id ?? node;
        if (!starbases.HasRoomIn(player.Instance, system))
        {
            throw HomeRefused.NoRoom();
        }

        if (!takeovers.MayLiveIn(player, system))
        {
            throw TerritoryRefused.NotYours();
        }

        if (starbases.LastMove(player) + TimeSpan.FromSeconds(config.RelocationCooldownSeconds) > World.Clock.Now)
        {
            throw HomeRefused.NotYet();
        }

        if (battles.IsBesieged(player.Id))
        {
            throw HomeRefused.UnderAttack();
        }

        if (fleets.Of(player.Id).Exists(fleet => fleet.System != system && fleet.Course is not { IsWarp: false }))
        {
            throw HomeRefused.FleetsAway();
        }

        stock.Pay(player, new Dictionary<long, long> { [config.RelocationResourceId] = config.RelocationCost });
        var left = starbases.HomeSystem(player);
        starbases.Move(player, system);
        // The player has lived there, and never had to fly there.
        visited.Visit(player, left);
        armadas.LoseTarget(player.Instance, player.Id, ArmadaAttackState.DisbandedTargetRelocated);
    }
}
