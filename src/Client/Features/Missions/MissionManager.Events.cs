using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Missions;

/// <summary>What the player notices of news about missions.</summary>
public partial class MissionManager
{
    bool _firstSyncMissionsProcessed;

    void OnMissionAccepted(IMission mission)
    {
        // Whoever is helped speaks at once, whatever is open.
        QueueAllOf(mission);
        UpdateSharedContext();
    }

    void OnMissionStarted(IMission mission)
    {
        ProcessMissionsOnce();
        Introduce(mission);
        AddMissionNotification(mission);
        UpdateSharedContext();
    }

    void OnMissionComplete(IMission mission)
    {
        AddMissionNotification(mission);
        RemoveAllNotificationsInPriorityMask(OfObjectives, mission.Id, AnyObjective, false);
        if (_notificationPreferences.ShowCollectStateForMissions && !mission.IsArchived)
        {
            if (NewFlags.ShowBreadcrumb(NewFlagType.Missions, mission.Id, out _))
                NewFlags.ClearBreadcrumb(NewFlagType.Missions, mission.Id);
            AddCompletePip(mission.Id);
            HandleNewNotification(MissionNotificationPriority.MissionComplete, mission, null);
            TryProcessNextNotification();
        }

        if (mission.Metadata?.MissionSuccess is { } words && IsWorthSaying(words) && !mission.IsArchived)
            Await(words);
        UpdateSharedContext();
    }

    void OnMissionExpired(IMission mission)
    {
        _selectedMissionIndex = 0;
        RemoveAllNotificationsInPriorityMask(Everything, mission.Id, AnyObjective, true);
        RemoveMissionNotification(mission.Id);
        UpdateSharedContext();
    }

    void OnMissionRewardCollected(long missionId)
    {
        if (!Tournaments.TryGetDaily(missionId, out _))
            _selectedMissionIndex = 0;
        RemoveAllNotificationsInPriorityMask(Everything, missionId, AnyObjective, true);
        RemoveMissionNotification(missionId);
        ForgetStep(missionId);
        // Its last words belong to the pay, also when another mission has the turn.
        if (_waiting.Find(words => words.Mission?.Id == missionId) is { Mission: { } paid })
            QueueAllOf(paid);
        if (UpdateSharedContext()?.View == MissionListView.Achievements)
            UpdateAchievementsContext();
    }

    void OnObjectiveStarted(IMission mission, IMissionObjective objective)
    {
        ProcessMissionsOnce();
        ObjectiveStartedInternal(mission, objective, showDialogue: true);
        // What was done before anybody asked for it is noted when it ends, or nobody would say a word about it.
        if (!mission.IsComplete)
            NoteStep(mission, objective);
    }

    void OnFirstSyncObjectiveStarted(IMission mission, IMissionObjective objective)
    {
        ProcessMissionsOnce();
        ObjectiveStartedInternal(mission, objective, showDialogue: objective.IsGuided());
        CatchUpWithStep(mission, objective);
        NoteStep(mission, objective);
    }

    void ObjectiveStartedInternal(IMission missionData, IMissionObjective objectiveData, bool showDialogue)
    {
        // Whoever comes back is only told what helps to go on: not how to begin what is under way, or waits to be collected.
        if (Service?.IsFirstSync == true)
        {
            showDialogue = !missionData.IsComplete && !IsBegun(objectiveData) && (!IsKnown(missionData, objectiveData) || IsUnsaid(objectiveData.ObjectiveStart))
                && (objectiveData.IsGuided() ? !TutorialManager.HasFollowed(objectiveData) : showDialogue && IsWorthSaying(objectiveData.ObjectiveStart));
            if (!showDialogue)
                Sections.OnEnterSection += OnEnterSectionFirstTime;
        }
        else
        {
            Homecoming.NoteStory();
            // A step may be told of as new once more, as after a new connection. Whoever has been told of it isn't told again.
            showDialogue &= !IsKnown(missionData, objectiveData);
        }

        // What has led here may still have its last words, and of what is done already all is said when it ends.
        if (showDialogue && objectiveData is { IsDilemmaChoice: false, IsDilemmaOutcome: false, ObjectiveStart: { } words } and not MissionObjective { WasPassedOver: true })
            Await(words);
        if (objectiveData.Type != ObjectiveType.DummyObjective && (IsDaily(missionData) ? _notificationPreferences.ShowObjectiveStartedForDailies : _notificationPreferences.ShowObjectiveStartedForMissions))
            HandleNewNotification(MissionNotificationPriority.ObjectiveStarted, missionData, objectiveData);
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
        var isKnown = IsKnown(mission, objective);
        if (isLast && Service?.IsFirstSync == true)
            CatchUpWithStep(mission, objective);
        if (isLast)
            NoteStep(mission, objective);
        if (isLast && (isKnown || !objective.AutoComplete))
            return;

        // What the player has asked the way to is answered at once, and they go on with it.
        if (Pursued == objective.Id)
            MakeGoal(mission.ActiveObjective!);
        // The next step comes after the thanks for this one.
        var next = isLast ? null : mission.ActiveObjective?.ObjectiveStart;
        SayAllOf(mission, objective, objective is MissionObjective { WasPassedOver: true }, next);
    }

    /// <summary>What happens in the story is heard in order, also where it was done before anybody could ask.</summary>
    void SayAllOf(IMission mission, IMissionObjective done, bool wasPassedOver, DialogueData? next)
    {
        if (wasPassedOver && done is { IsDilemmaChoice: false, IsDilemmaOutcome: false })
            Say(mission, done.ObjectiveStart, next);
        Say(mission, done.ObjectiveEnd, next);
    }

    void OnObjectiveProgress(IMission mission, IMissionObjective objective)
    {
        if (Service?.IsFirstSync == true)
        {
            CatchUpWithStep(mission, objective);
            NoteStep(mission, objective);
        }

        // Whoever comes back finds the goal where it was, unless only the pay is left.
        if (!_notificationPreferences.ShowProgressForMissions || mission.IsArchived || Service?.IsFirstSync == true && mission.IsComplete)
            return;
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
        if (!IsWorthSaying(words))
            return;
        if (before == null || !TryAwaitBefore(before, words!))
            Await(words);
    }

    static bool IsDaily(IMission mission) => mission.Type is MissionType.DailyGoal or MissionType.DailyMilestone;
}
