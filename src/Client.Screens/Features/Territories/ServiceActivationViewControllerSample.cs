namespace Vantro.Orvex.TerritoryCapture;

public sealed class ServiceActivationViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var services = Hub.App.Services;
        var service = new TerritoryCaptureServiceData
        {
            Spec = new TerritoryServiceSpec
            {
                Id = 9101, IdRefs = new IdRefs { LocaId = 9101, ArtId = 9101 }, Rarity = Rarity.Uncommon,
                ServiceConfig = { [(int)ServicePerkType.BuffId] = "31001" }, Costs = { [2] = 1500, [3] = 400 }
            }
        };
        service.ResolveReferences(services.GetService<BuffService>(), services.GetService<ResourcesService>(), services.GetService<SpecService>(),
            services.GetService<InventoryService>(), services.GetService<AllianceServerService>());
        service.TerritoryServiceStatus = TerritoryServiceStatus.Available;
        return new ServicesContext(null, null, service);
    }
}
