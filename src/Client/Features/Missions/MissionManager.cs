#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Missions;

public class MissionManager
{
    const string DialogueOnLoginKey = "options/allow_mission_dialogue_login";

    public static MissionManager Instance { get; } = new();

    CachedService<PlatformSettingsService> _platformSettingsServiceCache;
    CachedService<MissionsService> _missionsServiceCache;

    /// <summary>The player wants to hear what his missions have to say as soon as he is in the game.</summary>
    public bool AllowMissionDialogueOnLogin
    {
        get => PersistentPrefsManager.Instance.GetBool(DialogueOnLoginKey, true, false);
        set => PersistentPrefsManager.Instance.SetBool(DialogueOnLoginKey, value, true);
    }

    /// <summary>The list is the caller's own.</summary>
    public List<IMission> GetActiveMissions() => [.. _missionsServiceCache.Service?.GetActiveMissions() ?? []];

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

    [NotBuilt] public void CompleteObjective(long missionID, long nextObjectiveIndex) { }

    public void CompleteActiveObjective(long missionId, long completionOption, CallbackContainer<long> callback) =>
        _missionsServiceCache.Service.CompleteActiveObjective(missionId, completionOption, callback);


    /// <summary>To be played right after the present dialogue.</summary>
    [NotBuilt] public void ForcePrependDialogue(DialogueData dialogue) { }

    /// <summary>No dialogue runs any more.</summary>
    [NotBuilt] public void ResetDialogueState() { }

    /// <summary>How the actions of objectives are called.</summary>
    [NotBuilt] public ActionLocaleDomainSettingsList DomainLocaleSettings => null;

    [NotBuilt] public bool HasMissionNotification => false;
    [NotBuilt] public bool MissionDialogueActive => false;
    [NotBuilt] public int SelectedMissionIndex { get; set; }

    [NotBuilt]
    public bool TryGetActiveMissionData(long missionId, out ActiveMission activeMission)
    {
        activeMission = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetCachedMissionSpec(long missionSpecId, out Mission missionSpec)
    {
        missionSpec = null;
        return false;
    }

    [NotBuilt] public void GetMissionsForNode(NodeAddress address, CallbackContainer<List<IMission>> callbacks) { }

    [NotBuilt]
    public bool IsNpcMissionFleet(long fleetId, out long associatedPlayerFleetId)
    {
        associatedPlayerFleetId = 0;
        return false;
    }

    [NotBuilt] public int GetNumberOfActiveMissionsOfType(MissionType missionType) => 0;

    /// <summary>Nobody can have more missions of a station than the server allows, also not by buying them.</summary>
    public bool CanBuyBundleWithMissions(Bundle targetBundle) => targetBundle.Missions is not { Count: > 0 } missions
        || missions.Count + GetNumberOfActiveMissionsOfType(MissionType.ContractStation) <= _platformSettingsServiceCache.Service.PlatformConfig.FeaturesConfig.NumberOfMaximumMissions;

    [NotBuilt] public List<IMission> GetActiveMissionsWithMinigameObjectiveActive() => [];
    [NotBuilt] public bool IsMissionActive(long missionId) => false;
    [NotBuilt] public List<IMission> GetUnarchivedMissions() => [];
    [NotBuilt] public List<IMission> GetArchivedMissions() => [];
    [NotBuilt] public void UpdatePipManager() { }
    [NotBuilt] public void UpdateDailiesPipManager() { }
    [NotBuilt] public void AddMissionNotification(long missionId) { }
    [NotBuilt] public void RemoveMissionNotification(long missionId) { }
}
