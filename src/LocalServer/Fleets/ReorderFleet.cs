using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/courses/reorder_fleet")]
internal sealed class ReorderFleet(World world, FleetOrders orders, Ships ships, DeployedFleets fleets) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var fleet = orders.Deployed(player, call.Value<long>("fleet_id"));
        var layout = call.Value<long[]>("ship_layout");
        if (!ships.In(fleet.Id).Select(ship => ship.Id).Order().SequenceEqual(layout.Order()))
        {
            throw Refusal.Malformed("A layout holds each ship of the fleet once.");
        }

        ships.Arrange(layout);
        fleets.Save(fleet);
        fleets.AddTo(reply, player);
    }
}
