using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

[Route("GET /game/{instance}/territory/get_all_territory_owners")]
internal sealed class GetOwners(World world, TerritoryMap map, TerritoryViews views) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.Add(EntityGroup.Types.Type.TerritoryAllOwners, new AllTerritoryOwnersResponse
        {
            TerritoryOwners = { map.All.ToDictionary(territory => territory.Id, territory => views.Owner(player.Instance, territory)) },
        });
}
