using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Starbase.UI;

public class ModuleConstructionViewControllerSample : ScreenSample
{
    public override object Make() =>
        new ModuleDataContext(StarbaseManager.Instance, OrvexApp.Service<StarbaseService>().GetModuleData(ModuleIDConsts.ShipyardModuleId));
}
