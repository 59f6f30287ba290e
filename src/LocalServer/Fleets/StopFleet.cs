using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/courses/emergency_stop_warp")]
internal sealed class StopFleet(World world, FleetOrders orders, DeployedFleets fleets) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        orders.Stop(player, call.Value<long>("fleet_id"));
        fleets.AddTo(reply, player);
    }
}
