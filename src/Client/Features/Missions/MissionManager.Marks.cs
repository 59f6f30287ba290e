using System;
using System.Linq;
using Google.Protobuf;

namespace Vantro.Orvex.Missions;

/// <summary>The player's favourites, and what was put away. No server of the game knows of them: they lie in the cloud save.</summary>
public partial class MissionManager
{
    FavouritedMissions _favouritedMissions = new();
    ArchivedMissions _archivedMissions = new();

    static CloudSaveModule Cloud => App.SaveSystem.Cloud;

    public void FavouriteMission(long missionId, bool fireEvent) => FavouriteMission(Service?.GetActiveMissionData(missionId), fireEvent);
    public void UnfavouriteMission(long missionId, bool fireEvent) => UnfavouriteMission(Service?.GetActiveMissionData(missionId), fireEvent);

    /// <param name="fireEvent">Tells the others.</param>
    public void FavouriteMission(ActiveMission? mission, bool fireEvent)
    {
        if (mission == null)
            return;
        if (mission.IsArchived)
        {
            Debug.LogError("Attempted to favourite an archived mission.");
            MissionEvents.TriggerFavouritedMissionsSaveFailedEvent();
            return;
        }

        _favouritedMissions.FavouriteMission(mission.Id);
        mission.IsFavourite = true;
        SaveFavouritedMissionsToCloud(null, MissionEvents.TriggerFavouritedMissionsSaveFailedEvent);
        _sharedSectionContext?.RefreshMissionList();
        if (fireEvent)
            MissionEvents.TriggerMissionFavouritedEvent(mission);
    }

    /// <inheritdoc cref="FavouriteMission(ActiveMission, bool)"/>
    public void UnfavouriteMission(ActiveMission? mission, bool fireEvent)
    {
        if (mission == null)
            return;

        mission.IsFavourite = false;
        _favouritedMissions.UnfavouriteMission(mission.Id);
        SaveFavouritedMissionsToCloud(null, MissionEvents.TriggerFavouritedMissionsSaveFailedEvent);
        _sharedSectionContext?.RefreshMissionList();
        if (fireEvent)
            MissionEvents.TriggerMissionUnfavouritedEvent(mission);
    }

    /// <summary>Some missions can't be put away.</summary>
    public void ArchiveMission(long missionId, bool fireEvent)
    {
        if (Service?.GetActiveMissionData(missionId) is not { Metadata.IsArchivable: true } mission)
            return;

        ArchiveMissionInternal(mission, fireEvent);
        UpdatePipManager();
        SaveArchivedMissionsToCloud(null, MissionEvents.TriggerArchivedMissionsSaveFailedEvent);
    }

    public void ArchiveMissionInternal(ActiveMission? mission, bool fireEvent)
    {
        if (mission is not { Metadata.IsArchivable: true })
            return;

        _archivedMissions.ArchiveMission(mission.Id);
        mission.IsArchived = true;
        // It leaves the list from where the player sees it: without its star it would stand elsewhere.
        ShowArchiveChange();
        if (mission.IsFavourite)
            UnfavouriteMission(mission, true);
        RemoveAllNotificationsInPriorityMask(Everything, mission.Id, AnyObjective, true);
        RemoveMissionNotification(mission.Id);
        if (fireEvent)
            MissionEvents.TriggerMissionArchivedEvent(mission);
    }

    public void UnarchiveMission(long missionId, bool fireEvent)
    {
        if (Service?.GetActiveMissionData(missionId) is not { } mission)
            return;

        UnarchiveMissionInternal(mission, fireEvent);
        UpdatePipManager();
        SaveArchivedMissionsToCloud(null, MissionEvents.TriggerArchivedMissionsSaveFailedEvent);
    }

    /// <summary>Takes a mission out of the archive, so that it says again where the player stands.</summary>
    public void UnarchiveMissionInternal(ActiveMission? mission, bool fireEvent)
    {
        if (mission == null)
            return;

        _archivedMissions.UnArchiveMission(mission.Id);
        mission.IsArchived = false;
        ShowArchiveChange();
        if (mission.ActiveObjective is { } objective)
            ObjectiveStartedInternal(mission, objective, showDialogue: false);
        AddMissionNotification(mission);
        if (mission.IsComplete)
            AddCompletePip(mission.Id);
        if (mission is { ActiveObjective.DilemmaObj: not null, PreviousObjective: { } previous })
            OnObjectiveComplete(mission, previous);
        if (fireEvent)
            MissionEvents.TriggerMissionUnarchivedEvent(mission);
    }

    public void LoadFavouritedMissionsFromCloud() => Load(CloudSectionType.FavouritedMissions, FavouritedMissions.Parser, missions => _favouritedMissions = missions,
        "Attempted to load favourited missions saved data before SaveSystem was ready", "Failed to parsed saved favourited missions. Error: {0}", "Failed Loading Favourited Missions {0}");

    public void LoadArchivedMissionsFromCloud() => Load(CloudSectionType.ArchivedMissions, ArchivedMissions.Parser, missions => _archivedMissions = missions,
        "Attempted to load archived missions saved data before SaveSystem was ready", "Failed to parsed saved archived missions. Error: {0}", "Failed Loading Archived Missions {0}");

    public void SaveFavouritedMissionsToCloud(Action? successCallback, Action? failureCallback) => Save(CloudSectionType.FavouritedMissions, _favouritedMissions, successCallback, failureCallback,
        "Attempted to save favourited missions before SaveSystem was ready", "Failed to save Favourited missions");

    public void SaveArchivedMissionsToCloud(Action? successCallback, Action? failureCallback) => Save(CloudSectionType.ArchivedMissions, _archivedMissions, successCallback, failureCallback,
        "Attempted to save archived missions before SaveSystem was ready", "Failed to save Archived missions");

    public void CloudSaveModuleOnCloudFileLoadedEventHandler(CloudFileType fileType)
    {
        LoadMarks();
        if (_firstSyncMissionsProcessed)
            ShowMarks();
    }

    void LoadMarks()
    {
        LoadFavouritedMissionsFromCloud();
        LoadArchivedMissionsFromCloud();
    }

    /// <summary>The player may have changed them on another device.</summary>
    void ShowMarks()
    {
        foreach (var mission in Active.OfType<ActiveMission>().ToList())
        {
            mission.IsFavourite = _favouritedMissions.IsFavouriteMission(mission.Id);
            if (mission.IsArchived == _archivedMissions.IsMissionArchived(mission.Id))
                continue;
            if (mission.IsArchived)
                UnarchiveMissionInternal(mission, fireEvent: true);
            else
                ArchiveMissionInternal(mission, fireEvent: true);
        }

        _sharedSectionContext?.RefreshMissionList();
        UpdatePipManager();
    }

    /// <summary>The mission is over. Only what was marked has to be saved.</summary>
    void ForgetMarks(long missionId)
    {
        if (_favouritedMissions.MissionIds.Remove(missionId))
            SaveFavouritedMissionsToCloud(null, MissionEvents.TriggerFavouritedMissionsSaveFailedEvent);
        if (_archivedMissions.MissionIds.Remove(missionId))
            SaveArchivedMissionsToCloud(null, MissionEvents.TriggerArchivedMissionsSaveFailedEvent);
    }

    /// <summary>Marks on missions that the player isn't on any more are dropped.</summary>
    void ProcessMissions()
    {
        // Whoever hears of it may ask again.
        _firstSyncMissionsProcessed = true;
        foreach (var id in _archivedMissions.MissionIds.Reverse().ToList())
        {
            if (Service?.GetActiveMissionData(id) is { Metadata.IsArchivable: true } mission)
                ArchiveMissionInternal(mission, fireEvent: true);
            else
                _archivedMissions.UnArchiveMission(id);
        }

        foreach (var id in _favouritedMissions.MissionIds.Reverse().ToList())
        {
            if (Service?.GetActiveMissionData(id) is { IsArchived: false } mission)
                mission.IsFavourite = true;
            else
                _favouritedMissions.UnfavouriteMission(id);
        }

        UpdatePipManager();
    }

    static void Load<T>(CloudSectionType section, MessageParser<T> parser, Action<T> take, string notReady, string unreadable, string failed) where T : IMessage<T>
    {
        if (!Cloud.Ready)
        {
            Debug.LogError(notReady);
            return;
        }

        Cloud.Load(CloudFileType.Startup, section, new CallbackContainer<byte[]>(bytes =>
        {
            try
            {
                take(parser.ParseFrom(bytes ?? []));
            }
            catch (InvalidProtocolBufferException exception)
            {
                Debug.LogErrorFormat(unreadable, exception.Message);
            }
        }, error => Debug.LogErrorFormat(failed, error?.Message), CallbackErrorHandling.HandleError));
    }

    static void Save(CloudSectionType section, IMessage missions, Action? onSaved, Action? onFailed, string notReady, string failed)
    {
        if (!Cloud.Ready)
        {
            Debug.LogError(notReady);
            return;
        }

        Cloud.Save(CloudFileType.Startup, section, missions.ToByteArray(), new CallbackContainer<int>(_ => onSaved?.Invoke(), _ =>
        {
            Debug.LogError(failed);
            onFailed?.Invoke();
        }, CallbackErrorHandling.HandleError), MergeFileStrategy.NoSaveBeforeLoad);
    }
}
