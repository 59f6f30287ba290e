using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Where on the map missions are offered, and which of them this player can still take.</summary>
public partial class MissionsService
{
    readonly Dictionary<long, MissionLocationContainer> _cachedMissionAssignments = new();

    /// <summary>The missions of each planet.</summary>
    readonly Dictionary<long, List<long>> _nodeMissionIdMapping = new();

    /// <inheritdoc cref="_nodeMissionIdMapping"/>
    readonly Dictionary<long, List<IMission>> _nodeMissionMapping = new();

    /// <summary>Null when it isn't known where the mission takes place.</summary>
    public MissionLocationContainer? GetMissionLocationContainer(long missionID) => _cachedMissionAssignments.GetValueOrDefault(missionID);

    /// <summary>What a planet offers. The answer is null when it never offers anything.</summary>
    public void GetMissionsForNode(NodeAddress address, CallbackContainer<List<IMission>?> callback)
    {
        var node = address.NodeID;
        if (_nodeMissionMapping.TryGetValue(node, out var known))
        {
            UpdateMissionsForNode(node);
            callback.OnSuccess?.Invoke(known);
            return;
        }

        Ask(GameServerEndpoints.GET_NODE_MISSIONS, new Dictionary<string, long> { ["system_id"] = address.System, ["node_id"] = node }, callback, () =>
        {
            if (_nodeMissionMapping.TryGetValue(node, out var offered))
                return offered;
            offered = GetMissionsForNode(node);
            _nodeMissionMapping[node] = offered ?? [];
            return offered;
        });
    }

    /// <inheritdoc cref="GetMissionsForNode(NodeAddress, CallbackContainer{List{IMission}})"/>
    public List<IMission>? GetMissionsForNode(long nodeId)
    {
        List<IMission>? missions = null;
        GetMissionsForNode(nodeId, ref missions);
        return missions;
    }

    /// <summary>Fills the list anew.</summary>
    public bool GetMissionsForNode(long nodeId, ref List<IMission>? missions)
    {
        if (!_nodeMissionIdMapping.TryGetValue(nodeId, out var ids))
            return false;

        missions ??= new(ids.Count);
        missions.Clear();
        var address = GameWorldService.FindPlanetNode(nodeId)?.Address;
        foreach (var id in ids.Where(IsOpen))
        {
            if (!_rawMissionSpecs.TryGetValue(id, out var spec))
                continue;
            var offer = new Mission(spec);
            offer.BuildRewards(InventoryService);
            offer.InizializeLocationRequirement(Services, address);
            missions.Add(offer);
        }

        return true;
    }

    /// <summary>Takes out what the player has taken or done.</summary>
    public bool UpdateMissionsForNode(long nodeId)
    {
        if (_nodeMissionMapping.TryGetValue(nodeId, out var missions))
            return missions.RemoveAll(mission => !IsOpen(mission.Id)) > 0;
        Debug.LogErrorFormat(LogGroup, "MissionsService::UpdateMissionsForNode - No missions found for nodeId::{0}", nodeId);
        return false;
    }

    void SystemNodeLoadedEventHandler(long systemId) => Ask(GameServerEndpoints.GET_AVAILABLE_MISSIONS, new Dictionary<string, long> { ["system_id"] = systemId },
        new CallbackContainer<List<IMission>?>(null, error =>
            Debug.LogErrorFormat(LogGroup, "[MISSION SERVICE] Failed to get available missions for System {0}. Error::{1}", systemId, error)), () =>
        {
            HandleMissionAssignmentsUpdate();
            return null;
        });

    void HandleMissionAssignmentsUpdate()
    {
        foreach (var (mission, places) in _dataContainer.VolatileMissionMapping ?? new Dictionary<long, MissionLocationContainer>())
        {
            _cachedMissionAssignments[mission] = places;
            foreach (var planet in places.MissionLocations.Select(static place => place.NodeAddress?.Planet ?? -1).Where(static planet => planet != -1).Distinct())
            {
                if (!_nodeMissionIdMapping.TryGetValue(planet, out var ids))
                    _nodeMissionIdMapping[planet] = ids = [];
                if (!ids.Contains(mission))
                    ids.Add(mission);
                if (_nodeMissionMapping.TryGetValue(planet, out var offered))
                    GetMissionsForNode(planet, ref offered);
            }
        }

        TellOffersChanged();
    }

    /// <summary>A mission that is paid may open others, also in the system that the player looks at.</summary>
    void AskForNewOffers()
    {
        if (Services.GetRequiredService<SystemService>().ActiveSystemId is > 0 and var system)
            SystemNodeLoadedEventHandler(system);
    }

    void ForgetOffer(long missionId)
    {
        var (node, missions) = _nodeMissionMapping.FirstOrDefault(offers => offers.Value.Exists(mission => mission.Id == missionId));
        missions?.RemoveAll(mission => mission.Id == missionId);
        _nodeMissionIdMapping.GetValueOrDefault(node)?.Remove(missionId);
        TellOffersChanged();
    }

    /// <summary>The map marks the planets that have something to offer now, not those that had when it was loaded.</summary>
    void TellOffersChanged()
    {
        foreach (var (planet, missions) in _nodeMissionIdMapping)
        {
            if (GameWorldService.FindPlanetNode(planet)?.ParsedAttributes is { } attributes)
                attributes.MissionsAvailable = missions.Exists(IsOpen);
        }

        MissionEvents.TriggerMissionOffersChangedEvent();
    }

    bool IsOpen(long missionId) => GetActiveMissionData(missionId) == null && !HasCompletedMission(missionId);
}
