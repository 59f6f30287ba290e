using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>What a hull can do, although nobody has built it yet.</summary>
public class ShipConstructionBlueprintFleetLocalViewController : LocalViewController<ShipConstructionInventorySectionContext, InventoryItem>, IRefreshHandler
{
    [Stored(Optional = true)] StatGroupWidget? _attackStats;
    [Stored(Optional = true)] StatGroupWidget? _defenseStats;
    [Stored(Optional = true)] StatGroupWidget? _healthStats;
    [Stored(Optional = true)] StatGroupWidget? _summaryOverlay;

    Action<IRefreshHandler>? _aboutToRefresh;
    Action<IRefreshHandler>? _didRefresh;

    public event Action<IRefreshHandler> AboutToRefreshEvent { add => _aboutToRefresh = _aboutToRefresh - value + value; remove => _aboutToRefresh -= value; }
    public event Action<IRefreshHandler> DidRefreshEvent { add => _didRefresh = _didRefresh - value + value; remove => _didRefresh -= value; }

    IEnumerable<StatGroupWidget?> Groups => [_attackStats, _defenseStats, _healthStats, _summaryOverlay];

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        if (m_localContext is not { HullSpec: { } hull } item)
            return;

        FleetPlayerData? fleet = null;
        if (CanvasContext?.FleetData?.TryGetValue(item.ID, out fleet) != true || fleet == null)
            fleet = OrvexApp.Service<FleetService>().CreateSyntheticFleet(hull);
        OrvexApp.Service<FleetService>().UpdateFleetRatings(fleet, false);
        foreach (var group in Groups)
            group.Present(provider, fleet);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        foreach (var group in Groups)
            group.Drop();
    }

    public void RefreshAppearance()
    {
        _aboutToRefresh?.Invoke(this);
        foreach (var group in Groups)
        {
            if (group != null)
                group.RefreshAppearance();
        }

        _didRefresh?.Invoke(this);
    }
}
