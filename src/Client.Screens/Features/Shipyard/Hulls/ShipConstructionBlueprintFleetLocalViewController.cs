using System;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>What a hull can do, although nobody has built it yet.</summary>
public class ShipConstructionBlueprintFleetLocalViewController : LocalViewController<ShipConstructionInventorySectionContext, InventoryItem>, IRefreshHandler
{
    [Stored] StatGroupWidget _summaryOverlay;

    Action<IRefreshHandler>? _aboutToRefresh;
    Action<IRefreshHandler>? _didRefresh;

    public event Action<IRefreshHandler> AboutToRefreshEvent { add => _aboutToRefresh = _aboutToRefresh - value + value; remove => _aboutToRefresh -= value; }
    public event Action<IRefreshHandler> DidRefreshEvent { add => _didRefresh = _didRefresh - value + value; remove => _didRefresh -= value; }

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        if (m_localContext is not { HullSpec: { } hull } item)
            return;

        FleetPlayerData? fleet = null;
        if (CanvasContext?.FleetData?.TryGetValue(item.ID, out fleet) != true || fleet == null)
            fleet = OrvexApp.Service<FleetService>().CreateSyntheticFleet(hull);
        OrvexApp.Service<FleetService>().UpdateFleetRatings(fleet, false);
        _summaryOverlay.Present(provider, fleet);
    }

    protected override void AboutToHide() => _summaryOverlay.Drop();

    public void RefreshAppearance()
    {
        _aboutToRefresh?.Raise(this);
        _summaryOverlay.RefreshAppearance();
        _didRefresh?.Raise(this);
    }
}
