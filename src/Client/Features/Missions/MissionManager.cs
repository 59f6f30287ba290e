using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Missions;

[NotBuilt]
public class MissionManager
{
    public static MissionManager Instance { get; } = new();

    public List<IMission> GetActiveMissions() => [];
    public List<IMission> GetSystemActiveMissions(long systemId, bool excludeArchived) => [];
    public IMission GetActiveMissionDataForObjective(long objectiveId) => null;
    public MissionLocationContainer GetMissionLocationContainer(long missionId) => null;

    public void GetMissionSpecs(long missionId, CallbackContainer<List<IMission>> callbacks)
    {
    }

    /// <summary>What can be begun at a place. Null for "not known yet".</summary>
    public void GetNodeMissions(NodeAddress address, CallbackContainer<List<IMission>> callbacks)
    {
    }

    public void CompleteObjective(IMission mission, long nextObjectiveIndex)
    {
    }
}
