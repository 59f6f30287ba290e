using System.Collections.Generic;
using Vantro.Client.Core.Collections;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>What stands in the system on view besides its planets.</summary>
public class CelestialObjectDataSystem : RuntimeSystem
{
    const long None = -1;

    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalCelestialObjectDataSet;

    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    long _activeSystem = None;
    bool _triggerClear;

    public override void Initialize()
    {
        NavigationCameraEvents.DidChangeViewEvent += DidChangeViewEventHandler;
        NavigationCameraEvents.AboutToChangeViewEvent += AboutToChangeViewEventHandler;
        NavigationCameraEvents.LeaveNavigationViewEvent += LeaveNavigationViewEventHandler;
    }

    public override void Update()
    {
        if (_triggerClear)
        {
            _triggerClear = false;
            _activeSystem = None;
            RemoveShown();
        }

        _totalCelestialObjectDataSet.Apply(_removed, _added);
    }

    public override void LateUpdate() => _totalCelestialObjectDataSet.ClearTracked();

    public override void Destroy()
    {
        NavigationCameraEvents.DidChangeViewEvent -= DidChangeViewEventHandler;
        NavigationCameraEvents.AboutToChangeViewEvent -= AboutToChangeViewEventHandler;
        NavigationCameraEvents.LeaveNavigationViewEvent -= LeaveNavigationViewEventHandler;
        _totalCelestialObjectDataSet.Clear();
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
        foreach (var child in system.CelestialObjects.Values)
        {
            var node = child.NodeData;
            _added.Add(new CelestialObjectIconData(node.Address, node, place, world.GetStaticTreeNodeType(node)));
        }

        _activeSystem = systemId;
    }

    void RemoveShown()
    {
        foreach (var shown in _totalCelestialObjectDataSet.Span)
            _removed.Add(shown);
    }

    void DidChangeViewEventHandler(NodeAddress address)
    {
        if (address.NodeDepth == NodeDepth.SolarSystem)
            HandleActiveSystemChange(address.System);
        else
            _added.Clear();
    }

    void AboutToChangeViewEventHandler(NodeAddress address) => _triggerClear = true;

    void LeaveNavigationViewEventHandler() => _triggerClear = true;
}
