using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class MissionsService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public bool HasCompletedMission(long missionId) => false;
    [NotBuilt] public List<IMission> GetSystemActiveMissions(long systemId) => [];

    [NotBuilt] public bool IsFirstSync => false;
    [NotBuilt] public int CompletedMissionCount => 0;
    [NotBuilt] public IList<long>? CompletedMissions => null;
    [NotBuilt] public void GetMissionSpecs(List<long> missionIDs, CallbackContainer<List<IMission>> callback) { }
    [NotBuilt] public void AcceptMission(long missionId, CallbackContainer<long> callback) { }
    [NotBuilt] public void AcceptMission(long missionId, long fleetId, CallbackContainer<long> callback) { }
    [NotBuilt] public void CompleteMission(long missionId, CallbackContainer<long> callback) { }
    [NotBuilt] public void CompleteActiveObjective(long missionId, int completionOption, CallbackContainer<int> callback) { }
    [NotBuilt] public void DonateResource(IMission mission, ResourceData resource, CallbackContainer<IMission> callback) { }
    [NotBuilt] public bool RequestCompletedMissionList() => false;
    [NotBuilt] public void MissionSpecSync(CallbackContainer<int> callbacks) { }
    [NotBuilt] public ActiveMission? GetActiveMissionData(long missionId) => null;

    [NotBuilt]
    public bool TryGetActiveMissionData(long missionId, [NotNullWhen(true)] out ActiveMission? activeMission)
    {
        activeMission = null;
        return false;
    }

    [NotBuilt] public ActiveMission? GetActiveMissionDataForObjective(long objectiveId) => null;
    [NotBuilt] public List<IMission>? GetActiveMissions() => null;
    [NotBuilt] public int GetNumberOfActiveMissionsOfType(MissionType missionType) => 0;
    [NotBuilt] public bool HasPlayerFleetAnyMissions(long fleetId) => false;
    [NotBuilt] public List<IMission> GetActiveMissionsWithMinigameObjectiveActive() => [];

    [NotBuilt]
    public bool IsNpcMissionFleet(long fleetId, out long associatedPlayerFleetId)
    {
        associatedPlayerFleetId = 0;
        return false;
    }

    [NotBuilt] public void GetMissionsForNode(NodeAddress address, CallbackContainer<List<IMission>> callbacks) { }
    [NotBuilt] public MissionLocationContainer? GetMissionLocationContainer(long missionId) => null;

    [NotBuilt]
    public bool TryGetCachedMissionSpec(long missionSpecId, [NotNullWhen(true)] out Mission? missionSpec)
    {
        missionSpec = null;
        return false;
    }

    [NotBuilt] public bool ObjectiveStillActive(IMission missionData, long objectiveId) => false;
    [NotBuilt] public void ForceFiringEvents() { }

    /// <summary>What missions ask of a faction can be looked up now.</summary>
    [NotBuilt] public void FactionsUpdated() { }
}
