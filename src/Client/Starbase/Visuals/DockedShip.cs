#nullable enable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Ships;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Starbase;

/// <summary>The ship in a drydock, while it is at home.</summary>
public class DockedShip : Behaviour
{
    [Stored] ShipDisplay _ship = null!;

    /// <summary>Of the drydock's module.</summary>
    [Stored] int _drydockId;

    CachedService<FleetService> _fleetServiceCache;

    protected override void OnEnabled()
    {
        FleetEvents.PlayerFleetsAddedEvent += OnFleetsAdded;
        FleetEvents.PlayerFleetsChangedEvent += OnFleetsChanged;
        DeploymentEvents.OnPlayerFleetsUpdatedEvent += OnDeployed;
        Refresh();
    }

    protected override void OnDisabled()
    {
        FleetEvents.PlayerFleetsAddedEvent -= OnFleetsAdded;
        FleetEvents.PlayerFleetsChangedEvent -= OnFleetsChanged;
        DeploymentEvents.OnPlayerFleetsUpdatedEvent -= OnDeployed;
    }

    void OnFleetsAdded(List<FleetPlayerData> all, List<FleetPlayerData> added) => Refresh();
    void OnFleetsChanged(List<FleetPlayerData> changed) => Refresh();
    void OnDeployed(List<FleetDeployedData> changed) => Refresh();

    void Refresh()
    {
        var fleet = _fleetServiceCache.Service?.GetAllPlayerFleets().Find(fleet => fleet.DrydockID == _drydockId);
        var isHere = fleet is { HasShip: true, IsHome: true };
        _ship.SceneObject.SetActive(isHere);
        if (isHere && fleet!.Hull?.IdRefs?.ArtId is { } artId && _ship.ArtId != artId)
            _ship.ArtId = artId;
    }
}
