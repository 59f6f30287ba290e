namespace Vantro.Orvex.ShipConstruction;

public class ShipConstructionDetailsViewControllerSample : ScreenSample
{
    // Its page has the most to say.
    const int Bulwark = 2;

    public override object Make()
    {
        var hull = new ShipConstructionDetailsInventoryItem(Hub.ShipConstructionManager.GetAllHullBlueprints(true, false, false)[Bulwark]);
        hull.SetSyntheticFleet();
        return hull;
    }
}
