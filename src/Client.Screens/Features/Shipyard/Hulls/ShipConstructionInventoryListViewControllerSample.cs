using System;

namespace Vantro.Orvex.ShipConstruction;

public class ShipConstructionInventoryListViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var hulls = ShipConstructionInventorySectionContext.GenerateShipConstructionContext(null, 8, null);
        hulls.UpdateInventoryList(Hub.ShipConstructionManager.GetAllHullBlueprints(true, true, true), DateTime.MaxValue);
        return hulls;
    }
}
