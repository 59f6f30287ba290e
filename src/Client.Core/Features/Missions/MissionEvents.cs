namespace Vantro.OrvexServer.Models;

/// <summary>News about missions and what they ask for.</summary>
public static class MissionEvents
{
    public static HubEvent<IMission> MissionAcceptedEvent;
    public static HubEvent<IMission> MissionStartedEvent;
    public static HubEvent<IMission> MissionCompletedEvent;
    public static HubEvent<IMission> MissionExpiredEvent;
    public static HubEvent<IMission> MissionFailedEvent;
    public static HubEvent<long> MissionRewardCollectedEvent;

    /// <summary>Planets may offer other missions than before.</summary>
    public static HubEvent MissionOffersChangedEvent;
    public static HubEvent<IMission, IMissionObjective> ObjectiveStartedEvent;
    public static HubEvent<IMission, IMissionObjective> FirstSyncObjectiveStartedEvent;
    public static HubEvent<IMission, IMissionObjective> ObjectiveCompletedEvent;
    public static HubEvent<IMission, IMissionObjective> ObjectiveProgressEvent;
    public static HubEvent<IMission, ActionFlow> StepStartedEvent;
    public static HubEvent<IMission> MissionFavouritedEvent;
    public static HubEvent<IMission> MissionUnfavouritedEvent;
    public static HubEvent FavouritedMissionsSaveFailedEvent;
    public static HubEvent<IMission> MissionArchivedEvent;
    public static HubEvent<IMission> MissionUnarchivedEvent;
    public static HubEvent ArchivedMissionsSaveFailedEvent;

    /// <summary>Somebody would hear what happens to missions.</summary>
    public static bool HasHandlersSubscribed =>
        IsHeard(MissionAcceptedEvent) || IsHeard(MissionStartedEvent) || IsHeard(MissionCompletedEvent) || IsHeard(MissionExpiredEvent) || IsHeard(MissionRewardCollectedEvent);

    public static void TriggerMissionAcceptedEvent(IMission missionData) => MissionAcceptedEvent.Raise(missionData);
    public static void TriggerMissionStartedEvent(IMission missionData) => MissionStartedEvent.Raise(missionData);
    public static void TriggerMissionCompletedEvent(IMission missionData) => MissionCompletedEvent.Raise(missionData);
    public static void TriggerMissionExpiredEvent(IMission missionData) => MissionExpiredEvent.Raise(missionData);
    public static void TriggerMissionFailedEvent(IMission missionData) => MissionFailedEvent.Raise(missionData);
    public static void TriggerMissionRewardCollectedEvent(long missionId) => MissionRewardCollectedEvent.Raise(missionId);
    public static void TriggerMissionOffersChangedEvent() => MissionOffersChangedEvent.Raise();
    public static void TriggerObjectiveStartedEvent(IMission missionData, IMissionObjective objective) => ObjectiveStartedEvent.Raise(missionData, objective);
    public static void TriggerFirstSyncObjectiveStartedEvent(IMission missionData, IMissionObjective objective) => FirstSyncObjectiveStartedEvent.Raise(missionData, objective);
    public static void TriggerObjectiveCompletedEvent(IMission missionData, IMissionObjective objective) => ObjectiveCompletedEvent.Raise(missionData, objective);
    public static void TriggerObjectiveProgressEvent(IMission missionData, IMissionObjective objective) => ObjectiveProgressEvent.Raise(missionData, objective);
    public static void TriggerStepStartedEvent(IMission missionData, ActionFlow step) => StepStartedEvent.Raise(missionData, step);
    public static void TriggerMissionFavouritedEvent(IMission missionData) => MissionFavouritedEvent.Raise(missionData);
    public static void TriggerMissionUnfavouritedEvent(IMission missionData) => MissionUnfavouritedEvent.Raise(missionData);
    public static void TriggerFavouritedMissionsSaveFailedEvent() => FavouritedMissionsSaveFailedEvent.Raise();
    public static void TriggerMissionArchivedEvent(IMission missionData) => MissionArchivedEvent.Raise(missionData);
    public static void TriggerMissionUnarchivedEvent(IMission missionData) => MissionUnarchivedEvent.Raise(missionData);
    public static void TriggerArchivedMissionsSaveFailedEvent() => ArchivedMissionsSaveFailedEvent.Raise();

    static bool IsHeard<T>(T news) where T : INews => news.Count > 0;
}
