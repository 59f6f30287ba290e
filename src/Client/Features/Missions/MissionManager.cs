using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Missions;

public class MissionManager
{
    const string DialogueOnLoginKey = "options/allow_mission_dialogue_login";

    public static MissionManager Instance { get; } = new();

    /// <summary>The player wants to hear what his missions have to say as soon as he is in the game.</summary>
    public bool AllowMissionDialogueOnLogin
    {
        get => PersistentPrefsManager.Instance.GetBool(DialogueOnLoginKey, true, false);
        set => PersistentPrefsManager.Instance.SetBool(DialogueOnLoginKey, value, true);
    }

    [NotBuilt] public List<IMission> GetActiveMissions() => [];
    [NotBuilt] public List<IMission> GetSystemActiveMissions(long systemId, bool excludeArchived) => [];
    [NotBuilt] public IMission GetActiveMissionDataForObjective(long objectiveId) => null;
    [NotBuilt] public MissionLocationContainer GetMissionLocationContainer(long missionId) => null;

    [NotBuilt]
    public void GetMissionSpecs(long missionId, CallbackContainer<List<IMission>> callbacks)
    {
    }

    /// <summary>What can be begun at a place. Null for "not known yet".</summary>
    [NotBuilt]
    public void GetNodeMissions(NodeAddress address, CallbackContainer<List<IMission>> callbacks)
    {
    }

    [NotBuilt]
    public void CompleteObjective(IMission mission, long nextObjectiveIndex)
    {
    }
}
