/*
 * Keeps one dock's picture in step with the player's fleets. While it is enabled, fleet, paint and
 * deployment events all lead to Refresh, which looks up the fleet of this drydock and asks the
 * populator for its ship, or for none while the ship is away. ShowState then sets the visible
 * objects and effects from the stored fleet data, and runs again whenever the populator reports
 * another ship or preview.
 */
using System.Collections.Generic;

/// <summary>The ship in a drydock of the station, as it looks now, while it is at home. A tap on it opens the dock.</summary>
public class DrydockFleetVisuals : Behaviour
{
    /// <summary>
    /// Filled on creation and emptied on destruction, so Of also finds docks that are disabled at
    /// the moment.
    /// </summary>
    static readonly List<DrydockFleetVisuals> s_all = [];

    [Stored] ColliderEventBroadcaster _ship;
    [Stored] FleetPopulator _fleetPopulator;

    /// <summary>Shown while the dock has no ship.</summary>
    [Stored] SceneObject _emptyShip;

    /// <summary>The id of the drydock's module.</summary>
    [Stored] int _drydockId;

    CachedService<FleetService> _fleetServiceCache;
    ShipFxHandle FxHandler => Below(ref field);
    FleetPlayerData? _fleetData;
    bool _isHere;

    public FleetPopulator FleetPopulator => _fleetPopulator;

    /// <returns>Null while the station isn't loaded.</returns>
    public static DrydockFleetVisuals? Of(FleetPlayerData fleet) => s_all.Find(dock => dock._drydockId == fleet.DrydockID);

    protected override void OnCreated()
    {
        s_all.Add(this);
        _ship.OnClick.Add(TriggerFleetSection);
        _fleetPopulator.DidInstantiateShipEvent += ShowState;
        FxHandler.Transform.SetParent(_ship.Transform, false);
        FxHandler.EnableUpdateLoop = true;
    }

    protected override void OnDestroyed()
    {
        s_all.Remove(this);
    }

    protected override void OnEnabled()
    {
        Hear(ref FleetEvents.PlayerFleetsAddedEvent, OnFleetsAdded);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnFleetsChanged);
        Hear(ref FleetEvents.PlayerShipCosmeticsUpdatedEvent, OnShipPainted);
        Hear(ref DeploymentEvents.OnPlayerFleetsUpdatedEvent, OnDeployed);
        // Catches up with whatever changed before the events were heard.
        Refresh();
    }

    void OnFleetsAdded(List<FleetPlayerData> all, List<FleetPlayerData> added) => Refresh();
    void OnFleetsChanged(List<FleetPlayerData> changed) => Refresh();
    void OnShipPainted(Ship ship) => Refresh();
    void OnDeployed(List<FleetDeployedData> changed) => Refresh();

    void Refresh()
    {
        _fleetData = _fleetServiceCache.Service?.GetFleetPlayerDataForDryDockID(_drydockId);
        // The pattern fails for null too, so _isHere being true guarantees the fleet data that the
        // next line takes for granted.
        _isHere = _fleetData is { HasShip: true, IsHome: true };
        _fleetPopulator.RequestFleetSpawn(_isHere ? _fleetData!.Ship : null);
        ShowState();
    }

    /// <summary>A ship that is only looked at is whole.</summary>
    void ShowState()
    {
        var isPreviewing = _fleetPopulator.IsPreviewing;
        _ship.SceneObject.SetActive(_isHere || isPreviewing);
        // A ship that is away hides both objects: the fleet still has it, so the dock doesn't
        // count as empty. Without a fleet, or with one that has no ship, the marker shows unless a
        // preview stands there.
        _emptyShip.SetActive(_fleetData is not { HasShip: true } && !isPreviewing);
        FxHandler.SetModel(_ship.SceneObject);
        if (isPreviewing)
            FxHandler.SetupWithoutPlayerData(ShipActivity.Docked);
        else
            FxHandler.SetData(_isHere ? _fleetData : null);
    }

    void TriggerFleetSection()
    {
        if (_fleetData != null && SectionID.Starbase_Exterior.IsCurrent && ModuleVisualData.IsTap(SceneObject))
            SectionID.ShipManagement_Details.Enter(_fleetData);
    }
}
