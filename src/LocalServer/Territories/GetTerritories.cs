using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

[Route("GET /game/{instance}/territory/static_data")]
internal sealed class GetTerritories(World world, TerritoryMap map) : GameHandler(world)
{
    private const int OverlayKey = 1;
    private const int ArtKey = 2;

    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(EntityGroup.Types.Type.TerritoryStaticData, new TerritoriesStaticDataResponse
    {
        Territories = { map.All.ToDictionary(territory => territory.Id, Describe) },
        Services = { map.Services.Values.ToDictionary(service => service.Id, Describe) },
    });

    private static TerritoryServiceSpec Describe(TerritoryService service) => new()
    {
        Id = service.Id, IdRefs = new IdRefs { LocaId = service.Id, ArtId = service.Id }, Rarity = service.Rarity, Costs = { service.Price.ToDictionary() },
        ServiceConfig = { [(int)ServicePerkType.BuffId] = service.Buff.ToString(CultureInfo.InvariantCulture) },
    };

    private Messages.GameServer.Territory Describe(Territory territory) => new()
    {
        TerritoryId = territory.Id, Tier = territory.Tier, NodeIds = { territory.Systems }, Neighbors = { territory.Neighbours },
        Metadata = { [OverlayKey] = territory.Overlay, [ArtKey] = territory.Art },
        TakeoverPeriods =
        {
            territory.Windows.Select(window => new TerritoryTakeoverPeriod
            {
                Weekday = window.Weekday, StartHour = window.Hour, Duration = window.Minutes, JoinCosts = { map.PriceOf(territory).ToDictionary() },
            }),
        },
    };
}
