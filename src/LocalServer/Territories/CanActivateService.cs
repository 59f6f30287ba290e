using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/can_activate_service")]
internal sealed class CanActivateService(World world, TerritoryMap map, TerritoryServices services) : TerritoryHandler(world, map)
{
    protected override void Handle(Call call, Player player, Territory territory, GameReply reply)
    {
        var whyNot = services.Check(player, territory, call.Value<long>("service_id"));
        reply.Add(EntityGroup.Types.Type.TerritoryCanActivateService, new CanActivateTerritoryServiceResponse { CanActivateService = whyNot == null, Reason = whyNot ?? default });
    }
}
