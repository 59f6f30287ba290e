using System;
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Tells of the fleets in the system on view, one by one, as they come, change and go.</summary>
sealed class SystemFleets(Action<FleetDeployedData> onCome, Action<FleetDeployedData> onChange, Action<FleetDeployedData> onGo)
{
    public void Subscribe()
    {
        DeploymentEvents.OnFleetsAddedEvent += OnFleetsAdded;
        DeploymentEvents.OnFleetsUpdatedEvent += OnFleetsUpdated;
        DeploymentEvents.OnFleetsDisposedEvent += OnFleetsDisposed;
        DeploymentEvents.OnFleetsEnterSystemEvent += OnFleetsEnterSystem;
        DeploymentEvents.OnFleetsExitSystemEvent += OnFleetsExitSystem;
    }

    public void Unsubscribe()
    {
        DeploymentEvents.OnFleetsAddedEvent -= OnFleetsAdded;
        DeploymentEvents.OnFleetsUpdatedEvent -= OnFleetsUpdated;
        DeploymentEvents.OnFleetsDisposedEvent -= OnFleetsDisposed;
        DeploymentEvents.OnFleetsEnterSystemEvent -= OnFleetsEnterSystem;
        DeploymentEvents.OnFleetsExitSystemEvent -= OnFleetsExitSystem;
    }

    public static bool IsOnView(NodeAddress? address) => address?.InSameSystem(SystemManager.Instance.ActiveSystemId) == true;

    /// <summary>The fleets that were there before anybody looked.</summary>
    public static IEnumerable<FleetDeployedData> In(NodeAddress system)
    {
        foreach (var fleet in DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.All))
            if (fleet.Address?.InSameSystem(system) == true)
                yield return fleet;
    }

    void OnFleetsAdded(List<FleetDeployedData> fleets)
    {
        foreach (var fleet in fleets)
            if (IsOnView(fleet.Address))
                onCome(fleet);
    }

    /// <summary>Tells of fleets elsewhere, too, which may still be on view.</summary>
    void OnFleetsUpdated(List<FleetDeployedData> fleets) => fleets.ForEach(onChange);

    void OnFleetsDisposed(List<FleetDeployedData> fleets) => fleets.ForEach(onGo);

    void OnFleetsEnterSystem(NodeAddress system, List<FleetDeployedData> fleets)
    {
        if (IsOnView(system))
            OnFleetsAdded(fleets);
    }

    void OnFleetsExitSystem(NodeAddress system, List<FleetDeployedData> fleets)
    {
        if (IsOnView(system))
            OnFleetsDisposed(fleets);
    }
}
