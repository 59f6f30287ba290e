using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/courses/recall_fleet_warp")]
internal sealed class RecallFleet(World world, FleetOrders orders, DeployedFleets fleets) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        orders.Recall(player, call.Value<long>("fleet_id"), call.Value<long[]>("client_warp_path"), call.Value<bool>("is_instant_warp"));
        fleets.AddTo(reply, player);
    }
}
