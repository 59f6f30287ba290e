using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/get_territory_owner")]
internal sealed class GetOwner(World world, TerritoryMap map, TerritoryViews views) : TerritoryHandler(world, map)
{
    protected override void Handle(Call call, Player player, Territory territory, GameReply reply) =>
        reply.Add(EntityGroup.Types.Type.TerritoryOwner, new TerritoryOwnerResponse { TerritoryOwner = views.Owner(player.Instance, territory) });
}
