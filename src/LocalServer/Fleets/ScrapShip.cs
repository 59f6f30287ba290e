using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/scrapyard/scrap_ship")]
internal sealed class ScrapShip(World world, Scrapyard scrapyard) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => scrapyard.Start(player, call.Value<long>("ship_id"));
}
