using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Networking.Core;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.Notifications;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Sections.SectionManager;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.Missions;

/// <summary>What the player notices of news about missions.</summary>
public partial class MissionManager
{
    bool _firstSyncMissionsProcessed;

    void OnMissionAccepted(IMission mission) => UpdateSharedContext();

    void OnMissionStarted(IMission mission)
    {
        ProcessMissionsOnce();
        AddMissionNotification(mission);
        UpdateSharedContext();
    }

    void OnMissionComplete(IMission mission)
    {
        AddMissionNotification(mission);
        RemoveAllNotificationsInPriorityMask(OfObjectives, mission.Id, AnyObjective, false);
        if (Preferences.ShowCollectStateForMissions && !mission.IsArchived)
        {
            if (NewFlags.ShowBreadcrumb(NewFlagType.Missions, mission.Id, out _))
                NewFlags.ClearBreadcrumb(NewFlagType.Missions, mission.Id);
            AddCompletePip(mission.Id);
            HandleNewNotification(MissionNotificationPriority.MissionComplete, mission, null);
            TryProcessNextNotification();
        }

        if (mission.Metadata?.MissionSuccess is { } words && IsWorthSaying(words) && !mission.IsArchived)
            TriggerOrDelayDialogue(words);
        UpdateSharedContext();
    }

    void OnMissionExpired(IMission mission)
    {
        _selectedMissionIndex = 0;
        RemoveMissionNotification(mission.Id);
        UpdateSharedContext();
    }

    void OnMissionRewardCollected(long missionId)
    {
        if (!Tournaments.TryGetDaily(missionId, out _))
            _selectedMissionIndex = 0;
        RemoveAllNotificationsInPriorityMask(Everything, missionId, AnyObjective, true);
        RemoveMissionNotification(missionId);
        if (UpdateSharedContext()?.View == MissionListView.Achievements)
            UpdateAchievementsContext();
    }

    void OnObjectiveStarted(IMission mission, IMissionObjective objective)
    {
        ProcessMissionsOnce();
        ObjectiveStartedInternal(mission, objective, showDialogue: true);
    }

    void OnFirstSyncObjectiveStarted(IMission mission, IMissionObjective objective)
    {
        ProcessMissionsOnce();
        ObjectiveStartedInternal(mission, objective, showDialogue: objective.IsGuided());
    }

    void ObjectiveStartedInternal(IMission missionData, IMissionObjective objectiveData, bool showDialogue)
    {
        // Whoever comes back is only told what helps to go on: not how to begin what is under way, or waits to be collected.
        if (Service?.IsFirstSync == true)
        {
            showDialogue = !missionData.IsComplete && !IsBegun(objectiveData)
                && (objectiveData.IsGuided() || showDialogue && IsWorthSaying(objectiveData.ObjectiveStart));
            if (!showDialogue)
                Sections.OnEnterSection += OnEnterSectionFirstTime;
        }

        if (objectiveData.Type != ObjectiveType.DummyObjective && (IsDaily(missionData) ? Preferences.ShowObjectiveStartedForDailies : Preferences.ShowObjectiveStartedForMissions))
            HandleNewNotification(MissionNotificationPriority.ObjectiveStarted, missionData, objectiveData);
        // Not before the next frame: what has led here may still have its last words.
        if (showDialogue && ConsoleDialoguesEnabled && objectiveData is { IsDilemmaChoice: false, IsDilemmaOutcome: false, ObjectiveStart: { } words } && !missionData.IsArchived)
            Queue(words);
    }

    /// <summary>Nobody will talk first, so whoever waits for that goes on.</summary>
    CheckFeedback OnEnterSectionFirstTime(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
        {
            Sections.OnEnterSection -= OnEnterSectionFirstTime;
            GameEvents.UI_DIALOGUE_INTRO_SKIPPED.Post();
        }

        return CheckFeedback.Ok;
    }

    void OnObjectiveComplete(IMission mission, IMissionObjective objective)
    {
        RemoveAllNotificationsInPriorityMask(OfObjectives, mission.Id, objective.Id, true);
        var isLast = objective.Id == mission.ActiveObjective?.Id;
        if (isLast && !objective.AutoComplete)
            return;

        // However early a step was done, it is asked for before somebody thanks for it, and the next one comes after that. Who has won needs no comfort for a defeat.
        var next = isLast ? null : mission.ActiveObjective?.ObjectiveStart;
        if (!isLast && objective is MissionObjective { WasPassedOver: true, IsDilemmaChoice: false, IsDilemmaOutcome: false }
            && !IsRematch(mission.Objectives.TakeWhile(step => step.Id != objective.Id).LastOrDefault(), objective))
            Say(mission, objective.ObjectiveStart, before: next);
        Say(mission, objective.ObjectiveEnd, before: next);
    }

    void OnObjectiveProgress(IMission mission, IMissionObjective objective)
    {
        if (!Preferences.ShowProgressForMissions || mission.IsArchived)
            return;
        // Whoever comes back finds the goal where it was.
        HandleNewNotification(Service?.IsFirstSync == true ? MissionNotificationPriority.ObjectiveStarted : MissionNotificationPriority.ObjectiveProgress, mission, objective);
        TryProcessNextNotification();
    }

    /// <summary>Leads to the decisions that the player still owes.</summary>
    void CheckForPendingDilemma()
    {
        foreach (var mission in GetActiveMissions())
            if (mission is { ActiveObjective.DilemmaObj: not null, PreviousObjective: { } previous })
                OnObjectiveComplete(mission, previous);
    }

    void OnShowUINotification(UINotification notification)
    {
        if (notification is { Category: NotificationCategory.Mission, Data.MissionParams: { } mission })
            AddMissionNotification(mission.MissionId);
    }

    /// <summary>Lanes say which mission opens them, so these are described before anybody asks.</summary>
    void GalaxyUpdatedEventHandler()
    {
        if (World.Galaxy is not { } galaxy)
            return;

        List<GalaxyNodeConnection> lanes = [];
        galaxy.GetUniqueConnectionsWithRequirements(ref lanes);
        var conditions = new GalaxyNodeUnlockRequirement[galaxy.MaxRequirementCount];
        List<long> missions = [];
        foreach (var lane in lanes)
        {
            var count = lane.GetRequirements(ref conditions);
            missions.AddRange(conditions.Take(count).Where(static condition => condition.Type == GraphNodeConnectionRequirementType.Mission).Select(static condition => condition.SourceId));
        }

        if (missions.Count > 0)
            GetMissionSpecs([.. missions.Distinct()], new CallbackContainer<List<IMission>>(static _ => { }, static _ => { }, CallbackErrorHandling.HandleError));
    }

    void ProcessMissionsOnce()
    {
        if (!_firstSyncMissionsProcessed)
            ProcessMissions();
    }

    void Say(IMission mission, DialogueData? words, DialogueData? before)
    {
        if (mission.IsArchived || !IsWorthSaying(words))
            return;
        if (before == null || !TryPutBefore(before, words!))
            TriggerOrDelayDialogue(words);
    }

    static bool IsDaily(IMission mission) => mission.Type is MissionType.DailyGoal or MissionType.DailyMilestone;
}
