using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/courses/tow_fleet")]
internal sealed class TowFleet(World world, FleetOrders orders, DeployedFleets fleets) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        orders.Tow(player, call.Value<long>("towed_fleet_id"), call.Value<long>("towing_fleet_id"), call.Value<long[]>("client_tow_path"));
        fleets.AddTo(reply, player);
    }
}
