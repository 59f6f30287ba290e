using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/fleet/build")]
internal sealed class BuildShip(World world, Shipyard shipyard) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => shipyard.Build(player, call.Value<long>("hull_id"), call.Value<bool>("instant"));
}
