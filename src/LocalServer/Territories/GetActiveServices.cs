using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/get_active_services")]
internal sealed class GetActiveServices(World world, Membership members, Takeovers takeovers, TerritoryServices services) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(EntityGroup.Types.Type.TerritoryActiveServices, new ActiveTerritoryServicesResponse
    {
        ActiveServices = { (player.IsAway ? [] : takeovers.Owned(members.Own(player).Alliance)).ToDictionary(territory => territory.Id, territory => Describe(player.Instance, territory)) },
    });

    private ActiveTerritoryService Describe(int instance, Territory territory) => new()
    {
        TerritoryId = territory.Id, Services = { services.Active(instance, territory).Select(static service => new ActiveTerritoryServiceItem { ServiceId = service }) },
    };
}
