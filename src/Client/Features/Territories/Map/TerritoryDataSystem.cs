using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The territories while the galaxy is shown, each in its middle.</summary>
public class TerritoryDataSystem : MapDataSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalTerritoryDataSet = null!;

    readonly HashSet<IVisibleLocationData> _shown = SameLocation.NewSet();
    bool _isOnView;
    bool _isStale;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref TerritoryCaptureEvents.TerritoriesRetrievedEvent, OnTerritoriesRetrieved);
    }

    public override void Update()
    {
        if (!_isStale)
            return;

        _isStale = false;
        if (!_isOnView)
        {
            _totalTerritoryDataSet.RemoveAll();
            _shown.Clear();
            return;
        }

        List<Territory>? territories = null;
        var overlay = MapView.IsInSection ? NavigationManager.Current.TerritoryOverlay : null;
        if (overlay == null || !TerritoryCaptureManager.Instance.TryGetAllTerritories(ref territories))
            return;

        foreach (var territory in territories)
        {
            var place = new TerritoryLocationData(territory, overlay.GetTerritoryCentre(territory.TerritoryId));
            if (_shown.Add(place))
                _totalTerritoryDataSet.Add(place);
        }
    }

    public override void LateUpdate() => _totalTerritoryDataSet.ClearTracked();

    public override void Destroy()
    {
        _totalTerritoryDataSet.Clear();
        _shown.Clear();
        (_isOnView, _isStale) = (false, false);
    }

    protected override void OnViewLeft() => (_isOnView, _isStale) = (false, true);

    protected override void OnViewShown(NodeAddress address) => (_isOnView, _isStale) = (address.NodeDepth == NodeDepth.Galaxy, true);

    void OnTerritoriesRetrieved() => _isStale = true;
}
