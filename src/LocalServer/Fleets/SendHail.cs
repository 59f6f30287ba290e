using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Fleets;

/// <summary>A greeting that all see who look at the system.</summary>
[Route("POST /game/{instance}/hailing_frequencies/send")]
internal sealed class SendHail(World world, FleetOrders orders, GamePush push) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var fleet = orders.Deployed(player, call.Value<long>("fleet_id"));
        var greeting = call.Value<long>("hailing_frequency_id");
        push.PublishSystem(fleet.Instance, fleet.System, "hailing_frequencies:send", () => new JsonObject
        {
            ["target_id"] = fleet.Id, ["hf_id"] = greeting, ["hf_timestamp"] = WireTime.Write(World.Clock.Now),
        });
    }
}
