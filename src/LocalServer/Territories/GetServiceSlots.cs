using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/get_service_slots")]
internal sealed class GetServiceSlots(World world, TerritoryMap map, TerritoryServices services) : TerritoryHandler(world, map)
{
    protected override void Handle(Call call, Player player, Territory territory, GameReply reply) =>
        reply.Add(EntityGroup.Types.Type.TerritoryServiceSlots, new TerritoryServiceSlotsResponse
        {
            TerritoryId = territory.Id,
            TerritoryServiceSlots = { services.SlotsFor(player, territory).Select(static slot => new TerritoryServiceSlot { AvailableService = slot.Now, UpcomingService = slot.Next }) },
        });
}
