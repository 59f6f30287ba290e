#nullable enable
using System.Collections.Generic;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Orvex.Cosmetics;
using Vantro.Orvex.Ships;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

/// <summary>The ship in a drydock of the station, as it looks now, while it is at home. A tap on it opens the dock.</summary>
public class DrydockFleetVisuals : Behaviour
{
    [Stored] ColliderEventBroadcaster _ship = null!;

    /// <summary>There while the fleet of the dock has no ship.</summary>
    [Stored] SceneObject _emptyShip = null!;

    /// <summary>Of the drydock's module.</summary>
    [Stored] int _drydockId;

    CachedService<FleetService> _fleetServiceCache;
    ShipLoader _loader = null!;
    ShipFittings _fittings = null!;
    ShipFxHandle _fxHandler = null!;
    FleetPlayerData? _fleetData;
    SceneObject? _shown;

    protected override void OnCreated()
    {
        _loader = new ShipLoader(SceneObject, Put);
        _fittings = new ShipFittings(SceneObject);
        _ship.OnClick.Add(TriggerFleetSection);
        _fxHandler = SceneObject.GetComponentInChildren<ShipFxHandle>(includeInactive: true)!;
        _fxHandler.Transform.SetParent(_ship.Transform, false);
    }

    protected override void OnDestroyed()
    {
        _loader.Stop();
        _fittings.Stop();
    }

    protected override void OnEnabled()
    {
        FleetEvents.PlayerFleetsAddedEvent += OnFleetsAdded;
        FleetEvents.PlayerFleetsChangedEvent += OnFleetsChanged;
        FleetEvents.PlayerShipCosmeticsUpdatedEvent += OnShipPainted;
        DeploymentEvents.OnPlayerFleetsUpdatedEvent += OnDeployed;
        Refresh();
    }

    protected override void OnDisabled()
    {
        FleetEvents.PlayerFleetsAddedEvent -= OnFleetsAdded;
        FleetEvents.PlayerFleetsChangedEvent -= OnFleetsChanged;
        FleetEvents.PlayerShipCosmeticsUpdatedEvent -= OnShipPainted;
        DeploymentEvents.OnPlayerFleetsUpdatedEvent -= OnDeployed;
    }

    void OnFleetsAdded(List<FleetPlayerData> all, List<FleetPlayerData> added) => Refresh();
    void OnFleetsChanged(List<FleetPlayerData> changed) => Refresh();
    void OnShipPainted(Ship ship) => Refresh();
    void OnDeployed(List<FleetDeployedData> changed) => Refresh();

    void Refresh()
    {
        _fleetData = _fleetServiceCache.Service?.GetAllPlayerFleets().Find(fleet => fleet.DrydockID == _drydockId);
        AssetBundleResource? model = null;
        var isHere = _fleetData is { HasShip: true, IsHome: true } && ShipCosmeticsUtils.TryGetShipResource(_fleetData.Ship, out model);
        _ship.SceneObject.SetActive(isHere);
        _emptyShip.SetActive(_fleetData is { HasShip: false });
        _loader.Request(isHere ? model : null);
        _fittings.Request(isHere ? ShipCosmeticsUtils.GetRefit(_fleetData!.Ship) : null);
        _fxHandler.SetData(isHere ? _fleetData : null);
    }

    void Put(SceneObject? template)
    {
        if (_shown != null)
            Destroy(_shown);
        _shown = template == null ? null : Instantiate(template, _ship.Transform);
        _fittings.MoveTo(_shown);
    }

    void TriggerFleetSection()
    {
        if (_fleetData != null && Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && ModuleVisualData.IsTap(SceneObject))
            Hub.SectionManager.TriggerSectionChange(SectionID.ShipManagement_Details, _fleetData);
    }
}
