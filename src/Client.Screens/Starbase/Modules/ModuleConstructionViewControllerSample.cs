using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase.UI;

public class ModuleConstructionViewControllerSample : ScreenSample
{
    public override object Make() =>
        new ModuleDataContext(StarbaseManager.Instance, OrvexApp.Service<StarbaseService>().GetModuleData(ModuleIDConsts.ShipyardModuleId));
}
