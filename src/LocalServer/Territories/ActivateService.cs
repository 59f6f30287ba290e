using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/activate_service")]
internal sealed class ActivateService(World world, TerritoryMap map, TerritoryServices services) : TerritoryHandler(world, map)
{
    protected override void Handle(Call call, Player player, Territory territory, GameReply reply) =>
        services.Activate(player, territory, call.Value<long>("service_id"));
}
