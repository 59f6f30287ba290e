using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/courses/cancel_warp_charge")]
internal sealed class CancelWarpCharge(World world, FleetOrders orders, DeployedFleets fleets) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        orders.CancelWarp(player, call.Value<long>("fleet_id"));
        fleets.AddTo(reply, player);
    }
}
