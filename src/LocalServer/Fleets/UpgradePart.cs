using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/fleet/upgrade_ship_component")]
internal sealed class UpgradePart(World world, Fitting fitting) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        fitting.Improve(player, call.Value<long>("ship_id"), call.Value<int>("slot_index"), call.Value<long>("upgrade_to_component_id"));
}
