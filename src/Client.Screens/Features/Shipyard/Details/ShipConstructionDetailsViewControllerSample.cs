using Vantro.Client.Core;
using Vantro.Client.UI;

namespace Vantro.Orvex.ShipConstruction;

public class ShipConstructionDetailsViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var hull = new ShipConstructionDetailsInventoryItem(Hub.ShipConstructionManager.GetAllHullBlueprints(true, false, false)[1]);
        hull.SetSyntheticFleet();
        return hull;
    }
}
