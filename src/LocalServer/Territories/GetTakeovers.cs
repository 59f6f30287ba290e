using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

[Route("GET /game/{instance}/territory/get_all_territory_takeovers")]
internal sealed class GetTakeovers(World world, TerritoryMap map, TerritoryViews views) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.Add(EntityGroup.Types.Type.TerritoryAllTakeovers, new AllTerritoryTakeoversResponse
        {
            TerritoryTakeovers = { map.All.ToDictionary(territory => territory.Id, territory => views.Takeover(player.Instance, territory)) },
        });
}
