using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Starbase;

/// <summary>Over the player's own station.</summary>
public class StationUIViewController : StationUIViewControllerBase<ModuleDataContext>
{
    protected override void AboutToShow()
    {
        if (StarbaseManager.Instance == null)
            return;

        if (_viewportClipper != null)
            _viewportClipper.Enabled = StarbaseManager.Instance.CurrentStarbaseModuleSection == StarbaseModuleSection.EXTERIOR;
        base.AboutToShow();
        StarbaseManager.Instance.OnModuleVisualDataUpdatedEvent -= OnModuleVisualDataUpdated;
        StarbaseManager.Instance.OnModuleVisualDataUpdatedEvent += OnModuleVisualDataUpdated;
        StarbaseManager.Instance.OnWarehouseFullEvent -= ShowWarehouseFullPopUp;
        StarbaseManager.Instance.OnWarehouseFullEvent += ShowWarehouseFullPopUp;
        StarbaseManager.Instance.OnHarvestedEvent -= ShowHarvest;
        StarbaseManager.Instance.OnHarvestedEvent += ShowHarvest;
    }

    protected override void AboutToHide()
    {
        if (StarbaseManager.Instance != null)
        {
            StarbaseManager.Instance.OnModuleVisualDataUpdatedEvent -= OnModuleVisualDataUpdated;
            StarbaseManager.Instance.OnWarehouseFullEvent -= ShowWarehouseFullPopUp;
            StarbaseManager.Instance.OnHarvestedEvent -= ShowHarvest;
        }

        base.AboutToHide();
    }

    protected override void UpdateCurrentModuleVisualDatas() => _currentModuleList =
        StarbaseManager.Instance.CurrentStarbaseModuleSection == StarbaseModuleSection.INTERIOR ? StarbaseManager.Instance.InteriorModules : StarbaseManager.Instance.ExteriorModules;
}
