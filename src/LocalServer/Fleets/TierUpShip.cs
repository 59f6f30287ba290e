using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/fleet/tier_up_ship")]
internal sealed class TierUpShip(World world, TierUps tierUps) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => tierUps.Start(player, call.Value<long>("ship_id"), call.Value<bool>("instant"));
}
