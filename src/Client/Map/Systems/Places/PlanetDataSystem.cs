using System.Collections.Generic;
using Vantro.Client.Core.Collections;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>The planets of the system on view.</summary>
public class PlanetDataSystem : RuntimeSystem
{
    const long None = -1;

    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalPlanetDataSet;

    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    long _activeSystem = None;
    bool _triggerClear;

    public override void Initialize()
    {
        NavigationCameraEvents.AboutToChangeViewEvent += AboutToChangeViewEventHandler;
        NavigationCameraEvents.DidChangeViewEvent += DidChangeViewEventHandler;
        NavigationCameraEvents.LeaveNavigationViewEvent += LeaveNavigationViewEventHandler;
    }

    public override void Update()
    {
        if (_added.Count > 0 && MapView.Address?.NodeDepth != NodeDepth.SolarSystem)
            _added.Clear();

        if (_triggerClear)
        {
            _triggerClear = false;
            _activeSystem = None;
            RemoveShown();
        }

        _totalPlanetDataSet.Apply(_removed, _added);
    }

    public override void LateUpdate() => _totalPlanetDataSet.ClearTracked();

    public override void Destroy()
    {
        NavigationCameraEvents.AboutToChangeViewEvent -= AboutToChangeViewEventHandler;
        NavigationCameraEvents.DidChangeViewEvent -= DidChangeViewEventHandler;
        NavigationCameraEvents.LeaveNavigationViewEvent -= LeaveNavigationViewEventHandler;
        _totalPlanetDataSet.Clear();
        _added.Clear();
        _removed.Clear();
        (_activeSystem, _triggerClear) = (None, false);
    }

    void HandleActiveSystemChange(long systemId)
    {
        if (systemId < 0 || systemId == _activeSystem)
            return;

        RemoveShown();
        var world = GameWorldManager.Instance;
        var system = world.GetSolarSystem(systemId);
        if (system == null)
        {
            Debug.LogErrorFormat("NavigationPlanetEntityView:AddPlanetEntity() Failed to find SolarSystem {0}", systemId);
            return;
        }

        var place = world.GetGalaxyNode(systemId).GalaxyPosition;
        foreach (var planet in system.AllPlanets.Values)
        {
            var node = planet.NodeData;
            _added.Add(new PlanetIconData(node.Address, node, place, world.GetStaticTreeNodeType(node)));
        }

        _activeSystem = systemId;
    }

    void RemoveShown()
    {
        foreach (var shown in _totalPlanetDataSet.Span)
            _removed.Add(shown);
    }

    void AboutToChangeViewEventHandler(NodeAddress address) => _triggerClear = true;

    void DidChangeViewEventHandler(NodeAddress address)
    {
        if (address.NodeDepth == NodeDepth.SolarSystem)
            HandleActiveSystemChange(address.System);
    }

    void LeaveNavigationViewEventHandler() => _triggerClear = true;
}
