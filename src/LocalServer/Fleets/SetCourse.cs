using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>Sends a fleet somewhere. The body also says what the client thinks that the way costs, but only the wish counts.</summary>
[Route("POST /game/{instance}/courses/set_fleet_warp_course")]
internal sealed class SetCourse(World world, FleetOrders orders, DeployedFleets fleets) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var wish = (TargetAction)call.Value<int>("target_action");
        var subject = call.Text("target_action_id");
        var target = new Spot(call.JsonBody["target_x"] == null ? 0 : call.Value<float>("target_x"), call.JsonBody["target_y"] == null ? 0 : call.Value<float>("target_y"));
        orders.Send(player, call.Value<long>("fleet_id"), call.Value<long[]>("client_warp_path"), call.Value<long>("target_node"), target, wish, subject, call.Value<bool>("is_instant_warp"));
        fleets.AddTo(reply, player);
    }
}
