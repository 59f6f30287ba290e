/*
 * Makes contexts for three screens out of the player's live data, through the same manager calls
 * that the game uses, so the manager, fleets and inventory must be there first.
 */
using System.Linq;
using Vantro.Client.UI;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Inventories;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.ForbiddenTechs;

public class ForbiddenTechManagementViewControllerSample : ScreenSample
{
    public override object Make() => ForbiddenTechManager.Instance.GetManagementSectionContext(FleetsManager.Instance.GetSelectedFleetData());
}

public class ForbiddenTechShowcaseViewControllerSample : ScreenSample
{
    public override object Make() => ForbiddenTechManager.Instance.GetShowcaseSectionContext(InventoryManager.Instance.GetInventory(InventoryId.ForbiddenTech)?.Items.LastOrDefault());
}

public class ForbiddenTechDetailsPopupViewControllerSample : ScreenSample
{
    /// <summary>
    /// The result can still be null, despite the "!": with an empty inventory, or when the first
    /// item has no tech or spec.
    /// </summary>
    public override object Make() =>
        ForbiddenTechManager.Instance.CreateForbiddenTechDetailsPopUpContext(InventoryManager.Instance.GetInventory(InventoryId.ForbiddenTech)?.Items.FirstOrDefault()?.ForbiddenTech)!;
}
