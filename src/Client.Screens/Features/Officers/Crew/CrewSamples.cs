using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.OfficerAssignment;

public sealed class OfficerAssignmentViewControllerSample : ScreenSample
{
    public override object Make() => OfficerAssignmentViewContext.CreateContext(Hub.App.Services.GetService<FleetService>().GetAllPlayerFleets().First(static fleet => fleet.HasShip));
}

public sealed class OfficerUpgradePopupViewControllerSample : ScreenSample
{
    public override object Make() => new OfficerDetailPoupContext { Officer = Hub.App.Services.GetService<InventoryService>().GetAvailableOfficers()[0] };
}
