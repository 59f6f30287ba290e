using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Hails;

[Route("POST /game/{instance}/hailing_frequencies/send")]
internal sealed class SendHail(World world, FleetOrders orders, Greetings greetings) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var fleet = orders.Deployed(player, call.Value<long>("target_id"));
        greetings.Send(player, fleet, call.Value<long>("hf_id"));
        greetings.ExpectAnswer(fleet);
    }
}
