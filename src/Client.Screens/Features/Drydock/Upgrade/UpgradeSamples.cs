namespace Vantro.Orvex.ShipManagement;

public class ShipManagementUpgradeViewControllerSample : ScreenSample
{
    public override object Make() => new ShipUpgradeContext(FleetsManager.Instance) { CurrentFleet = OrvexApp.Service<FleetService>().GetAllPlayerFleets()[0] };
}

public sealed class ShipActionViewControllerSample : ShipManagementUpgradeViewControllerSample;

public sealed class ShipComponentUpgradeViewControllerSample : ShipManagementUpgradeViewControllerSample
{
    public override object Make()
    {
        var context = (ShipUpgradeContext)base.Make();
        var (fleets, specs, ship) = (OrvexApp.Service<FleetService>(), OrvexApp.Service<SpecService>(), context.CurrentShip!);
        var part = ship.Components![0]!;
        context.CurrentComponent = new ComponentUpgradeContext
        {
            Spec = part, Ship = ship, UpgradeSpec = specs.SearchForSpec(part.UpgradeIds[0]), UpgradeCost = fleets.GetBlueprintCosts(ship, specs.GetBlueprintSpecByOutputId(part.UpgradeIds[0]), false)
        };
        return context;
    }
}
