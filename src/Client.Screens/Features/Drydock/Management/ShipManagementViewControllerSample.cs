namespace Vantro.Orvex.ShipManagement;

public sealed class ShipManagementViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var fleets = OrvexApp.Service<FleetService>().GetAllPlayerFleets();
        return new ShipManagementViewContext { CurrentFleet = fleets[0], FleetList = fleets };
    }
}
