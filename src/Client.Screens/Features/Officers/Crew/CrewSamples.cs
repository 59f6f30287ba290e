using System.Linq;

namespace Vantro.Orvex.OfficerAssignment;

public sealed class OfficerAssignmentViewControllerSample : ScreenSample
{
    public override object Make() => OfficerAssignmentViewContext.CreateContext(OrvexApp.Service<FleetService>().GetAllPlayerFleets().First(static fleet => fleet.HasShip));
}

public sealed class OfficerUpgradePopupViewControllerSample : ScreenSample
{
    public override object Make() => new OfficerDetailPoupContext { Officer = OrvexApp.Service<InventoryService>().GetAvailableOfficers()[0] };
}
