using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Fleets;

/// <summary>Sells a ship the experience that it lacks for its next level.</summary>
[Route("POST /game/{instance}/fleet/instant_ship_level")]
internal sealed class LevelUpShip(World world, StaticTables tables, Ships ships, ShipLevels levels, ResourceStock stock) : GameHandler(world)
{
    private readonly long _currency = tables.Get<StaticSyncFleetConfResponse>().FleetConfig.XpResourceId;

    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var ship = ships.AtHome(player, call.Value<long>("ship_id"));
        var lacking = levels.LackingForNext(ship) ?? throw HomeRefused.AtItsBest();
        stock.Pay(player, new Dictionary<long, long> { [_currency] = lacking });
        ships.Improve(ship, ship with { Level = ship.Level + 1, Experience = 0 });
    }
}
