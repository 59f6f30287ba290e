using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public partial class NavigationManager : Behaviour
{
    public NavigationViewData ViewData { get; } = new MutableNavigationViewData();
    public NavigationCamera NavigationCamera => null;
    public Vector3 SystemPosition => default;
    public bool ResourcesLoaded => false;

    public void PreLoad()
    {
    }

    public void Clear(bool clearPools = true)
    {
    }

    public void ClearGalaxyMeshes()
    {
    }

    public void CreateGalaxyMeshes()
    {
    }

    public void DepthChanged()
    {
    }

    public void SetWatchNodeId(long id, bool triggerChange, bool clearStarbaseDataCache)
    {
    }

    public void ReloadSystem()
    {
    }

    public void RefreshSystem()
    {
    }

    public NodeSystem GetActiveNodeData() => null;

    public void DeepSpaceError()
    {
    }

    public void ChangeView(ChangeViewData data, ZoomLevels? zoom)
    {
    }

    public void ShowSystemInfo(bool force)
    {
    }

    public void SetPoiToSelect(long id)
    {
    }

    public void ClearPoiToSelect()
    {
    }

    public bool SelectPoi(long id) => false;
    public bool CanSelectPoi(long id) => false;

    public void ViewLocationInSpace(NodeAddress address, Vector3? position, ZoomLevels zoom, NodeDepth depth, bool showSystemInfo)
    {
    }

    public void ViewAndSelectPoi(NodeAddress address, Vector3? position, ZoomLevels zoom, long poiToSelect)
    {
    }

    public void OnMoveFleetAction(Vector3? position, long nodeId, long fleetId)
    {
    }

    public void PlotInterceptWithVerification(PlotInterceptData data)
    {
    }

    public bool GetClientSidePredictedPositionOrServerPosition(FleetDeployedData fleetData, NodeDepth nodeDepth, ref Vector3 position) => false;

    public void HideInteraction()
    {
    }

    public void SelectPoisAt(Vector2 touchLocation, POI forceIncludePOI)
    {
    }

    public List<POI> DidTouchPOI(Vector2 touchPos, Vector3 mouseWorld, Ray mouseWorldRay, POI forceIncludePOI) => null;
    public bool IsPositionInCurrentSystemBounds(Vector3 worldPosition) => false;
    public float GetScaledPoiDistance() => 0;
}
