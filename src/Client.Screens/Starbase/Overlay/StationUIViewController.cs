using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Starbase;

/// <summary>What lies over the player's own station.</summary>
public class StationUIViewController : StationUIViewControllerBase<ModuleDataContext>
{
    static StarbaseManager Station => StarbaseManager.Instance;

    protected override void AboutToShow()
    {
        if (Station == null)
            return;

        if (_viewportClipper != null)
            _viewportClipper.Enabled = Station.CurrentStarbaseModuleSection == StarbaseModuleSection.EXTERIOR;
        base.AboutToShow();
        Hear(ref Station.OnModuleVisualDataUpdatedEvent, OnModuleVisualDataUpdated);
        Hear(ref Station.OnWarehouseFullEvent, ShowWarehouseFullPopUp);
        Hear(ref Station.OnHarvestedEvent, ShowHarvest);
    }

    protected override void UpdateCurrentModuleVisualDatas() => _currentModuleList =
        Station.CurrentStarbaseModuleSection == StarbaseModuleSection.INTERIOR ? Station.InteriorModules : Station.ExteriorModules;
}
